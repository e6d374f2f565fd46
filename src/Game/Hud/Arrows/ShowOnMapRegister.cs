namespace Ostrevia.Game;

/// <summary>Listens to the messages that ask to show the player a place or a thing on the map.</summary>
public static class ShowOnMapRegister
{
    public static void AddShowOnMapService(this ServicesSystem services)
    {
        var messages = services.Get<IMessageService>();
        messages.AddListener<FocusTargetMessage>(message => services.Get<IMoveCameraToFocus>().MoveTo(message.Position));
        messages.AddListener<ShowKeyObjectMessage>(message =>
        {
            services.Get<ITraceableService>().TraceThis(message.KeyObject);
            if (message.KeyObject.MapObject is { } place) services.Get<ICameraSystem>().StepBack(place.GetShieldHeight());
            services.Get<IMarkerSystem>().MarkKeyObject(message.KeyObject);
            services.Get<IRedirectsArrowService>().ShowObjectAfterTrace(message.ArrowType, message.KeyObject);
        });
        messages.AddListener<ShowPositionMessage>(message =>
        {
            services.Get<IFocusProvider>().SetTarget(() => message.Position);
            services.Get<IRedirectsArrowService>().ShowPositionAfterTrace(message.Position);
            if (message.EffectName != "") services.Get<IMarkerSystem>().MarkWithCustomVfx(message.Position, message.EffectName);
        });
    }
}
