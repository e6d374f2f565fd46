namespace Ostrevia.Game;

/// <summary>Shows the player's portrait, rank, level and experience. A click opens the profile.</summary>
public sealed class PlayerLevelWidgetModel : BaseWidgetModel
{
    readonly ILocalizationService _texts;
    readonly IPlayerData _player;

    public PlayerLevelWidgetModel(ILocalizationService texts, IMessageService messages, IPlayerData player, IIndicatorUISystem indicators, GameState state)
    {
        _texts = texts;
        _player = player;
        Indicator = indicators.GetModel(IndicatorID.Profile);
        HasDevConsole = new(state.IsDeveloper);
        PlayerLevelWidgetButton.Setup(() => messages.SendMessage(new ProfileWindowMessage()));
        player.OnChange += ShowPlayer;
        ShowPlayer();
    }

    public ObservableString UserName { get; } = new();
    public ObservableSprite Avatar { get; } = new();
    public ObservableSprite Rank { get; } = new();
    public ObservableString LevelValue { get; } = new();
    public ObservableString Experience { get; } = new();
    public ObservableFloat CurrentLevelProgress { get; } = new();
    public ObservableBool HasDevConsole { get; }
    public IndicatorModel Indicator { get; }
    public UIViewButtonReceiver PlayerLevelWidgetButton { get; } = new();
    public UIViewButtonReceiver DevConsoleButton { get; } = new();

    public void SetLevel(int level) => LevelValue.Value = $"{level}";

    public void SetExperience(int received, int target)
    {
        CurrentLevelProgress.Value = target > 0 ? Math.Clamp((float)received / target, 0, 1) : 1;
        Experience.Value = $"{_texts.LocalizeCount(received)} / {_texts.LocalizeCount(target)}";
    }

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
    public readonly Label UserName = new("", HudLook.Text(23) with { ReadsTags = false }) { Narrows = true, Grow = 1 };
    public readonly Label Experience = new("", HudLook.Text(20) with { Colour = new("FFE07A") }) { Narrows = true };
    public readonly Label LevelValue = HudLook.LevelNumber();
    public readonly IndicatorView Indicator = new() { Position = new(-108, -16) };

    readonly Image _ring = new(Instruments.DialRing) { Inset = 0, Fill = Fill.Ring(0) };
    readonly RunwayBar _bar = new(BarColour.Amber) { Height = 18 };
    Motion? _filling;

    public PlayerLevelWidgetView()
    {
        Plate.Surface = Backgrounds.Plate(Backgrounds.Pill);
        Plate.Add(Rank, new Column(new Row(UserName, Experience) { Spacing = 10 }, _bar) { Inset = new(46, 5, 62, 8), Stretch = true });
        PlayerLevelWidgetButton.Add(Avatar, _ring, HudLook.LevelTag(LevelValue), Indicator);
        DevConsoleButton.At = Corner.TopLeft;
        DevConsoleButton.Position = new(400, -76);
        Size = new(444, 140);
        Add(Plate, PlayerLevelWidgetButton, DevConsoleButton);
    }

    /// <summary>Shows the player's experience on the ring and the bar. With a new level, both begin at 0 again.</summary>
    public void ShowProgress(float share)
    {
        _filling?.Kill();
        if (share < _bar.Part) ShowShare(0);
        _filling = Stage?.Tweens.To(() => _bar.Part, ShowShare, share, FillSeconds).On(this);
    }

    void ShowShare(float share)
    {
        _bar.Part = share;
        _ring.Fill = Fill.Ring(share);
    }
}

public sealed class PlayerLevelWidgetViewModel : ZCViewBinder<PlayerLevelWidgetModel, PlayerLevelWidgetView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BoolBinder(Model.Visibility, View),
        new StringBinder(Model.UserName, View.UserName),
        new SpriteBinder(Model.Avatar, View.Avatar),
        new SpriteBinder(Model.Rank, View.Rank),
        new StringBinder(Model.LevelValue, View.LevelValue),
        new StringBinder(Model.Experience, View.Experience),
        new FloatBinder(Model.CurrentLevelProgress, View.ShowProgress),
        new IndicatorViewBinder(Model.Indicator, View.Indicator),
        new ButtonBinder(View.PlayerLevelWidgetButton, Model.PlayerLevelWidgetButton),
        new ButtonBinder(View.Plate, Model.PlayerLevelWidgetButton),
        new BoolBinder(Model.HasDevConsole, View.DevConsoleButton),
        new ButtonBinder(View.DevConsoleButton, Model.DevConsoleButton),
    ];
}
