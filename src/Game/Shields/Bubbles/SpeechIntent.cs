using System.Numerics;

namespace Ostrevia.Game;

/// <summary>The keys of what buildings and vehicles say.</summary>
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
/// <param name="Type">a <see cref="SpeechIntentType"/></param>
/// <param name="IsActive">asked only when a bubble is due and the object is in the middle of the screen</param>
public sealed record SpeechIntent(string Type, Func<bool> IsActive, Action ClickAction);

/// <summary>A building or vehicle that may speak. While it is in the middle of the screen it stands in the list of speakers.</summary>
public sealed class BubbleInterestPoint(MapObject mapObject, params SpeechIntent[] intents) : ICullableObject<List<BubbleInterestPoint>>
{
    public MapObject MapObject => mapObject;
    public IReadOnlyList<SpeechIntent> Intents => intents;
    public Vector2 Position => mapObject.Transform.Position.ToXZ();

    public void Show(List<BubbleInterestPoint> culler) => culler.Add(this);

    public void Hide(List<BubbleInterestPoint> culler) => culler.Remove(this);

    public void Refresh() { }
}

/// <summary>Knows over which object the speech bubble stands, so that its plates give way.</summary>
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
