namespace Ostrevia.Game;

/// <summary>
/// The plates over vehicles from which the player can collect something in a friend's city. A tap on the plate does the same as a tap on the
/// vehicle.
/// </summary>
public sealed class GuestShields(IShieldSystem shieldSystem, IShieldFilterService filter, VisitClickMap clickMap)
{
    readonly Dictionary<MapObject, ShieldModel> _shields = [];

    public void AddParked(TransportPlacementData vehicle, VisitClick click)
    {
        string icon = vehicle.Type is TransportTypes.Planes ? ShieldIconKeys.SendAircraft : ShieldIconKeys.Truck;
        Add(vehicle.View, click, new(icon, ShieldBackground.Transport, click.Execute), isMoving: false);
    }

    /// <summary>Adds the plate of a car or a train.</summary>
    public void AddMoving(MapObject vehicle, VisitClick click)
    {
        var plate = new ShieldDescriptionData("IconsClean/Ico_Atention", ShieldBackground.White, click.Execute)
        {
            FillBackground = ShieldBackground.CheckGreen, IsDone = true,
        };
        Add(vehicle, click, plate, isMoving: true);
    }

    /// <summary>Removes the plate of a vehicle. The vehicle then no longer answers taps.</summary>
    public void Remove(MapObject vehicle)
    {
        if (_shields.Remove(vehicle, out var shield)) shieldSystem.RemoveShield(shield);
        clickMap.RemoveMapping(vehicle.Transform);
    }

    public void Clear()
    {
        foreach (var vehicle in _shields.Keys.ToList()) Remove(vehicle);
    }

    void Add(MapObject vehicle, VisitClick click, ShieldDescriptionData plate, bool isMoving)
    {
        var shield = new ShieldModel(() => vehicle, filter, new ShieldDescription(ShieldType.Circle, [new Unchanging(plate)])) { IsMoving = isMoving };
        _shields.Add(vehicle, shield);
        shieldSystem.AddShield(shield);
        clickMap.AddMapping(vehicle.Transform, click);
    }

    sealed class Unchanging(ShieldDescriptionData plate) : ShieldModelComponent
    {
        public override ShieldDescriptionData? Describe() => plate;
    }
}
