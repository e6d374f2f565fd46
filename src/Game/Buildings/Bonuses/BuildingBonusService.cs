/*
 * Works out how much the bonus-giving buildings nearby add to a building's money and passenger
 * drops. The first request for a building gathers the bonuses on the map, adds up those that suit
 * and reach it, and keeps the sums. Later requests reuse them until the map changes, which empties
 * both caches. A caller gets the sums from GetBonuses first, then passes them to GetBonusValue for
 * each drop.
 */
namespace Ostrevia.Game;

public sealed class BuildingBonusService : IBuildingBonusService
{
    readonly IKeyObjectManager _keyObjects;
    readonly Dictionary<KeyObject, Dictionary<BuildingBonusTypes, float>> _results = [];
    /// <summary>
    /// Null means that the list has to be gathered again at the next sum.
    /// </summary>
    List<PlacedBonus>? _placed;

    public BuildingBonusService(IKeyObjectManager keyObjects, IKeyObjectEventDispatcher events)
    {
        _keyObjects = keyObjects;
        events.OnMapChanged += () =>
        {
            _placed = null;
            _results.Clear();
        };
    }

    public IReadOnlyDictionary<BuildingBonusTypes, float> GetBonuses(KeyObject building)
    {
        if (!_results.TryGetValue(building, out var bonuses)) _results[building] = bonuses = Sum(building);
        return bonuses;
    }

    public int GetBonusValue(IReadOnlyDictionary<BuildingBonusTypes, float> bonuses, DropItem drop)
    {
        // Money is tested first, so an item with both tags gets only the commercial share. A
        // missing bonus counts as 0.
        if (drop.GameItem.HasTag(GameConst.MONEY_TAG_ID)) return Shares.Of(drop.Count, bonuses.GetValueOrDefault(BuildingBonusTypes.CommercialBonus));
        if (drop.GameItem.HasTag(GameConst.PASSENGERS_TAG_ID)) return Shares.Of(drop.Count, bonuses.GetValueOrDefault(BuildingBonusTypes.ResidentialBonus));
        return 0;
    }

    static bool Receives(Entity building, BuildingBonusTypes type) => type switch
    {
        BuildingBonusTypes.ResidentialBonus => building.HasTag(GameConst.RESIDENTIAL_TAG_ID),
        BuildingBonusTypes.CommercialBonus => building.HasTagFromList(GameConst.COMMERCIAL_TAG_ID, GameConst.COMMERCIAL_CONTRACT_BUILDING_TAG_ID),
        _ => false,
    };

    Dictionary<BuildingBonusTypes, float> Sum(KeyObject building)
    {
        Dictionary<BuildingBonusTypes, float> sums = [];
        // Without ground the sums stay empty, and this empty result is also kept until the map
        // changes.
        if (building.MapObject?.GetGround() is not { } ground) return sums;

        foreach (var placed in _placed ??= FindBonuses())
        {
            var type = placed.Bonus.BuildingBonusType;
            // Bonuses of the same type add up: 0.1 and 0.05 give 0.15.
            if (Receives(building.Entity, type) && placed.Reaches(ground)) sums[type] = sums.GetValueOrDefault(type) + placed.Bonus.Value;
        }

        return sums;
    }

    /// <summary>
    /// Finds the bonuses of all buildings in the city. A bonus counts even without a road to its building, and while the building is being
    /// built.
    /// </summary>
    List<PlacedBonus> FindBonuses() =>
    [
        .. from giver in _keyObjects.GetKeyObjects()
           let ground = giver.MapObject?.GetGround()
           where ground is not null
           from bonus in giver.Entity.Get<BuildingBonusMetaBeh>()?.Bonuses ?? []
           select new PlacedBonus(bonus, ground.Value),
    ];

    readonly record struct PlacedBonus(BuildingBonusMetaBeh.Bonus Bonus, Footprint Ground)
    {
        public bool Reaches(Footprint other) =>
            Overlaps(Ground.Corner.X, Ground.Width, other.Corner.X, other.Width) && Overlaps(Ground.Corner.Y, Ground.Height, other.Corner.Y, other.Height);

        /// <summary>
        /// Both comparisons are strict, so touching the edge is not enough. With start 10, length 3
        /// and radius 2, a neighbour starting at 14 is reached, but one starting at 15 is not.
        /// </summary>
        bool Overlaps(int start, int length, int otherStart, int otherLength) =>
            otherStart < start + length + Bonus.Radius && start - Bonus.Radius < otherStart + otherLength;
    }
}

public static class BuildingBonusServiceRegister
{
    public static void AddBuildingBonusService(this ServicesSystem services) => services.Add<IBuildingBonusService, BuildingBonusService>();
}
