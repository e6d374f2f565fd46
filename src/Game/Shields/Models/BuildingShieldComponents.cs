namespace Ostrevia.Game;

/// <summary>A plate that always looks the same. A tap on the plate counts as a tap on the building or the gift below it.</summary>
public class DefaultClickShieldComponent(string icon, KeyObject building, IClickInstructionSystem clicks) : ShieldModelComponent
{
    readonly ShieldDescriptionData _plate = new(icon, ShieldBackground.Transport, () => clicks.ClickByMapObject(building));

    public override ShieldDescriptionData? Describe() => _plate;
}

/// <summary>
/// A plate that always looks the same. A tap on the plate counts as a tap on its building. The plate appears only when the building is finished
/// and the player has the level for it.
/// </summary>
public sealed class SpecialBuildingShieldComponent(
    string icon, KeyObject building, IClickInstructionSystem clicks, IGameConditionsService conditions, CityChanges changes)
    : DefaultClickShieldComponent(icon, building, clicks)
{
    readonly Func<bool> _isOpen = changes.Keep(IsOpen(building.Entity, conditions));

    public override ShieldDescriptionData? Describe() => _isOpen() ? base.Describe() : null;

    static Func<bool> IsOpen(Entity building, IGameConditionsService conditions) =>
        () => !building.HasTag(GameConst.LVL0) && building.IsAppropriateByPlayerLevel(conditions);
}

/// <summary>
/// The plate of the terminal. A tap on it opens the flights. Its middle is green while the reward of an order can be collected.
/// </summary>
public sealed class TerminalComponent(IMessageService messages, IFlightService flights) : ShieldModelComponent
{
    readonly ShieldDescriptionData _plate =
        new(ShieldIconKeys.Flights, ShieldBackground.Transport, () => messages.SendMessage(new OpenSelectFlightWindowMessage()));

    public override ShieldDescriptionData? Describe() =>
        flights.HaveCompletedFlights ? _plate with { FillBackground = ShieldBackground.CheckGreen, IsDone = true } : _plate;
}

/// <summary>Shows the rank of a player who has reached level 2. When he can claim the next rank, the plate shows a gift instead.</summary>
public sealed class CityHallShieldComponent(IRoadmapService roadmap, IRoadmapServiceData ranks, IMessageService messages, IPlayerData player)
    : ShieldModelComponent
{
    readonly Action _tap = () => messages.SendMessage(new ProfileWindowMessage());
    RoadmapAchievement? _rank;
    string? _rankIcon;

    public override ShieldDescriptionData? Describe()
    {
        if (player.CurrentLevel <= 1) return null;
        if (_rankIcon is null || _rank != roadmap.LastReceivedAchievement)
        {
            _rank = roadmap.LastReceivedAchievement;
            _rankIcon = ranks.GetAchievementIcon(_rank);
        }

        return new(roadmap.TargetAchievement is { IsCompleted: true } ? ShieldIconKeys.Gift : _rankIcon, ShieldBackground.City, _tap);
    }
}

/// <summary>Warns that no road leads to the building. A building that needs no road never shows this warning.</summary>
public sealed class RoadShieldComponent(KeyObject building, IComponentsService components, IMessageService messages) : ShieldModelComponent
{
    readonly FreezeOnRoadMissingComponent? _missingRoad = components.GetComponent<FreezeOnRoadMissingComponent>(building);

    readonly ShieldDescriptionData _plate =
        new(ShieldIconKeys.NoRoad, ShieldBackground.RoadRequired, () => messages.SendMessage(new StartCityEditorRoadBuilding(building.MapObject)));

    public override ShieldDescriptionData? Describe() => _missingRoad is { Active: true } && building.MapObject is { Enabled: true } ? _plate : null;
}

/// <summary>Warns that the people of a house or a school cannot take a bus, since no bus stop is connected to the main road.</summary>
public sealed class BusStopComponent(BusStops stops) : ShieldModelComponent
{
    readonly ShieldDescriptionData _plate = new(ShieldIconKeys.NoBusStop, ShieldBackground.Red, stops.ShowBusStop);

    public override ShieldDescriptionData? Describe() => stops.HaveActiveBusStop ? null : _plate;
}
