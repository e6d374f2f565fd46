using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Moves the camera to a place.</summary>
public sealed record FocusTargetMessage(Vector3 Position);

/// <summary>Shows the player one object of the map: the camera follows it, and it is marked.</summary>
public sealed record ShowKeyObjectMessage(KeyObject KeyObject, ArrowType ArrowType = ArrowType.None);

/// <summary>Shows the player a place, with an effect if one is named.</summary>
public sealed record ShowPositionMessage(Vector3 Position, string EffectName = "");

public static class ShowOnMapRegister
{
    const float CameraSeconds = 0.35f;

    public static void AddShowOnMapService(this ServicesSystem services)
    {
        var messages = services.Get<IMessageService>();
        messages.AddListener<FocusTargetMessage>(message => services.Get<IMoveCameraToFocus>().MoveTo(message.Position, CameraSeconds));
        messages.AddListener<ShowKeyObjectMessage>(message =>
        {
            services.Get<ITraceableService>().TraceThis(message.KeyObject);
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
