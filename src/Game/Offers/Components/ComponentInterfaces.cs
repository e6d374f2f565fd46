namespace Ostrevia.Game;

// The interfaces in this file are the phases in the life of an offer or a live event, which is the owner of the components. The owner calls its
// components in the order in which they were added. Only the finish has an order of its own.

/// <summary>A component that can forbid the start. The owner starts only when all such components agree.</summary>
public interface ICanStartComponent
{
    bool CanStart();
}

public interface IStartComponent
{
    /// <summary>Called once in a run.</summary>
    void Start();
}

public interface IReStartComponent
{
    /// <summary>Called when an owner that was already running was restored from the save.</summary>
    void ReStart();
}

/// <summary>A component that can end the run. The run ends as soon as one such component says so.</summary>
public interface ICanFinishComponent
{
    bool CanFinish();
}

/// <summary>A component of a live event that has something left to count when the event is over. The event finishes after that.</summary>
public interface ILastCountComponent
{
    /// <summary>Called once in a run.</summary>
    Task CountLast();
}

public interface IFinishComponent
{
    /// <summary>
    /// The place in the order in which components finish. The lowest number comes first. Components with the same number finish in the order in
    /// which they were added.
    /// </summary>
    int FinishPriorityIndex => 0;

    /// <summary>
    /// Called once in a run. For an offer, this may be the only call: the offer may have ended before its start, or while the game was closed.
    /// </summary>
    void Finish();
}

public interface ICanBuyComponent
{
    bool CanBuy(Entity product);
}

public interface IOfferBuyComponent
{
    /// <summary>Hands out the goods. The price was already paid.</summary>
    void Buy(Entity product);
}

public interface ICanClaimComponent
{
    bool CanClaim();
}

public interface IClaimComponent
{
    void Claim();
}

public interface IPerSecondUpdateComponent
{
    /// <summary>Called each second, even before the owner has started.</summary>
    void PerSecondUpdate();
}

public interface ITimeLeftComponent
{
    /// <summary>Returns the longest time that the owner can still run, in seconds.</summary>
    int GetTimeLeft();
}

public interface IOfferWithInnapComponent
{
    bool HasInnap(string productId);
    Entity? GetInnap(string productId);
}

public interface IOfferWithDropComponent
{
    /// <summary>Returns the item that stands for the whole reward.</summary>
    Entity? GetFirstDropItem();
}
