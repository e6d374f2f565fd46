/*
 * Compares the buildings in the city with a fixed table of needed ones and logs each entry that
 * nothing matches. The constructor subscribes to the map object system, whose event for the end of
 * all arranging starts the check. The check reads the building list only then, and it changes
 * nothing in the city.
 */
namespace Ostrevia.Game;

/// <summary>
/// Checks after each start of the game whether the city has all buildings that every city must have. Missing buildings are only reported, not
/// restored.
/// </summary>
public sealed class MapObjectRestorer
{
    /// <summary>
    /// An entry is matched by its tag or by its entity ids. Entries with an empty id list rely on
    /// the tag alone, those with tag 0 on their ids. The name serves only for the report.
    /// </summary>
    static readonly (string Name, int Tag, int[] Entities)[] Needed =
    [
        ("CityHall", GameConst.CITY_HALL_TAG_ID, []),
        ("Terminal", GameConst.TERMINAL_TAG_ID, []),
        ("ControlTower", GameConst.CONTROL_TOWER_TAG_ID, []),
        ("BusStation", GameConst.BUS_STATION_TAG_ID, []),
        ("TaxOffice", GameConst.TAX_OFFICE_TAG_ID, []),
        ("OperationalHangar", GameConst.OPERATIVE_TAG_ID, []),
        ("ReserveHangar", GameConst.RESERVE_HANGAR_TAG_ID, []),
        ("ReserveGarage", GameConst.RESERVE_GARAGE_TAG_ID, []),
        ("CargoTerminal", GameConst.CARGO_TERMINAL_TAG_ID, []),
        ("BureauOfContracts", GameConst.BUREAU_OF_CONTRACTS_BUILDING_TAG_ID, []),
        ("UnloadingStation", GameConst.SERVICE_TRANSPORT_LOGISTIC_TAG, []),
        ("OilRefinery", GameConst.OIL_REFINERY_TAG_ID, []),
        ("CargoStorage1", 0, [GameConst.CARGO_STORAGE_1_ID]),
        ("CargoStorage2", 0, [GameConst.CONSTRUCTION_CARGO_STORAGE_2_ID, GameConst.CARGO_STORAGE_2_ID]),
        ("CargoStorage3", 0, [GameConst.CONSTRUCTION_CARGO_STORAGE_3_ID, GameConst.CARGO_STORAGE_3_ID]),
        ("CargoStorage4", 0, [GameConst.CONSTRUCTION_CARGO_STORAGE_4_ID, GameConst.CARGO_STORAGE_4_ID]),
        ("RunwayL", 0, GameConst.AnyRunwayL),
        ("RunwayR", 0, GameConst.AnyRunwayR),
        ("TerminalSection1", 0, GameConst.AnyTerminalSection1),
        ("TerminalSection2", 0, GameConst.AnyTerminalSection2),
        ("TerminalSection3", 0, GameConst.AnyTerminalSection3),
        ("TerminalSection4", 0, GameConst.AnyTerminalSection4),
        ("TerminalSection5", 0, GameConst.AnyTerminalSection5),
    ];

    readonly IMapObjectSystem _mapObjectSystem;
    readonly INetLogManager _logManager;

    public MapObjectRestorer(IMapObjectSystem mapObjectSystem, INetLogManager logManager)
    {
        _mapObjectSystem = mapObjectSystem;
        _logManager = logManager;
        // The event is raised only once, so this subscription must exist before then, or the check
        // never runs.
        mapObjectSystem.OnAllBuildingsArranged += CheckBuildings;
    }

    void CheckBuildings()
    {
        _mapObjectSystem.OnAllBuildingsArranged -= CheckBuildings;
        foreach (var (name, tag, entities) in Needed)
        {
            // One match is enough. For example, CargoStorage2 counts as present with either its
            // construction entity or its finished one.
            if (_mapObjectSystem.Buildings.Any(building => building.Entity.HasTag(tag) || entities.Contains(building.Entity.Id))) continue;
            Log.Error($"MISSED_BUILDING {name}");
            _logManager.SendLog("MISSED_BUILDING", name, CmdLog.CmdLogType.Warning);
        }
    }
}

public static class MapObjectRestorerRegister
{
    /// <summary>
    /// Creates the object during registration, because its constructor does the subscribing.
    /// </summary>
    public static void AddMapObjectRestorer(this ServicesSystem services) =>
        services.Add(services.New<MapObjectRestorer>());
}
