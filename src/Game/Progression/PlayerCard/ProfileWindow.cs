/*
 * Builds the profile window from the profile block, the track of ranks, the statistics and a few
 * fixed facts. The model creates its parts through factories and hands its own CloseWindow to the
 * track and the cards, so that leaving through them also acknowledges the track's tasks. The
 * avatar panel is created once and reached through ProfileBlock, but its view lies over the whole
 * window. The view model gives each part its own view model and binds what remains.
 */
namespace Ostrevia.Game;

/// <summary>Shows the player's card beside the track of ranks.</summary>
public sealed class ProfileWindowModel : WindowModel, ISettlesNotifications
{
    public ProfileWindowModel(
        ProfileWindowMessage request,
        IPlayerData player,
        ICityParams city,
        ICityParamsConsumption consumption,
        IClipboardService clipboard,
        ILocalizationService texts,
        Func<AvatarPanelModel> makeAvatars,
        Func<AvatarPanelModel, ProfileBlockModel> makeBlock,
        Func<Action, ProfileManualScrollModel> makeTrack,
        Func<ProfileStatistics> makeStatistics)
    {
        ProfileBlock = makeBlock(makeAvatars());
        // CloseWindow uses Track, which is still null while the factory runs. The track may
        // therefore keep this action, but must not call it during its construction.
        Track = makeTrack(CloseWindow);
        Track.HighlightTarget(request.HighLightCurrentCard);

        // Each card's action closes this window first and then opens its target, in the order in
        // which CreateCards joins the two.
        foreach (var card in makeStatistics().CreateCards(CloseWindow)) StatisticPool.Add(card);
        // Population and electricity are turned into text once, so they keep the values from the
        // moment of opening. With a consumption of 30 and a supply of 45, the electricity reads
        // "30/45".
        Population = texts.LocalizeCount(consumption.BuildingPopulationConsumption);
        Electricity = $"{texts.LocalizeCount(consumption.ElectricityConsumption)}/{texts.LocalizeCount(city.Electricity)}";
        Promocode = player.UserId;
        // Copies the localized caption together with the code, not the bare code.
        CopyButton.Setup(() => clipboard.CopyText($"{texts.Localize("text_friend_code")} {Promocode}"));
    }

    public ProfileBlockModel ProfileBlock { get; }
    public ProfileManualScrollModel Track { get; }
    public ObservableCollection<StatElementModel> StatisticPool { get; } = new();
    public AnnoyingBool StatisticAnimation { get; } = new();
    public string Population { get; }
    public string Electricity { get; }

    /// <summary>The player's friend code.</summary>
    public string Promocode { get; }

    public UIViewButtonReceiver CopyButton { get; } = new();

    /// <summary>
    /// Accepts a notification of any new rank, whichever rank it announces, and refuses other
    /// kinds, such as QuestNotification.
    /// </summary>
    public bool Settles(INotificationProvider notification) => notification is AchievementNotification;

    public void AnimationCurrentCardShow() => Track.HighlightTarget(true);

    public void AnimationCurrentCardHide() => Track.HighlightTarget(false);

    public void ShowStatisticAnimation(bool isActive) => StatisticAnimation.Value = isActive;

    /// <summary>
    /// The tasks are acknowledged before the base class closes the window, while the window is
    /// still open.
    /// </summary>
    public override void CloseWindow()
    {
        Track.AcknowledgeTasks();
        base.CloseWindow();
    }
}

public sealed class ProfileWindow : WindowView
{
    public readonly ProfileBlockView ProfileBlock = new();
    public readonly AvatarPanelView AvatarPanel = new();
    public readonly ProfileManualScrollView Track = new() { Grow = 1 };
    public readonly PoolViewProvider<StatElementView> Statistics;
    public readonly UIAnimationShine StatisticAnimation;
    public readonly Fact Population = new(GameConst.Population_LIMIT_ICON, "text_param_population");
    public readonly Fact Electricity = new(GameConst.ELECTRICITY_LIMIT_ICON, "text_param_electricity");
    public readonly Label Promocode = Labels.Value();
    public readonly Button CopyButton = Buttons.Square(ButtonColour.Blue, "symbol_copy", 60);

    public ProfileWindow() : base(Frames.FullScreen("title_profile"))
    {
        var statistics = new Column { Spacing = 8, Stretch = true };
        Statistics = new(statistics, () => new StatElementView());
        // The shine is given the same column that the pool fills, so it covers the rows as a
        // group.
        StatisticAnimation = new(statistics);

        var code = new Column(Labels.Second("text_friend_code"), Promocode) { Grow = 1, Stretch = true };
        var card = new Column(
            ProfileBlock,
            statistics,
            new Column(Population, Electricity) { Spacing = 8, Stretch = true },
            new Row(code, CopyButton) { Spacing = 16, Padding = new(6, 0, 10, 0) })
        {
            Surface = Backgrounds.Paper(30),
            Width = 640,
            Padding = 28,
            Spacing = 28,
            Stretch = true,
            Solid = true,
        };

        // The card is added last, so that the ranks slide under it.
        Body.Add(new Row(Track, card) { Reversed = true, Spacing = 32, Grow = 1 });
        // Added to the window itself, after the body is filled, so that the panel and its closing
        // background lie above both the card and the track.
        Add(AvatarPanel);
    }
}

public sealed class ProfileWindowViewModel : ZCViewBinder<ProfileWindowModel, ProfileWindow>
{
    /// <summary>
    /// The three texts never change in the model, so they are written once here and need no binder.
    /// The nested view models join the list as binders, each set up with its own part of the model
    /// and the view.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Population.Value.Text = Model.Population;
        View.Electricity.Value.Text = Model.Electricity;
        View.Promocode.Text = Model.Promocode;
        return
        [
            new ProfileBlockViewModel().Setup(Model.ProfileBlock, View.ProfileBlock),
            new AvatarPanelViewModel().Setup(Model.ProfileBlock.AvatarPanel, View.AvatarPanel),
            new ManualScrollViewModel().Setup(Model.Track, View.Track),
            new ViewBinder<StatElementModel, StatElementView, StatElementViewModel>(Model.StatisticPool, View.Statistics),
            new AnimatedWhileBinder(Model.StatisticAnimation, View.StatisticAnimation),
            new ButtonBinder(View.CopyButton, Model.CopyButton),
        ];
    }
}

public static class ProfileWindowControllerRegister
{
    public static void AddProfileWindowController(this ServicesSystem services) =>
        services.AddWindow<ProfileWindowMessage, ProfileWindow, ProfileWindowModel, ProfileWindowViewModel>(WindowPlace.InTurn);
}
