namespace Ostrevia.Game;

/// <summary>Timed work: an order, a flight, a trip.</summary>
public interface IContract
{
    T? GetContractComponent<T>() where T : class;
}

/// <summary>What a contract pays.</summary>
public interface IRewardComponent
{
    /// <summary>New items, no more than the city has room for.</summary>
    List<DropItem> GetDrop();

    List<DropItem> GetDropWithoutLimitConstrain();
}
