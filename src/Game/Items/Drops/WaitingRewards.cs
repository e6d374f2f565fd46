namespace Ostrevia.Game;

/// <summary>
/// Notes the rewards that wait in the city for the player's tap: those of guest aircraft, and the gifts that delivery trucks have left. The
/// game saves neither the aircraft nor the gifts, so the next start pays these rewards at once.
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

    /// <summary>Removes a reward that the player is collecting. He is paid in the same frame.</summary>
    public void Remove(Entity giver)
    {
        storage.WaitingForTap.Remove(giver.Id);
        storage.SetDirty();
    }
}
