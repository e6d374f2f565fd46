namespace Ostrevia.Game;

/// <summary>Tells which entities are levels of the same building.</summary>
public interface IGroupBuildingService
{
    /// <summary>
    /// Returns the first level of a building. Null when the building has only one level, and for level 0, which is only the ground for a later
    /// building.
    /// </summary>
    Entity? GetHeadBuilding(Entity building);
}

public sealed class GroupBuildingService : IGroupBuildingService
{
    readonly Dictionary<Entity, Entity?> _heads = [];

    public Entity? GetHeadBuilding(Entity building)
    {
        if (!_heads.TryGetValue(building, out var head)) _heads[building] = head = FindHeadBuilding(building);
        return head;
    }

    static Entity? FindHeadBuilding(Entity building) => LevelOf(building) switch
    {
        0 => null,
        1 => building.GetUpgrade() is null ? null : building,
        _ => building.GetPrevUpgrades().FirstOrDefault(level => LevelOf(level) <= 1),
    };

    static int LevelOf(Entity building) => building.Get<Building>()?.Level ?? 0;
}

public static class GroupBuildingServiceRegister
{
    public static void AddGroupBuildingService(this ServicesSystem services) =>
        services.Add<IGroupBuildingService, GroupBuildingService>();
}
