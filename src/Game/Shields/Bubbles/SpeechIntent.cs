using System.Numerics;

namespace Ostrevia.Game;

/// <summary>The text keys of what buildings and vehicles say.</summary>
public static class SpeechIntentType
{
    public const string ReadyToFlight = "text_message_ready_to_flight";
    public const string NeedMorePassengers = "text_message_need_more_passengers";
    public const string MoreBuildings = "text_message_more_buildings";
    public const string ReadyToRide = "text_message_ready_to_ride";
    public const string NeedMoreBusStop = "text_bus_stop_away";
    public const string MaxPassengersReached = "text_max_citizens_reached";
}

/// <summary>One hint that an object can give.</summary>
/// <param name="Type">one of the keys in <see cref="SpeechIntentType"/></param>
/// <param name="IsActive">
/// tells whether the hint fits now; it is asked only when a bubble is due and the object is in the middle of the screen
/// </param>
public sealed record SpeechIntent(string Type, Func<bool> IsActive, Action ClickAction);

/// <summary>A building or a vehicle that may speak. The list in the methods below holds only the objects in the middle of the screen.</summary>
public sealed class BubbleInterestPoint(MapObject mapObject, params SpeechIntent[] intents) : ICullableObject<List<BubbleInterestPoint>>
{
    public MapObject MapObject => mapObject;
    public IReadOnlyList<SpeechIntent> Intents => intents;
    public Vector2 Position => mapObject.Transform.Position.ToXZ();

    public void Show(List<BubbleInterestPoint> culler) => culler.Add(this);

    public void Hide(List<BubbleInterestPoint> culler) => culler.Remove(this);

    public void Refresh() { }
}

/// <summary>Tells which object has the speech bubble. The plates of that object are hidden meanwhile.</summary>
public interface IActiveShieldBubbleService
{
    bool IsActive(MapObject? mapObject);
    void SetBubble(MapObject? mapObject);
}

public sealed class ActiveShieldBubbleService : IActiveShieldBubbleService
{
    MapObject? _mapObject;

    public bool IsActive(MapObject? mapObject) => mapObject is not null && mapObject == _mapObject;

    public void SetBubble(MapObject? mapObject) => _mapObject = mapObject;
}
