namespace Ostrevia.Game;

/// <summary>
/// The cards of all ranks in a row, with one card in the middle at a time. The row opens at the next rank, or at the last rank when the career
/// is finished.
/// </summary>
public sealed class ProfileManualScrollModel : ISubscribing
{
    const float SecondsBeforeMovingOn = 0.5f;

    readonly IRoadmapService _roadmap;
    readonly IWindowQueueController _queue;
    readonly ILocalizationService _texts;
    readonly Stage _stage;
    bool _needScrollAnimation;

    /// <param name="onRedirect">is called when the player leaves to do a task</param>
    public ProfileManualScrollModel(
        Action onRedirect,
        IRoadmapService roadmap,
        IWindowQueueController queue,
        ILocalizationService texts,
        Stage stage,
        Func<RoadmapAchievement, Action, RoadmapAchievementCardModel> makeCard)
    {
        _roadmap = roadmap;
        _queue = queue;
        _texts = texts;
        _stage = stage;
        foreach (var rank in roadmap.AllAchievements)
        {
            var card = makeCard(rank, onRedirect);
            card.ClaimButton.Setup(() => Claim(rank));
            AchievementCards.Add(card);
        }

        HorizontalSnapScroll.Setup(ShowCard);
        ShowCard(TargetIndex);
    }

    public ObservableCollection<RoadmapAchievementCardModel> AchievementCards { get; } = new();

    /// <summary>A text that says whether the rank in the middle was reached, is the next one, or comes later.</summary>
    public ObservableString SelectedAchievementCardStateDescription { get; } = new();

    public HorizontalSnapScrollReceiver HorizontalSnapScroll { get; } = new();

    /// <summary>The number of the card to which the row slides.</summary>
    public AnnoyingInt SlideTo { get; } = new();

    /// <summary>The number of the card in the middle.</summary>
    public int CurrentIndex { get; private set; }

    int TargetIndex => _roadmap.AllAchievements.TakeWhile(rank => rank != _roadmap.TargetAchievement).Count();

    public void Subscribe() => _queue.OnWindowActivated += OnWindowActivated;

    public void Unsubscribe() => _queue.OnWindowActivated -= OnWindowActivated;

    public void HighlightTarget(bool isOn)
    {
        foreach (var card in AchievementCards.CollectionElements) card.CardAnimation.Value = isOn && card.Rank == _roadmap.TargetAchievement;
    }

    public void AcknowledgeTasks()
    {
        foreach (var task in AchievementCards.CollectionElements.SelectMany(card => card.TaskCards.CollectionElements))
            task.CompletedIndicator.Acknowledge();
    }

    void ShowCard(int index)
    {
        CurrentIndex = Math.Max(0, Math.Min(index, _roadmap.AllAchievements.Count - 1));
        SelectedAchievementCardStateDescription.Value = _texts.Localize(CurrentIndex.CompareTo(TargetIndex) switch
        {
            < 0 => "text_roadmap_done",
            0 => "text_roadmap_current",
            > 0 => "text_roadmap_future",
        });
    }

    void Claim(RoadmapAchievement rank)
    {
        // A second click must not claim the next rank, whose tasks may be done already.
        if (rank != _roadmap.TargetAchievement) return;
        _needScrollAnimation = true;
        _roadmap.ClaimTargetAchievement();
        HighlightTarget(false);
        foreach (var card in AchievementCards.CollectionElements) card.Refresh();
        ShowCard(CurrentIndex);
    }

    /// <summary>Moves on to the next rank when the window with the reward has closed.</summary>
    void OnWindowActivated(IWindowViewData window)
    {
        if (!_needScrollAnimation || window.GetView() is not ProfileWindow view) return;
        _needScrollAnimation = false;
        _stage.Tweens.Call(SecondsBeforeMovingOn, () => SlideTo.Value = TargetIndex).On(view);
    }
}

public sealed class ProfileManualScrollView : Column
{
    public readonly Label State = new("", new(26, TextWeight.Black) { Colour = Colour.White, Wraps = false });
    public readonly PoolViewProvider<RoadmapAchievementCardView> Cards;
    public readonly PagedScrollView Scroll;

    public ProfileManualScrollView()
    {
        var cards = new Row { Spacing = 28 };
        Cards = new(cards, () => new RoadmapAchievementCardView());

        // To the left of this list stands the card with the player's portrait. The ranks slide under it, and leave the screen on the right.
        Scroll = new(cards) { Overhang = new(44, 16, 48, 30) };
        Scroll.LaidOut += () => cards.Padding = new(Math.Max(0, Scroll.Width - RoadmapAchievementCardView.CardWidth) / 2, 0);

        var caption = new KeyLabel("text_profile_goal", State.Style with { Colour = Palette.SecondOnDark });
        var state = new Row(caption, State) { Surface = Backgrounds.Plate(Backgrounds.Pill), Height = 54, Padding = new(36, 0, 36, 2), Spacing = 20 };
        var dots = new Box(new PageDots(Scroll)) { Surface = Backgrounds.Paper(Backgrounds.Pill), Padding = new(14, 0) };
        Stretch = true;
        Spacing = 15;
        Add(new Box(state), Scroll, new Box(dots));
    }
}

public sealed class ManualScrollViewModel : ZCViewBinder<ProfileManualScrollModel, ProfileManualScrollView>
{
    public override void Bind()
    {
        base.Bind();
        View.Scroll.ShowPage(Model.CurrentIndex);
    }

    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ViewBinder<RoadmapAchievementCardModel, RoadmapAchievementCardView, RoadmapAchievementCardViewModel>(Model.AchievementCards, View.Cards),
        new StringBinder(Model.SelectedAchievementCardStateDescription, View.State),
        new HorizontalSnapScrollBinder(View.Scroll, Model.HorizontalSnapScroll),
        new ObservableBinder<int>(Model.SlideTo, View.Scroll.SlideTo),
    ];
}
