namespace Ostrevia.Game;

// The phases in the life of an offer or a live event, their owner. It asks its components in the order in which they were added.

/// <summary>A veto: the owner starts when all agree.</summary>
public interface ICanStartComponent
{
    bool CanStart();
}

public interface IStartComponent
{
    /// <summary>Once in a run.</summary>
    void Start();
}

public interface IReStartComponent
{
    /// <summary>A running owner has been built again from the save.</summary>
    void ReStart();
}

/// <summary>A reason to finish: one is enough.</summary>
public interface ICanFinishComponent
{
    bool CanFinish();
}

public interface IFinishComponent
{
    /// <summary>The lowest finishes first.</summary>
    int FinishPriorityIndex => 0;

    /// <summary>Once in a run. For an offer it comes without a start or restart, too: that may have ended unstarted, or while the game was closed.</summary>
    void Finish();
}

public interface ICanBuyComponent
{
    bool CanBuy(Entity product);
}

public interface IOfferBuyComponent
{
    /// <summary>Grants the goods. The price has been paid.</summary>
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
    /// <summary>Also before the owner has started.</summary>
    void PerSecondUpdate();
}

public interface ITimeLeftComponent
{
    /// <summary>The most seconds that the owner has left.</summary>
    int GetTimeLeft();
}

public interface IOfferWithInnapComponent
{
    bool HasInnap(string productId);
    Entity? GetInnap(string productId);
}

public interface IOfferWithDropComponent
{
    /// <summary>What stands for the whole reward.</summary>
    Entity? GetFirstDropItem();
}
