/*
 * Shows the quests and the collection card of an event side by side on one page, within a window
 * with tabs. The model builds both parts and the tabs, then applies the message that opened it. A
 * later message of the same type reaches the open model through the registered handler, which
 * calls Show again instead of opening a second window.
 */
namespace Ostrevia.Game;

/// <summary>
/// The window for all events that have no window of their own. It shows an explanation, the quests, a collection if the event has one, and the
/// pass.
/// </summary>
public sealed class EventWindowModel : TabbedEventWindowModel
{
    public EventWindowModel(
        EventWindowMessage request,
        EventWindowServices services,
        Func<TabbedEventWindowModel, EventQuestLook, EventQuestsModel> makeQuests,
        Func<IGameEvent, Action, EventCollectionModel> makeCollection) : base(request.GameEvent, EventLook.Generic, services)
    {
        Quests = makeQuests(this, EventQuestLook.Generic);
        Collection = makeCollection(GameEvent, CloseWindow);
        AddTab(EventWindowTab.About, "text_event_tab_about");
        AddTab(EventWindowTab.Quests, "text_event_tab_challenges", GameEventIndicatorChainTag.QuestsAndCollection);
        AddTab(EventWindowTab.BattlePass, "text_pvpevent_tab_pass", GameEventIndicatorChainTag.BattlePassProgress);
        AddTokenCounter();
        // Has to come last, because it selects one of the tabs added above and may highlight the
        // card in Collection.
        Show(request);
    }

    public EventQuestsModel Quests { get; }
    public EventCollectionModel Collection { get; }

    public void Show(EventWindowMessage request)
    {
        SelectTab(request.Tab, request.Reward);
        // The card stands on the quests page, so a request with ShowCollection and the tab
        // BattlePass selects the pass and highlights nothing.
        if (request is { ShowCollection: true, Tab: EventWindowTab.Quests }) Collection.Highlight();
    }
}

public sealed class EventWindow2 : TabbedEventWindow
{
    public readonly EventQuestsView Quests = new(EventQuestLook.Generic);
    public readonly PoolViewProvider<CollectionCardView> Collection;

    public EventWindow2() : base(isFullScreen: false)
    {
        var page = new Row(Quests) { Spacing = Quests.Spacing, Align = Corner.Middle };
        // The provider gets the row that already holds the quests, so that the card shares their
        // page.
        Collection = new(page, () => new CollectionCardView());
        AddPage(EventWindowTab.Quests, page);
    }
}

public sealed class EventWindowViewModel2 : TabbedEventWindowViewModel<EventWindowModel, EventWindow2>
{
    /// <summary>
    /// The card is bound as a list because it has no element for an event without collections, and
    /// its element is replaced whenever a collection is handed in.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreatePageBinders() =>
    [
        new EventQuestsViewModel().Setup(Model.Quests, View.Quests),
        new ViewBinder<CollectionCardModel, CollectionCardView, CollectionCardViewModel>(Model.Collection.Card, View.Collection),
    ];
}

public static class GenericEventWindowRegister
{
    public static void AddGenericEventWindow(this ServicesSystem services) =>
        services.AddEventWindow<EventWindowMessage, EventWindow2, EventWindowModel, EventWindowViewModel2>((window, request) => window.Show(request));
}
