namespace Ostrevia.Game;

// The services in this file hear from windows what the player has seen, and from offers what has changed. They remember nothing, and only pass
// the news on to the services that raise the badges.

/// <summary>Passes on what the player has seen in a window in which each card has its own badge.</summary>
public interface IWindowInvocator
{
    /// <summary>Raised when the player has asked for the information on a card.</summary>
    event Action<Entity> OnEntityInformed;

    event Action OnWindowClosed;

    void RaiseOnEntityInformed(Entity entity);
    void RaiseOnWindowClosed();
}

public interface IWarehouseInvocator : IWindowInvocator;
public interface ICollectionInvocator : IWindowInvocator;

/// <summary>
/// Passes on what the player has seen in the bank, and which offers have come and gone there. The events name the entity of the offer.
/// </summary>
public interface IBankInvocator : IWindowInvocator
{
    event Action<Entity> OnOfferAddedNew;
    event Action<Entity> OnOfferRemoved;

    void RaiseOnOfferAddedNew(Entity offer);
    void RaiseOnOfferRemoved(Entity offer);
}

/// <summary>Passes on what happens to offers that pay a chain of rewards. The events name the entity of the offer.</summary>
public interface IOfferInvocator
{
    event Action<Entity> OfferRewardChainAdded;
    event Action<Entity> OfferRewardChainRemoved;
    event Action<Entity> OfferRewardCanClaimed;
    event Action<Entity> OfferRewardClaimed;

    void RaiseOfferRewardChainAdded(Entity offer);
    void RaiseOfferRewardChainRemoved(Entity offer);
    void RaiseOfferRewardCanClaimed(Entity offer);
    void RaiseOfferRewardClaimed(Entity offer);
}

public interface IFriendsInvocator
{
    event Action<FriendWindowTab> FriendsWindowOpenedOnTab;

    void RaiseFriendsWindowOpenedOnTab(FriendWindowTab tab);
}

abstract class WindowInvocator : IWindowInvocator
{
    public event Action<Entity>? OnEntityInformed;
    public event Action? OnWindowClosed;

    public void RaiseOnEntityInformed(Entity entity) => OnEntityInformed.CallEach(entity);
    public void RaiseOnWindowClosed() => OnWindowClosed.CallEach();
}

sealed class WarehouseInvocator : WindowInvocator, IWarehouseInvocator;
sealed class CollectionInvocator : WindowInvocator, ICollectionInvocator;

sealed class BankInvocator : WindowInvocator, IBankInvocator
{
    public event Action<Entity>? OnOfferAddedNew;
    public event Action<Entity>? OnOfferRemoved;

    public void RaiseOnOfferAddedNew(Entity offer) => OnOfferAddedNew.CallEach(offer);
    public void RaiseOnOfferRemoved(Entity offer) => OnOfferRemoved.CallEach(offer);
}

sealed class OfferInvocator : IOfferInvocator
{
    public event Action<Entity>? OfferRewardChainAdded;
    public event Action<Entity>? OfferRewardChainRemoved;
    public event Action<Entity>? OfferRewardCanClaimed;
    public event Action<Entity>? OfferRewardClaimed;

    public void RaiseOfferRewardChainAdded(Entity offer) => OfferRewardChainAdded.CallEach(offer);
    public void RaiseOfferRewardChainRemoved(Entity offer) => OfferRewardChainRemoved.CallEach(offer);
    public void RaiseOfferRewardCanClaimed(Entity offer) => OfferRewardCanClaimed.CallEach(offer);
    public void RaiseOfferRewardClaimed(Entity offer) => OfferRewardClaimed.CallEach(offer);
}

sealed class FriendsInvocator : IFriendsInvocator
{
    public event Action<FriendWindowTab>? FriendsWindowOpenedOnTab;

    public void RaiseFriendsWindowOpenedOnTab(FriendWindowTab tab) => FriendsWindowOpenedOnTab.CallEach(tab);
}
