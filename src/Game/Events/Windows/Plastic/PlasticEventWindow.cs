/*
 * Puts together a tabbed event window with a quest page, while the base classes supply the tabs,
 * the counters and the selection. The model's constructor creates the quests, registers tabs and
 * counters, and selects the requested tab last, when they are all in place. The view model binds
 * the quest page and updates the decoration when the selected tab changes.
 */
namespace Ostrevia.Game;

/// <summary>The window of the recycling days: an explanation, three quests and the pass.</summary>
public sealed class PlasticEventWindowModel : TabbedEventWindowModel
{
    public PlasticEventWindowModel(
        PlasticEventWindowMessage request, EventWindowServices window, Func<TabbedEventWindowModel, EventQuestLook, EventQuestsModel> makeQuests)
        : base(request.GameEvent, EventLook.Plastic, window)
    {
        // The factory receives this window before its tabs and counters are registered, so it must
        // not rely on them yet.
        MissionsTab = makeQuests(this, EventQuestLook.Plastic);
        AddTab(EventWindowTab.About, "text_event_tab_about");
        AddTab(EventWindowTab.Quests, "text_event_tab_tasks", GameEventIndicatorChainTag.QuestsAndCollection);
        AddTab(EventWindowTab.BattlePass, "text_event_tab_rewards", GameEventIndicatorChainTag.BattlePassProgress);

        // Takes the second write-off item, whatever the first one is: of [a, b, c] it reads b.
        // With fewer than two items, or no GameItem in the second, the window has no such counter.
        if (GameEvent.EventEntity.Get<ItemWriteOffListMetaBeh>()?.Items is [_, { GameItem: { } currency }, ..])
            Counters.Add(window.Panels.Of(currency.Id, () => window.Messages.SendMessage(new OpenBankWindowMessage(BankPageType.Event))));
        AddTokenCounter(plusLeadsTo: EventWindowTab.BattlePass);

        SetFirstShow(request.FirstShow);
        SelectTab(request.Tab, request.Reward);
    }

    public EventQuestsModel MissionsTab { get; }
}

public sealed class PlasticEventWindow : TabbedEventWindow
{
    public readonly EventQuestsView MissionsTab = new(EventQuestLook.Plastic);

    public PlasticEventWindow() : base(isFullScreen: false) => AddPage(EventWindowTab.Quests, MissionsTab);

    /// <summary>Shows a picture beside the title, except on the tab with the pass.</summary>
    public void ShowDecoration(PlasticEventWindowModel window) =>
        Icon.ShowOrHide(window.SelectedTab.Value is EventWindowTab.BattlePass ? null : window.GameEvent.EventEntity.GetPicture());
}

/// <summary>
/// The decoration needs the tab as well as the event's picture, so the binder passes the whole
/// model instead of the new value.
/// </summary>
public sealed class PlasticEventWindowViewModel : TabbedEventWindowViewModel<PlasticEventWindowModel, PlasticEventWindow>
{
    protected override IReadOnlyList<IZCBinder> CreatePageBinders() =>
    [
        new EventQuestsViewModel().Setup(Model.MissionsTab, View.MissionsTab),
        new ValueBinder<EventWindowTab?>(Model.SelectedTab, _ => View.ShowDecoration(Model)),
    ];
}

public static class PlasticEventWindowRegister
{
    public static void AddPlasticEventWindow(this ServicesSystem services) =>
        services.AddEventWindow<PlasticEventWindowMessage, PlasticEventWindow, PlasticEventWindowModel, PlasticEventWindowViewModel>();
}
