namespace Ostrevia.Game;

/// <summary>A part of a contract, such as its reward. Callers find a part by its class, or by one of the interfaces in this file.</summary>
public abstract class ContractComponent;

/// <summary>Says what a contract pays.</summary>
public interface IRewardComponent
{
    /// <summary>
    /// Lists everything that the contract can pay, with the amounts that it pays now. What several lines pay for certain is one sum.
    /// </summary>
    List<DropItem> GetAllDrop();

    /// <summary>Rolls a reward, and usually reduces it to what the city has room for.</summary>
    List<DropItem> GetDrop();

    /// <summary>Rolls a reward, even if the city has no room for it. The reward of a truck's trip is reduced all the same.</summary>
    List<DropItem> GetDropWithoutLimitConstrain();

    /// <summary>Finds the part of the reward that would be lost now, because the city has no room for it.</summary>
    List<DropItem> FindLost();
}

/// <summary>Says what a truck's trip pays.</summary>
public interface ITenderRewardComponent : IRewardComponent
{
    /// <summary>How much cargo the truck brings. This is fixed when the truck leaves, and saved with the contract.</summary>
    int TenderRewardCount { get; }

    void SetTenderRewardCount(int count);
}

public interface IDataComponent
{
    /// <summary>What the contract is about, such as the destination of a flight, or the building that is being built.</summary>
    Entity Data { get; }
}

public sealed class DataComponent(Entity data) : ContractComponent, IDataComponent
{
    public Entity Data => data;
}

/// <summary>Lets the player pay to end a flight or a trip at once.</summary>
public interface IAccelerateContractComponent
{
    /// <summary>Returns the price for the whole time.</summary>
    int GetBaseCost();

    /// <summary>Returns the price for the time that is left, rounded up.</summary>
    int GetCurrentCost();

    /// <summary>Returns the currency of the price. Null when the contract cannot be ended early.</summary>
    Entity? AccelerationItem();

    /// <summary>Takes the present price. If the player could pay it, the callback is called, which has to complete the contract.</summary>
    void Accelerate(Action? callback);

    /// <summary>Whether the player can pay the present price.</summary>
    bool CanAccelerate();

    /// <summary>Whether the flight or trip has a <see cref="ContractAcceleration"/> record.</summary>
    bool ExistBeh();
}
