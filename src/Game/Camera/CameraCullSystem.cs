namespace Ostrevia.Game;

/// <summary>Shows only what stands on the ground that is seen.</summary>
public interface ICameraCullable
{
    /// <summary>Wants to hear of the ground in view at once.</summary>
    event Action CullRequest;

    /// <param name="visibleArea">seen from above: x and z</param>
    void Redraw(Rect visibleArea);
}

/// <summary>Tells all that is culled which ground is in view, whenever that changes.</summary>
public interface ICameraCullSystem : IActivatable;

/// <summary>It becomes active as the game begins to load: by then all that is culled is there.</summary>
public sealed class CameraCullSystem(ICameraMover cameraMover, IServiceContainer<ICameraCullable> systems) : ICameraCullSystem, IShouldInitializeOnGameLoad
{
    public bool IsActive { get; private set; }

    public Task<LoadingState> Load()
    {
        Activate();
        return Task.FromResult(LoadingState.Loaded);
    }

    public void Activate()
    {
        if (IsActive) return;
        IsActive = true;
        cameraMover.Moved += OnMoved;
        foreach (var system in systems.FlushItems()) system.CullRequest += OnMoved;
    }

    public void Deactivate()
    {
        IsActive = false;
        cameraMover.Moved -= OnMoved;
        foreach (var system in systems.FlushItems()) system.CullRequest -= OnMoved;
    }

    void OnMoved()
    {
        var visible = cameraMover.GetVisibleAABBAtPlane();
        foreach (var system in systems.FlushItems()) system.Redraw(visible);
    }
}

public static class CameraCullInstaller
{
    public static void AddCameraCullSystem(this ServicesSystem services) =>
        services.AddToLoadSequence(services.Add<ICameraCullSystem, CameraCullSystem>());
}
