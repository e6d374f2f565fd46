using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Tells how large an aircraft is, and where it stands when it appears.</summary>
public static class AircraftExtensions
{
    const int StandWidth = 24;

    public static VisualTransportType GetVisualTransportType(this Entity entity) =>
        entity.Get<Behavior.Transport>()?.VisualTransportType ?? VisualTransportType.None;

    /// <summary>Returns the size of an aircraft: 1 for a small one, 3 for a large one.</summary>
    public static int GetAircraftLevel(this Entity entity) =>
        IsGuest(entity) ? GameConst.GetGuestAircraftLevel(entity.Id)
        : entity.GetVisualTransportType() is VisualTransportType.Albatross or VisualTransportType.Starling or VisualTransportType.Hawk ? 3
        : 1;

    /// <summary>
    /// Returns the place of an aircraft on a stand. The stands of guests lie side by side from west to east, those of the player's aircraft
    /// from south to north.
    /// </summary>
    public static Vector3 GetAircraftParkingStartPosition(this Entity entity, int parkingIndex)
    {
        var places = IsGuest(entity) ? GameConst.GUEST_AIRCRAFT_START_POSITION_BY_LEVEL : GameConst.AIRCRAFT_START_POSITION_BY_LEVEL;
        var first = places.TryGetValue(entity.GetAircraftLevel(), out var place) ? place : places[0];
        return first + parkingIndex * StandWidth * (IsGuest(entity) ? Vector3.UnitX : Vector3.UnitZ);
    }

    public static Quaternion GetAircraftParkingStartRotation(this Entity entity) =>
        Quaternion.CreateFromAxisAngle(Vector3.UnitY, IsGuest(entity) ? MathF.PI : 1.5f * MathF.PI);

    static bool IsGuest(Entity entity) => entity.HasTag(GameConst.GUEST_AIRCRAFT_TAG_ID);
}
