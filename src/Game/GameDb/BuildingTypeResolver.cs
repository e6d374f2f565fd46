namespace Ostrevia.Game;

/// <summary>Tells in which zone a building stands.</summary>
public interface IBuildingTypeResolver
{
    DispatchType GetBuildingType(Entity building);
}

/// <summary>Finds the zone by the first tag of the building.</summary>
public sealed class BuildingTypeResolver : IBuildingTypeResolver
{
    public DispatchType GetBuildingType(Entity building)
    {
        int tag = building.Tags[0].Id;
        return GameConst.AirportBuildingsTags.Contains(tag) ? DispatchType.Airport
            : GameConst.LogisticCenterBuildingsTags.Contains(tag) ? DispatchType.LogisticCenter
            : GameConst.OilProductionBuildingsTags.Contains(tag) ? DispatchType.OilProduction
            : DispatchType.City;
    }
}

public static class BuildingTypeResolverRegister
{
    public static void AddBuildingTypeResolver(this ServicesSystem services) => services.Add<IBuildingTypeResolver>(new BuildingTypeResolver());
}
