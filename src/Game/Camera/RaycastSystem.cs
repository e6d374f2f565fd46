using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Finds what lies in the city under a point of the screen, and where a place of the city is on the screen.</summary>
public interface IRaycastSystem
{
    /// <summary>Finds the ground under a point of the screen. Returns false where the player sees the sky.</summary>
    bool TryGetPlanePosition(Vector2 screenPosition, out Vector3 worldPosition);

    /// <summary>Finds the point of the screen at which a place is seen. Returns false when the place lies behind the camera.</summary>
    bool TryGetScreenPosition(Vector3 worldPosition, out Vector2 screenPosition);

    /// <summary>
    /// Finds where a place is seen, as a share of the screen: (0, 0) is its lower left corner, (1, 1) the upper right. Returns false when the
    /// place lies behind the camera.
    /// </summary>
    bool TryGetViewportPosition(Vector3 worldPosition, out Vector2 viewportPosition);

    RaycastResult RaycastAt(Vector2 screenPosition);

    /// <summary>
    /// The functions that tell which things a ray has hit. During a visit they are replaced by functions that find the things of the visited
    /// city.
    /// </summary>
    RaycastSolvers Solvers { get; set; }
}

/// <summary>Holds a function for each kind of thing, which finds the thing that a ray has hit.</summary>
public sealed class RaycastSolvers
{
    readonly Dictionary<Type, Delegate> _solvers = [];

    /// <param name="solver">a function that returns the thing that was hit, or null when that thing is of another kind</param>
    public RaycastSolvers Add<T>(Func<RayHit, T?> solver) where T : class
    {
        _solvers.Add(typeof(T), solver);
        return this;
    }

    internal T? Solve<T>(RayHit hit) where T : class => (_solvers.GetValueOrDefault(typeof(T)) as Func<RayHit, T?>)?.Invoke(hit);
}

/// <summary>Everything that lies under a point of the screen.</summary>
/// <param name="Hits">everything that the ray has hit, the nearest first</param>
public sealed record RaycastResult(List<RayHit> Hits, RaycastSolvers Solvers)
{
    /// <summary>Finds the nearest thing of a kind.</summary>
    public bool TryGet<T>([NotNullWhen(true)] out T? found, Predicate<T>? matches = null) where T : class
    {
        found = Hits.Select(Solvers.Solve<T>).FirstOrDefault(thing => thing is not null && matches?.Invoke(thing) is not false);
        return found is not null;
    }
}

public sealed class RaycastSystem(World world) : IRaycastSystem
{
    public RaycastSolvers Solvers { get; set; } = new();

    public bool TryGetPlanePosition(Vector2 screenPosition, out Vector3 worldPosition) =>
        world.Camera.RayAtScreen(screenPosition).TryReachHeight(0, out worldPosition);

    public bool TryGetScreenPosition(Vector3 worldPosition, out Vector2 screenPosition) => world.Camera.TryGetScreen(worldPosition, out screenPosition);

    public bool TryGetViewportPosition(Vector3 worldPosition, out Vector2 viewportPosition) =>
        world.Camera.TryGetViewport(worldPosition, out viewportPosition);

    public RaycastResult RaycastAt(Vector2 screenPosition)
    {
        var hits = new List<RayHit>();
        world.Raycast(world.Camera.RayAtScreen(screenPosition), hits);
        return new(hits, Solvers);
    }
}
