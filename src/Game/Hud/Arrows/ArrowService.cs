using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The one hint arrow. Unless a method says otherwise it blocks the screen: a tap on the target calls back, and every other tap is a
/// miss. It stays until <see cref="Hide"/>, which callers also call before they point at something else. Screen positions, offsets and
/// sizes are in layout points.
/// </summary>
public interface IArrowService
{
    bool IsArrowActive { get; }

    /// <summary>From the arrow to the area that takes the expected tap, until the arrow is hidden.</summary>
    void SetTargetButtonOffset(Vector2 offset);

    /// <summary>Of the area that takes the expected tap, until the arrow is hidden.</summary>
    void SetTargetButtonSize(Vector2 size);

    /// <summary>Only points, and calls back on a press anywhere.</summary>
    void ShowScreenWithoutBlockScreen(ArrowType arrowType, Vector2 screenPosition, Action? callback);

    void ShowScreen(ArrowType arrowType, Vector2 screenPosition, Action? callback);

    /// <summary>Follows a view, or a node of the world.</summary>
    void ShowTarget(ArrowType arrowType, Node target, Vector2 offset, Action? callback);

    /// <summary>Follows a position in the world.</summary>
    void ShowByProvider(ArrowType arrowType, Func<Vector3> positionProvider, Vector2 offset, Action? callback);

    /// <summary>Points at where a position in the world is now on the screen.</summary>
    void ShowObject(ArrowType arrowType, Vector3 position, Action? callback);

    /// <summary>Points at the plate that floats above a position in the world.</summary>
    void ShowShield(ArrowType arrowType, Vector3 position, Action? callback);

    void ShowButton(ArrowType arrowType, View button, Action? callback);

    /// <summary>Adds to what a missed tap does, until the arrow is hidden.</summary>
    void HandleMissClick(Action onMissClick);

    /// <summary>Also forgets all callbacks.</summary>
    void Hide();
}

/// <summary>Shows no arrow and never calls back.</summary>
public sealed class StandInArrow : IArrowService
{
    public bool IsArrowActive => false;

    public void SetTargetButtonOffset(Vector2 offset) { }
    public void SetTargetButtonSize(Vector2 size) { }
    public void ShowScreenWithoutBlockScreen(ArrowType arrowType, Vector2 screenPosition, Action? callback) { }
    public void ShowScreen(ArrowType arrowType, Vector2 screenPosition, Action? callback) { }
    public void ShowTarget(ArrowType arrowType, Node target, Vector2 offset, Action? callback) { }
    public void ShowByProvider(ArrowType arrowType, Func<Vector3> positionProvider, Vector2 offset, Action? callback) { }
    public void ShowObject(ArrowType arrowType, Vector3 position, Action? callback) { }
    public void ShowShield(ArrowType arrowType, Vector3 position, Action? callback) { }
    public void ShowButton(ArrowType arrowType, View button, Action? callback) { }
    public void HandleMissClick(Action onMissClick) { }
    public void Hide() { }
}

public static class ArrowServiceRegister
{
    public static void AddArrowService(this ServicesSystem services) => services.Add<IArrowService, StandInArrow>();
}
