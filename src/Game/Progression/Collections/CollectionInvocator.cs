namespace Ostrevia.Game;

/// <summary>Tells the badges of the collections what the player has seen.</summary>
public interface ICollectionInvocator
{
    /// <summary>The player has asked about this item.</summary>
    event Action<Entity> OnEntityInformed;

    event Action OnWindowClosed;

    void RaiseOnEntityInformed(Entity entity);
    void RaiseOnWindowClosed();
}

public sealed class CollectionInvocator : ICollectionInvocator
{
    public event Action<Entity>? OnEntityInformed;
    public event Action? OnWindowClosed;

    public void RaiseOnEntityInformed(Entity entity) => OnEntityInformed.CallEach(entity);
    public void RaiseOnWindowClosed() => OnWindowClosed.CallEach();
}

public static class CollectionInvocatorRegister
{
    public static void AddCollectionIndicatorSource(this ServicesSystem services) => services.Add<ICollectionInvocator, CollectionInvocator>();
}
