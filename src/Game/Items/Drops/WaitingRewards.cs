namespace Ostrevia.Game;

/// <summary>
/// Notes who waits in the city with a reward for the player's tap: guests, and the trucks that have left a gift. The game does not save guests
/// and trucks, so the next start pays their rewards at once.
/// </summary>
public sealed class WaitingRewards(IDb db, IDropProviderService dropProviders, IDropSystem drops, InventoryStorageV1 storage) : IShouldInitializeOnGameLoad
{
    public int GetPriority() => LoadOrder.Events;

    public Task<LoadingState> Load()
    {
        var rewards = storage.WaitingForTap.Select(db.GetEntitiesById).SelectMany(dropProviders.GetRolledDropItems).ToList();
        storage.WaitingForTap.Clear();
        drops.Receive(rewards.ConvertToListItem(), new OnlineGenerationContext());
        return Task.FromResult(LoadingState.Loaded);
    }

    public void Add(Entity giver)
    {
        storage.WaitingForTap.Add(giver.Id);
        storage.SetDirty();
    }

    /// <summary>Removes a guest or truck that the player has tapped. The player is paid in the same frame.</summary>
    public void Remove(Entity giver)
    {
        storage.WaitingForTap.Remove(giver.Id);
        storage.SetDirty();
    }
}
