namespace Ostrevia.Game;

/// <summary>Knows which buildings are levels of one another.</summary>
public interface IGroupBuildingService
{
    /// <summary>The first level of a building; null for one that has no levels.</summary>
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

    Entity? FindHeadBuilding(Entity building)
    {
        int level = building.Get<Building>()?.Level ?? 0;
        if (level == 0 || (level == 1 && building.GetUpgrade() is null)) return null;

        // Each step leads to a lower level, so that wrong data cannot lead in a circle.
        var head = building;
        while (level > 1)
        {
            if (head.GetPrevUpgrade() is not { } below || below.Get<Building>() is not { } record || record.Level >= level) return null;
            head = below;
            level = record.Level;
        }

        return head;
    }
}

public static class GroupBuildingServiceRegister
{
    public static void AddGroupBuildingService(this ServicesSystem services) =>
        services.Add<IGroupBuildingService, GroupBuildingService>();
}
