/*
 * Lists the active quests as cards, marks the requested one, and lets the player claim a reward or
 * go to a task. Subscribe builds the cards, looks up the requested quest and then listens to the
 * quest system, whose events rebuild the sorted list through RefreshQuests. QuestsWindowViewModel
 * carries cards, count and scroll position to QuestsWindow, where MakeRoomFor fits the board to
 * the count.
 */
namespace Ostrevia.Game;

/// <summary>Shows the player's quests in a row of cards, the completed ones first. The window stays open while rewards are claimed.</summary>
public sealed class QuestsWindowModel(QuestsWindowMessage request, Func<IGameQuest, QuestModel> makeCard, IQuestSystem quests, ClaimQuestion question)
    : WindowModel, ISubscribing, ISettlesNotifications
{
    public ObservableCollection<QuestModel> Quests { get; } = new();
    public ObservableInt Count { get; } = new();

    /// <summary>The number of the card to which the window scrolls.</summary>
    public AnnoyingInt CardScrollPosition { get; } = new();

    public override bool HideHUDElements => true;

    public bool Settles(INotificationProvider notification) => notification is QuestNotification;

    public void Subscribe()
    {
        // The cards must exist before ShowQuest searches them for the requested id.
        RefreshQuests();
        ShowQuest(request.QuestID);
        quests.OnQuestActivated += OnQuestsChanged;
        quests.OnQuestRemoved += OnQuestsChanged;
        quests.OnQuestCompleted += OnQuestsChanged;
    }

    public void Unsubscribe()
    {
        quests.OnQuestActivated -= OnQuestsChanged;
        quests.OnQuestRemoved -= OnQuestsChanged;
        quests.OnQuestCompleted -= OnQuestsChanged;
    }

    void OnQuestsChanged(IGameQuest quest) => RefreshQuests();

    void RefreshQuests()
    {
        // False sorts before true, so the negated flag brings completed quests to the front, and
        // Sortnum decides within each group. Open 1, completed 5 and completed 2 become completed
        // 2, completed 5, open 1.
        var sorted = quests.GetPlayerActiveQuests().OrderBy(quest => (!quest.IsCompleted(), quest.Entity.Sortnum));
        // A new card counts as equal to a shown one only if quest and completion both agree.
        // Completion has to be compared because QuestModel fixes its button when it is made.
        Quests.Replace([.. sorted.Select(MakeCard)], (shown, card) => shown.Quest == card.Quest && shown.IsCompleted == card.IsCompleted);
        Count.Value = Quests.CollectionElements.Count;
    }

    QuestModel MakeCard(IGameQuest quest)
    {
        var card = makeCard(quest);
        card.Button.Button.Setup(button => OnQuestButtonClick(quest, button));
        return card;
    }

    void ShowQuest(int questId)
    {
        // On a miss, FirstOrDefault gives position 0 and a null card, so only the null check tells
        // that the quest is not in the row.
        var (position, card) = Quests.CollectionElements.Index().FirstOrDefault(shown => shown.Item.Quest.Entity.Id == questId);
        if (card is null) return;
        CardScrollPosition.Value = position;
        WindowVisibleReceiver.Setup(isVisible => card.CardAnimation.Value = isVisible);
    }

    void OnQuestButtonClick(IGameQuest quest, Button button)
    {
        // Asks the quest itself at the time of the click, not the flag stored in the card. A
        // completed quest is claimed only through the callback given to the question.
        if (quest.IsCompleted())
        {
            question.Ask(quest.Entity, () => quests.ClaimDrop(quest, button));
            return;
        }

        CloseWindow();
        quests.Redirect(quest);
    }
}

/// <summary>
/// A board at the lower edge of the screen, as wide as its cards. The counters of the main screen stay visible above it, since the rewards fly
/// there.
/// </summary>
public sealed class QuestsWindow : WindowView
{
    const float Margin = 40, Gap = 28;

    public readonly TextButton ButtonBack = Buttons.Blue(GameConst.BTN_BACK, height: 64);
    public readonly CardRow Cards = new(new Row { Spacing = Gap }) { Spacing = 22 };
    public readonly PoolViewProvider<QuestView> Quests;

    readonly Label _noQuests = new KeyLabel("text_quests_none", new(30) { Colour = Colour.White }) { Height = 170 };
    readonly Column _board;

    public QuestsWindow() : base(Frames.Panel())
    {
        Quests = new(Cards.Cards, () => new QuestView());
        Cards.Scroll.ElementsBefore = 1;
        Cards.Scroll.Overhang = new(Margin - 4, 16, Margin - 4, 30);
        ButtonBack.Icon = Assets.Picture("symbol_back");

        // Over a single card, only the title gives way: the word on the button would get too small to read.
        ButtonBack.Width = 170;
        var header = new Row(ButtonBack, new KeyLabel("text_quests_city", Boards.FullScreenTitle) { Narrows = true }) { Spacing = 22 };
        Body.Align = Corner.Bottom;
        Body.Padding = 24;
        _board = Body.Add(new Column(header, Cards, _noQuests)
        {
            Padding = new(Margin, 24, Margin, 22),
            Spacing = 24,
            Stretch = true,
            Surface = Backgrounds.Plate(36),
            Solid = true,
        });
    }

    public void MakeRoomFor(int cards)
    {
        Cards.Active = cards > 0;
        _noQuests.Active = cards == 0;
        // Each card takes its width and a gap, less the gap after the last one, plus both margins:
        // three cards give 80 + 3 * 488 - 28 = 1516. Zero counts as one card, 540, which leaves
        // room for the text about no quests.
        _board.MaxSize = new(2 * Margin + Math.Max(1, cards) * (QuestView.CardWidth + Gap) - Gap, float.PositiveInfinity);
    }
}

public sealed class QuestsWindowViewModel : ZCViewBinder<QuestsWindowModel, QuestsWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ButtonBinder(View.ButtonBack, Model.CloseReceiver),
        new ViewBinder<QuestModel, QuestView, QuestViewModel>(Model.Quests, View.Quests),
        new IntBinder(Model.Count, View.MakeRoomFor),
        new IntBinder(Model.CardScrollPosition, View.Cards.ShowCard),
    ];
}

public static class QuestsWindowRegister
{
    public static void AddQuestsWindow(this ServicesSystem services) =>
        services.AddWindow<QuestsWindowMessage, QuestsWindow, QuestsWindowModel, QuestsWindowViewModel>();
}
