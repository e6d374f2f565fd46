/*
 * Joins the player's portrait, name, level and title in one block. The constructor fills only the
 * name; title and experience stay empty until Subscribe runs, which also keeps them up to date
 * through the events of the player's data and the level controller. A finished edit of the name
 * goes through SetNameWithChecks, which saves it or refuses it and then resets the field. The
 * portrait belongs to the AvatarPanelModel that is passed in, so a choice made in that panel shows
 * here without any code in this model.
 */
namespace Ostrevia.Game;

/// <summary>Shows who the player is: portrait, name, level and title.</summary>
public sealed class ProfileBlockModel : ISubscribing
{
    const string BadNameKey = "text_profanity_player_name";

    readonly IPlayerData _player;
    readonly IRoadmapService _roadmap;
    readonly IRoadmapServiceData _ranks;
    readonly ICensorshipService _censorship;
    readonly ILocalizationService _texts;
    readonly IMessageService _messages;

    public ProfileBlockModel(
        AvatarPanelModel avatarPanel,
        IPlayerData player,
        IPlayerLevelController level,
        IRoadmapService roadmap,
        IRoadmapServiceData ranks,
        ICensorshipService censorship,
        ILocalizationService texts,
        IMessageService messages)
    {
        AvatarPanel = avatarPanel;
        Level = level;
        _player = player;
        _roadmap = roadmap;
        _ranks = ranks;
        _censorship = censorship;
        _texts = texts;
        _messages = messages;
        NameInputFieldText.Value = player.UserName;
        NameInputField.Setup(SetNameWithChecks);
    }

    public AvatarPanelModel AvatarPanel { get; }
    public IPlayerLevelController Level { get; }

    /// <summary>The progress to the next level, such as "120 / 400". Each new value also refreshes the level on the player's card.</summary>
    public AnnoyingString Experience { get; } = new();

    public InputFieldReceiver NameInputField { get; } = new();
    public AnnoyingString NameInputFieldText { get; } = new();
    public ObservableString PlayerTitle { get; } = new();
    public ObservableColor PlayerTitleColor { get; } = new();
    public ObservableSprite AchievementIcon { get; } = new();

    /// <summary>
    /// The events report only later changes, so both methods are also called once here to show the
    /// present state. Each call needs a matching Unsubscribe: a second Subscribe without one would
    /// run the handlers twice per event.
    /// </summary>
    public void Subscribe()
    {
        _player.OnChange += ShowTitle;
        Level.OnExpChanged += ShowExperience;
        ShowTitle();
        ShowExperience();
    }

    /// <summary>
    /// Until the handlers are removed, the player's data and the level controller hold a reference
    /// to this model and keep updating it.
    /// </summary>
    public void Unsubscribe()
    {
        _player.OnChange -= ShowTitle;
        Level.OnExpChanged -= ShowExperience;
    }

    void ShowExperience() =>
        Experience.Value = $"{_texts.LocalizeCount(Level.CurrentLevelReceivedExperience)} / {_texts.LocalizeCount(Level.CurrentLevelTargetExperience)}";

    void ShowTitle()
    {
        var rank = _roadmap.LastReceivedAchievement;
        PlayerTitle.Value = _texts.Localize(rank?.Title ?? _ranks.DefaultTitle);
        // A player without a rank fails this pattern as well, so he gets the default colour along
        // with the default title. A rank below JuniorManager shows its own title, but still on the
        // default colour.
        PlayerTitleColor.Value = rank is { Type: >= AchievementType.JuniorManager } ? rank.RibbonColor : _ranks.DefaultRoadmapTitleRibbonColor;
        AchievementIcon.Value = Assets.Picture(_ranks.GetAchievementIcon(rank));
    }

    /// <summary>
    /// Saves a new name if it passes the rules. An empty name is dropped without a message, and a
    /// forbidden one opens a popup.
    /// </summary>
    void SetNameWithChecks(string name)
    {
        // An unchanged name is not checked. The name that the game gives at the start may contain a blank, which the rules for names forbid.
        if (name != "" && name != _player.UserName)
        {
            if (_censorship.IsPlayerNameMatchRules(name)) _player.SetName(name);
            else _messages.SendMessage(new OkPopupKeyMessage(BadNameKey, AnalyticWindowName: BadNameKey));
        }

        // Reads the name back in every case, so the field shows what is really saved. After a
        // refusal this value equals the one set before, yet it must still reach the field to
        // replace the typed text.
        NameInputFieldText.Value = _player.UserName;
    }
}

