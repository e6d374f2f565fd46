/*
 * Goes through the storable things that the player owns and has unlocked, and stops at the first
 * that can be placed or used. Place is tried before Boost, and refuses anything that isn't a
 * building.
 */
namespace Ostrevia.Autoplayer;

/// <summary>Takes out of the warehouse what was won: buildings go into the city, and boosts are used.</summary>
public sealed class Unpacking(Player player) : Shopping(player)
{
    readonly Land _land = new(player.Game);
    /// <summary>
    /// Built once, so only the counts are looked up on each turn.
    /// </summary>
    readonly List<Entity> _storable = [.. player.Game.Get<IDb>().GetEntities().Where(player.Game.Get<WarehouseSettings>().CheckEntity)];

    public override bool TryAct() => _storable.Exists(thing => Game.Count(thing) > 0 && IsOpen(thing) && (Place(thing) || Boost(thing)));

    bool Place(Entity thing)
    {
        if (thing.Get<Building>() is not { } building || Get<BuildingDelivery>().GetLimits(thing) is { IsReached: true }) return false;
        if (Get<ICityParamsConsumptionLimit>().FindLack(thing, null) is not null || _land.FindPlace(building) is not { } place) return false;

        // The camera goes to the free corner before construction mode starts, because PutDown
        // accepts whatever place that mode proposes.
        Game.LookAt(TileMap.ToWorld(place.Corner));
        Player.Press(FindInWarehouse(thing), () => Get<ICityEditorController>().IsActive);
        PutDown(thing);
        return Player.Did("prize placed", thing);
    }

    bool Boost(Entity thing)
    {
        if (!IsFreeBoost(thing)) return false;
        Player.Press(FindInWarehouse(thing), Changes(thing));
        return Player.Did("boost", thing);
    }
}
