namespace Ostrevia.Game;

/// <summary>Chooses the best place for what the player wants to do.</summary>
public interface IRedirectHelper
{
    /// <summary>The building that is best for an order now; without any, the first kind that takes orders.</summary>
    Entity GetCommercialBuildingWithOrder();
}

/// <summary>Does not look at the city.</summary>
public sealed class StandInRedirectHelper(IDb db) : IRedirectHelper
{
    public Entity GetCommercialBuildingWithOrder() => db.GetEntitiesByTagId(GameConst.COMMERCIAL_CONTRACT_BUILDING_TAG_ID)[0];
}

public static class RedirectHelperRegister
{
    public static void AddRedirectHelper(this ServicesSystem services) => services.Add<IRedirectHelper, StandInRedirectHelper>();
}
