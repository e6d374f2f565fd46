/*
 * Registers the three chest windows with their messages, and handles the request to open chests
 * itself. That request first takes the chests and rolls their contents, and only then queues the
 * animated window with the result.
 */
namespace Ostrevia.Game;

/// <summary>Opens the windows of chests when a message asks for them.</summary>
public static class ChestServiceInstaller
{
    public static void AddChestWindowService(this ServicesSystem services)
    {
        var opener = services.Add(services.New<ChestOpenerModel>());
        var queue = services.Get<IWindowQueueController>();
        services.Get<IMessageService>().AddListener<ChestOpenWindow>(Open);
        services.AddWindow<ChestPreviewWindow, ChestPreviewBigWindow, ChestPreviewWindowModel, ChestPreviewBigWindowViewModel>(WindowPlace.OverItsKind);
        services.AddWindow<ChestInfoMessage, ChestInfoWindow, ChestInfoModel, ChestInfoBinder>();
        services.AddWindow<ChestHudWindowMessage, ChestHudWindow, ChestHudWindowModel, ChestHudWindowViewModel>();

        void Open(ChestOpenWindow request)
        {
            // Null means that the player has too few chests. Nothing was taken then, so it is
            // enough to log the failure and show no window.
            if (opener.TryOpen(request.Entity, request.Count) is not { } items)
            {
                Log.Error("cant open chest");
                return;
            }

            // The chests are already used up, so this window must never be dropped.
            var model = services.New<AnimatedChestWindowModel>(request.Entity, items);
            queue.Show<AnimatedChestWindow, AnimatedChestWindowModel, AnimatedChestWindowViewModel>(model, WindowPlace.OverItsKind);
        }
    }
}
