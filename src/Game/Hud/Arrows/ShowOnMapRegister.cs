namespace Ostrevia.Game;

/// <summary>Listens to the messages that ask to show the player a place or a thing on the map.</summary>
public static class ShowOnMapRegister
{
    public static void AddShowOnMapService(this ServicesSystem services)
    {
        var messages = services.Get<IMessageService>();
        object? latest = null;
        messages.AddListener<FocusTargetMessage>(message => services.Get<IMoveCameraToFocus>().MoveTo(message.Position));
        messages.AddListener<ShowKeyObjectMessage>(async message =>
        {
            if (!await IsFreeFor(message)) return;
            services.Get<ITraceableService>().TraceThis(message.KeyObject);
            if (message.KeyObject.MapObject is { } place) services.Get<ICameraSystem>().StepBack(place.GetShieldHeight());
            services.Get<IMarkerSystem>().MarkKeyObject(message.KeyObject);
            services.Get<IRedirectsArrowService>().ShowObjectAfterTrace(message.ArrowType, message.KeyObject);
        });
        messages.AddListener<FollowMessage>(async message =>
        {
            if (await IsFreeFor(message)) services.Get<ITraceableService>().TraceThis(message.Vehicle);
        });
        messages.AddListener<ShowPositionMessage>(async message =>
        {
            if (!await IsFreeFor(message)) return;
            services.Get<IFocusProvider>().SetTarget(() => message.Position);
            services.Get<IRedirectsArrowService>().ShowPositionAfterTrace(message.Position);
            if (message.EffectName != "") services.Get<IMarkerSystem>().MarkWithCustomVfx(message.Position, message.EffectName);
        });

        // When the player closes a window to go to a place, others may open that have waited, such as the one after his return to the game. He
        // sees the place when he has closed them, too, unless he has gone elsewhere from there, or has asked for another place.
        async Task<bool> IsFreeFor(object way)
        {
            latest = way;
            var windows = services.Get<IWindowQueueController>();
            while (windows.HasWindowsInQueue)
            {
                var (first, last) = (windows.FirstWindow, windows.LastWindow);
                await services.Get<Stage>().Tasks.NextFrame();

                // A window that comes by itself closes no other. A page that the player opens from a window takes its place.
                if (windows.HasWindowsInQueue && windows.FirstWindow != first && windows.LastWindow != last) return false;
            }

            return way == latest && !services.Get<ICityEditorController>().IsActive;
        }
    }
}
