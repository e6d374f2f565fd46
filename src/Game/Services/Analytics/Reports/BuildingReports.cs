/*
 * Turns events of the map, the upgrades and the seller into events of the building table. The
 * constructor only subscribes; each handler hands an action and an entity to Report, which works
 * out type, level and count and stores them at once through the analytics. Nothing is kept between
 * two events.
 */
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>Reports what the player builds, upgrades, sells, and takes out of the warehouse.</summary>
public sealed class BuildingReports
{
    readonly IAnalytic _analytic;
    readonly IMapObjectSystem _map;

    public BuildingReports(IAnalytic analytic, IMapObjectSystem map, IUpgradeBuildingSystem upgrades, ICityBuilderSeller seller)
    {
        _analytic = analytic;
        _map = map;
        map.OnNewKeyObject += building => Report("new", building.Entity);
        map.OnRestoreFromWarehouseKeyObject += building => Report("warehouse", building.Entity);
        upgrades.OnStartUpgrade += (_, next) => Report("upgrade", next);
        seller.OnSell += building => Report("sell", building.Entity);
        seller.OnSellFromWarehouse += building => Report("sell_from_warehouse", building);
    }

    /// <summary>
    /// The first matching tag wins, so a building tagged both residential and commercial is
    /// Residential. Without a match, only the first tag in the list decides, and a building with no
    /// tags gets an empty type.
    /// </summary>
    static string TypeOf(Entity building)
    {
        if (building.HasTag(RESIDENTIAL_TAG_ID)) return "Residential";
        if (building.HasTag(COMMERCIAL_TAG_ID)) return "Commercial";

        // The analytics server knows this name with a space at its end.
        if (building.HasTag(POWER_PLANTS_TAG_ID)) return "Electricity ";
        if (building.HasTag(CULTURE_BUILDING_TAG_ID)) return "Culture";
        if (building.Tags is not [{ Id: var tag }, ..]) return "";
        return AirportBuildingsTags.Contains(tag) || LogisticCenterBuildingsTags.Contains(tag) ? "Infrastructure" : $"{tag}";
    }

    void Report(string action, Entity building) => _analytic.Add(
        PortTable.building,
        ("building_id", building.Id),
        ("building_type", TypeOf(building)),
        ("action", action),
        ("buildingLevel", building.Get<Building>()?.Level ?? 0),
        ("total", _map.Buildings.Count(other => other.Entity.Id == building.Id)));
}
