/*
 * Turns four kinds of chest messages into windows shown over the top. The installer looks up the
 * shared services, builds one ChestOpenerModel and registers a listener per message; the animated,
 * preview and hub windows all receive that same opener.
 */
namespace Ostrevia.Game;

/// <summary>Opens the windows of chests on request.</summary>
public static class ChestServiceInstaller
{
    /// <summary>
    /// Call it once, after the services fetched at its start are registered. A second call would
    /// add every listener again, with another opener.
    /// </summary>
    public static void AddChestWindowService(this ServicesSystem services)
    {
        var windows = services.Get<IWindowServicesContainer>();
        var queue = windows.WindowQueueController;
        var messages = windows.MessageService;
        var texts = windows.LocalizationService;
        var inventory = services.Get<IInventoryService>();
        var drops = services.Get<IDropProviderService>();
        var dropViews = services.Get<IDropViewService>();
        var opener = new ChestOpenerModel(
            inventory,
            services.Get<IDb>(),
            services.Get<IUISoundsSystem>(),
            drops,
            services.Get<IDropSystem>(),
            messages,
            services.Get<ITextPopupService>(),
            texts);

        messages.AddListener<ChestOpenWindow>(request =>
        {
            // The chest is opened before the window exists, because the model's constructor needs
            // the items. Null means that no window appears and only the log tells of it.
            if (opener.TryOpen(request.Entity, request.Count) is { } items)
                queue.ShowWindowOverTop(new WindowViewData<AnimatedChestWindow, AnimatedChestWindowModel, AnimatedChestWindowViewModel>(
                    new(request.Entity, items, opener, windows, inventory, dropViews)));
            else Log.Error("cant open chest");
        });
        messages.AddListener<ChestPreviewWindow>(request => queue.ShowWindowOverTop(
            new WindowViewData<ChestPreviewBigWindow, ChestPreviewWindowModel, ChestPreviewBigWindowViewModel>(
                new(request, windows, inventory, drops, opener))));
        messages.AddListener<ChestInfoMessage>(request => queue.ShowWindowOverTop(
            new WindowViewData<ChestInfoWindow, ChestInfoModel, ChestInfoBinder>(new(request.Chest, drops, texts))));
        // The events dispatcher, the conditions service and the redirect system are looked up per
        // request, so they need to be registered only by the first such message.
        messages.AddListener<ChestHudWindowMessage>(request => queue.ShowWindowOverTop(
            new WindowViewData<ChestHubWindow, ChestHudWindowModel, ChestHudWindowViewModel>(new(
                request,
                windows,
                services.Get<IDb>(),
                inventory,
                services.Get<IInventoryEventsDispatcher>(),
                services.Get<IGameConditionsService>(),
                opener,
                services.Get<IRedirectSystem>()))));
    }
}
