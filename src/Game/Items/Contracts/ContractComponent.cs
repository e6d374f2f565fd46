namespace Ostrevia.Game;

/// <summary>Gives a contract its meaning. Components are looked up by the interfaces in this file.</summary>
public abstract class ContractComponent;

/// <summary>What a contract pays.</summary>
public interface IRewardComponent
{
    /// <summary>Everything that the contract can pay, for previews.</summary>
    List<DropItem> GetAllDrop();

    /// <summary>A new roll, cut to what the city has room for.</summary>
    List<DropItem> GetDrop();

    /// <summary>A new roll, uncut.</summary>
    List<DropItem> GetDropWithoutLimitConstrain();
}

/// <summary>What a truck's trip pays.</summary>
public interface ITenderRewardComponent : IRewardComponent
{
    /// <summary>The cargo that the truck brings. It is fixed when the truck leaves, and saved with the contract.</summary>
    int TenderRewardCount { get; }

    void SetTenderRewardCount(int count);
}

public interface IDataComponent
{
    /// <summary>What the contract is about: the destination of a flight, the building that is being built.</summary>
    Entity Data { get; }
}

public sealed class DataComponent(Entity data) : ContractComponent, IDataComponent
{
    public Entity Data => data;
}

/// <summary>The price of ending a flight or a trip at once.</summary>
public interface IAccelerateContractComponent
{
    /// <summary>For the whole duration.</summary>
    int GetBaseCost();

    /// <summary>For the time that is left, rounded up.</summary>
    int GetCurrentCost();

    /// <summary>The currency; null when the contract cannot be accelerated.</summary>
    Entity? AccelerationItem();

    /// <summary>Takes the current cost and then calls back. It is the callback that completes the contract.</summary>
    void Accelerate(Action? callback);

    /// <summary>True when the player can pay the current cost.</summary>
    bool CanAccelerate();

    /// <summary>False when the flight or tender has no <see cref="ContractAcceleration"/> record.</summary>
    bool ExistBeh();
}
