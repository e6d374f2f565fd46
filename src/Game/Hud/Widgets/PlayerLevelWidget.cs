/*
 * Shows who the player is and how far he has come. Name, portrait and rank are read from
 * IPlayerData whenever it raises OnChange, while level and experience are handed in through
 * SetLevel and SetExperience. Both ways end in observables of the model, which the binder passes
 * on to the view. The view writes most of them directly, but lets the ring move to a new share
 * over a short time.
 */
namespace Ostrevia.Game;

/// <summary>Shows the player's portrait, name, rank and level. A ring shows how near the next level is. A click opens the profile.</summary>
public sealed class PlayerLevelWidgetModel : BaseWidgetModel
{
    readonly IPlayerData _player;

    public PlayerLevelWidgetModel(IMessageService messages, IPlayerData player, IIndicatorUISystem indicators, GameState state)
    {
        _player = player;
        Indicator = indicators.GetModel(IndicatorID.Profile);
        // Read once, when the model is made: a later change of the state does not reach this
        // value.
        HasDevConsole = new(state.IsDeveloper);
        PlayerLevelWidgetButton.Setup(() => messages.SendMessage(new ProfileWindowMessage()));
        player.OnChange += ShowPlayer;
        // The event tells only of later changes, so the first values are fetched here.
        ShowPlayer();
    }

    public ObservableString UserName { get; } = new();
    public ObservableSprite Avatar { get; } = new();
    public ObservableSprite Rank { get; } = new();
    public ObservableString LevelValue { get; } = new();
    public ObservableFloat CurrentLevelProgress { get; } = new();
    public ObservableBool HasDevConsole { get; }
    public IndicatorModel Indicator { get; }
    public UIViewButtonReceiver PlayerLevelWidgetButton { get; } = new();
    public UIViewButtonReceiver DevConsoleButton { get; } = new();

    public void SetLevel(int level) => LevelValue.Value = $"{level}";

    /// <summary>
    /// The cast comes before the division, as whole numbers would give 0 for 30 of 120 instead of
    /// 0.25. More than the target, such as 150 of 120, is held at 1. A target of 0 or less cannot
    /// be divided by and counts as a full ring.
    /// </summary>
    public void SetExperience(int received, int target) =>
        CurrentLevelProgress.Value = target > 0 ? Math.Clamp((float)received / target, 0, 1) : 1;

    void ShowPlayer()
    {
        UserName.Value = _player.UserName;
        Avatar.Value = Assets.Picture(EntityExtension.GetSpriteResourceNameById(_player.UserIconId));
        Rank.Value = Assets.Picture($"IconsClean/Ico_rank_{_player.UserStatus}");
    }
}

public sealed class PlayerLevelWidgetView : BaseWidgetView
{
    const float FillSeconds = 0.4f;

    public readonly Button PlayerLevelWidgetButton = new() { At = Corner.TopLeft, Size = new(HudLook.DialSize), Surface = Instruments.Dial };
    public readonly Button Plate = new() { At = Corner.TopLeft, Position = new(90, -4), Size = new(354, 64), PressedScale = 1 };
    public readonly Button DevConsoleButton = Buttons.Round(ButtonColour.White, "symbol_hammer", 44);
    public readonly Image Avatar = new() { Size = new(80) };
    public readonly Image Rank = new() { At = Corner.Right, Position = new(-10, 0), Size = new(46) };
    /// <summary>
    /// The name comes from the player's data, so tags in it are not read as formatting.
    /// </summary>
    public readonly Label UserName = new("", HudLook.Text(23) with { ReadsTags = false }) { Narrows = true };
    public readonly Label LevelValue = HudLook.LevelNumber();
    public readonly IndicatorView Indicator = new() { Position = new(-108, -16) };

    readonly Image _ring = new(Instruments.DialRing) { Inset = 0, Fill = Fill.Ring(0) };
    /// <summary>
    /// The share that the ring shows at this moment, also in the middle of a filling. The next
    /// filling starts from it.
    /// </summary>
    float _share;
    Motion? _filling;

    public PlayerLevelWidgetView()
    {
        Plate.Surface = Backgrounds.Plate(Backgrounds.Pill);
        Plate.Add(Rank, new Row(UserName) { Inset = new(46, 0, 62, 0), Align = Corner.Left });
        PlayerLevelWidgetButton.Add(Avatar, _ring, HudLook.LevelTag(LevelValue), Indicator);
        DevConsoleButton.At = Corner.TopLeft;
        DevConsoleButton.Position = new(400, -76);
        // The plate begins at 90 and is 354 wide, which makes the full width of 444.
        Size = new(444, 140);
        Add(Plate, PlayerLevelWidgetButton, DevConsoleButton);
    }

    /// <summary>Shows the player's experience on the ring. With a new level, the ring begins at 0 again.</summary>
    public void ShowProgress(float share)
    {
        // The old filling must end first, or two of them would write to the ring in turn.
        _filling?.Kill();
        // A smaller share is taken as the sign of a new level: from 0.9 to 0.2 the ring jumps to 0
        // and fills up to 0.2. The comparison uses what is drawn, not the last target. If a
        // filling towards 0.8 has reached 0.5 when 0.6 arrives, it goes on from 0.5.
        if (share < _share) ShowShare(0);
        _filling = Stage?.Tweens.To(() => _share, ShowShare, share, FillSeconds).On(this);
    }

    /// <summary>
    /// Changes the number and the picture together, so that _share stays true to what is visible.
    /// </summary>
    void ShowShare(float share)
    {
        _share = share;
        _ring.Fill = Fill.Ring(share);
    }
}

public sealed class PlayerLevelWidgetViewModel : ZCViewBinder<PlayerLevelWidgetModel, PlayerLevelWidgetView>
{
    /// <summary>
    /// The dial and the plate share one receiver, so a click on either opens the profile.
    /// HasDevConsole decides whether the developer button is visible.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BoolBinder(Model.Visibility, View),
        new StringBinder(Model.UserName, View.UserName),
        new SpriteBinder(Model.Avatar, View.Avatar),
        new SpriteBinder(Model.Rank, View.Rank),
        new StringBinder(Model.LevelValue, View.LevelValue),
        new FloatBinder(Model.CurrentLevelProgress, View.ShowProgress),
        new IndicatorViewBinder(Model.Indicator, View.Indicator),
        new ButtonBinder(View.PlayerLevelWidgetButton, Model.PlayerLevelWidgetButton),
        new ButtonBinder(View.Plate, Model.PlayerLevelWidgetButton),
        new BoolBinder(Model.HasDevConsole, View.DevConsoleButton),
        new ButtonBinder(View.DevConsoleButton, Model.DevConsoleButton),
    ];
}
