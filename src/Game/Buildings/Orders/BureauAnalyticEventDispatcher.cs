/*
 * Passes the id of an order or the entity of a building straight on to the subscribers of the
 * matching event, and keeps no other state. BureauSystem.CompleteOrder sends the id first and then
 * the building, both before it replaces the order, so listeners still find the completed order in
 * its slot.
 */
namespace Ostrevia.Game;

/// <summary>Tells the analytics and the ratings about completed orders.</summary>
public interface IBureauAnalyticEventDispatcher
{
    event Action<int> ReadyEvent;
    event Action<int> CompleteEvent;
    event Action<Entity> CompleteEventEntity;

    void DispatchCompleteEvent(int orderId);
    void DispatchCompleteEventEntity(Entity building);

    // Nothing in the game uses the method below.
    void DispatchReadyEvent(int orderId);
}

public sealed class BureauAnalyticEventDispatcher : IBureauAnalyticEventDispatcher
{
    public event Action<int>? ReadyEvent;
    public event Action<int>? CompleteEvent;
    public event Action<Entity>? CompleteEventEntity;

    public void DispatchReadyEvent(int orderId) => ReadyEvent.CallEach(orderId);
    public void DispatchCompleteEvent(int orderId) => CompleteEvent.CallEach(orderId);
    public void DispatchCompleteEventEntity(Entity building) => CompleteEventEntity.CallEach(building);
}
