namespace Ostrevia.Game;

/// <summary>The zone in which a building stands.</summary>
public enum DispatchType
{
    Airport = 0,
    City = 1,
    LogisticCenter = 2,
    OilProduction = 3,
}
