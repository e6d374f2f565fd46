/*
 * Builds the window of the school for new players: a model with two tabs, its view, the binders
 * between them and the registration. The model takes its start state from the opening message,
 * including an optional quest to point at. That quest overrides the requested tab and waits in a
 * field until the quests tab is shown, where OnTabShown uses it up. The page binders connect the
 * quests page and the counters, while the base classes handle what the tabs share.
 */
namespace Ostrevia.Game;

/// <summary>The window of the school for new players: its pass, and the quests that bring tokens.</summary>
public sealed class NewbieEventWindowModel : TabbedEventWindowModel
{
    readonly IMessageService _messages;
    IGameQuest? _questToShow;

    public NewbieEventWindowModel(
        StartEventWindowMessage message, EventWindowServices services, Func<IGameEvent, Action, NewbieEventChallengesTabModel> makeChallenges)
        : base(message.GameEvent, EventLook.Newbie, services)
    {
        _messages = services.Messages;
        _questToShow = message.GameQuestRedirect;
        ChallengesTab = makeChallenges(GameEvent, CloseWindow);
        AddTab(EventWindowTab.Quests, "text_event_tab_challenges", GameEventIndicatorChainTag.Challenges);
        AddTab(EventWindowTab.BattlePass, "text_event_tab_rewards", GameEventIndicatorChainTag.BattlePass);
        AddTokenCounter(plusLeadsTo: EventWindowTab.Quests, isAnimated: true);
        SetFirstShow(message.FirstShow);
        // A redirect to a quest wins over the tab in the message. OnTabShown reads both
        // ChallengesTab and _questToShow, so they are set before a tab is selected.
        SelectTab(_questToShow is null ? message.Tab : EventWindowTab.Quests, message.Reward);
    }

    public NewbieEventChallengesTabModel ChallengesTab { get; }

    protected override void OnTabShown(EventWindowTab tab)
    {
        // Showing another tab leaves the pending quest in place, so it still gets its arrow when
        // the quests tab is shown later.
        if (tab is not EventWindowTab.Quests) return;
        ChallengesTab.ShowCurrentDay();
        // ShowQuest comes after ShowCurrentDay, so that the day of the quest has the last word.
        // When it returns null, no arrow is sent.
        if (_questToShow is not null && ChallengesTab.ShowQuest(_questToShow) is { } row)
            _messages.SendMessage(new ShowArrowOnButtonMessage(ArrowType.Left, row.ButtonRectProvider, this));
        // Cleared even when no row was found, so that coming back to this tab shows the current
        // day without pointing again.
        _questToShow = null;
    }
}

public sealed class NewbieEventWindow : TabbedEventWindow
{
    public readonly NewbieEventChallengesTabView ChallengesTab = new();

    public NewbieEventWindow() : base(isFullScreen: true) => AddPage(EventWindowTab.Quests, ChallengesTab);
}

public sealed class NewbieEventWindowViewModel : TabbedEventWindowViewModel<NewbieEventWindowModel, NewbieEventWindow>
{
    protected override IReadOnlyList<IZCBinder> CreatePageBinders() =>
    [
        new NewbieEventChallengesTabViewModel().Setup(Model.ChallengesTab, View.ChallengesTab),
        new UiViewRectTransformBinder(Model.ChallengesTab.TokenPanelRect, View.Counters),
    ];
}

public static class NewbieEventWindowRegister
{
    public static void AddNewbieEventWindow(this ServicesSystem services) =>
        services.AddEventWindow<StartEventWindowMessage, NewbieEventWindow, NewbieEventWindowModel, NewbieEventWindowViewModel>();
}