public sealed class ProfileBlockView : Column
{
    public readonly Button Portrait = new() { Size = new(200, 260) };
    public readonly Button ChangePlayerIconButton = Buttons.Round(ButtonColour.Blue, "symbol_edit", 48);
    public readonly InputField NameInputField = new(Controls.InputLook) { LongestText = PlayerData.LongestName, Height = 60, Grow = 1 };
    public readonly LevelDial Dial = new() { Enabled = false };
    public readonly Label Experience = new("", new(20, TextWeight.Black) { Colour = Palette.SecondInk, Wraps = false });
    public readonly Label PlayerTitle = new("", new(30, TextWeight.Black) { Wraps = false }) { Narrows = true };
    public readonly Image AchievementIcon = new() { Size = new(60) };

    readonly Image _porthole = new() { Inset = 0 };

    public ProfileBlockView()
    {
        ChangePlayerIconButton.At = Corner.BottomRight;
        // The button comes after the picture so that it lies on top of it.
        Portrait.Add(_porthole, ChangePlayerIconButton);

        var rename = Buttons.Square(ButtonColour.Blue, "symbol_edit", 60);
        // The pencil only puts the cursor into the name field. Saving starts when the edit is
        // finished, through the field's own binder.
        rename.Action = NameInputField.Activate;
        var name = new Row(NameInputField, rename) { Spacing = 10 };
        var levelTexts = new Column(Labels.Heading("text_hud_lvl"), Experience) { Grow = 1, Stretch = true, Spacing = 2 };
        var level = new Row(Dial, levelTexts) { Spacing = 16 };
        var ribbon = new Row(AchievementIcon, PlayerTitle)
        {
            Surface = Backgrounds.Plate(22),
            Height = 76,
            Padding = new(20, 0, 20, 2),
            Spacing = 14,
            Align = Corner.Middle,
        };

        Spacing = 20;
        Stretch = true;
        Add(new Row(Portrait, new Column(name, level) { Spacing = 26, Grow = 1, Stretch = true }) { Spacing = 24 }, ribbon);
    }

    /// <summary>
    /// The picture is null when the panel finds neither the chosen avatar nor the male one; the
    /// porthole is then left empty.
    /// </summary>
    public void ShowPortrait(Picture? person) => _porthole.Picture = person is null ? null : new Porthole(person);
}

public sealed class ProfileBlockViewModel : ZCViewBinder<ProfileBlockModel, ProfileBlockView>
{
    /// <summary>
    /// Portrait and pencil share one receiver, so both open the avatar panel. The name is bound
    /// with onlyFinished, because a check of each typed letter would refuse names that are merely
    /// incomplete.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ValueBinder<Picture?>(Model.AvatarPanel.PlayerIcon, View.ShowPortrait),
        new ButtonBinder(View.Portrait, Model.AvatarPanel.ChangePlayerIconButton),
        new ButtonBinder(View.ChangePlayerIconButton, Model.AvatarPanel.ChangePlayerIconButton),
        new InputFieldTextBinder(Model.NameInputFieldText, View.NameInputField),
        new InputFieldBinder(View.NameInputField, Model.NameInputField, onlyFinished: true),
        new ValueBinder<string?>(Model.Experience, ShowLevel),
        new StringBinder(Model.PlayerTitle, View.PlayerTitle),
        new StringColorBinder(Model.PlayerTitleColor, View.PlayerTitle),
        new SpriteBinder(Model.AchievementIcon, View.AchievementIcon),
    ];

    /// <summary>
    /// Runs for each value of Experience and takes the numbers for the dial from the controller,
    /// not from the text. The text alone cannot reveal a new level: "0 / 400" may stand for two
    /// levels in a row if both need 400 points.
    /// </summary>
    void ShowLevel(string? experience)
    {
        View.Experience.Text = experience ?? "";
        View.Dial.Level = Model.Level.CurrentLevel;
        View.Dial.ShowExperience(Model.Level.CurrentLevelReceivedExperience, Model.Level.CurrentLevelTargetExperience);
    }
}
