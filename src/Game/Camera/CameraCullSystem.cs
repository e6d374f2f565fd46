namespace Ostrevia.Game;

/// <summary>Something that shows only what stands on the visible ground.</summary>
public interface ICameraCullable
{
    /// <summary>
    /// Raised by this object when it needs to know at once which ground is visible. The answer is a call of <see cref="Redraw"/>.
    /// </summary>
    event Action CullRequest;

    /// <param name="visibleArea">the visible ground, seen from above: x and z</param>
    void Redraw(Rect visibleArea);
}

/// <summary>Tells each <see cref="ICameraCullable"/> which ground is visible, whenever that changes.</summary>
public interface ICameraCullSystem : IActivatable;

/// <summary>This system becomes active while the game loads. By then, all objects that it informs exist.</summary>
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
