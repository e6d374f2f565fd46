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

public sealed class CameraCullSystem(ICameraMover cameraMover, ICameraCullable[] systems) : ICameraCullSystem
{
    public bool IsActive { get; private set; }

    public void Activate()
    {
        if (IsActive) return;
        IsActive = true;
        cameraMover.Moved += OnMoved;
        foreach (var system in systems) system.CullRequest += OnMoved;
    }

    public void Deactivate()
    {
        IsActive = false;
        cameraMover.Moved -= OnMoved;
        foreach (var system in systems) system.CullRequest -= OnMoved;
    }

    void OnMoved()
    {
        var visible = cameraMover.GetVisibleAABBAtPlane();
        foreach (var system in systems) system.Redraw(visible);
    }
}

public static class CameraCullInstaller
{
    /// <summary>After all that is culled.</summary>
    public static void AddCameraCullSystem(this ServicesSystem services)
    {
        var system = new CameraCullSystem(services.Get<ICameraMover>(), [.. services.GetContainer<ICameraCullable>().FlushItems()]);
        services.Add<ICameraCullSystem>(system);
        system.Activate();
    }
}
