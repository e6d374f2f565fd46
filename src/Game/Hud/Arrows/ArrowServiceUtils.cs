using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Finds places at which the hint arrow can point. Places on the screen are counted in points of the interface.</summary>
public interface IArrowServiceUtils
{
    /// <summary>Converts shares of the screen's width and height into points.</summary>
    Vector2 ConvertViewportToScreen(Vector2 viewportPoint);

    /// <summary>Returns the point of the screen at which a place of the world is seen. Null when the place lies behind the camera.</summary>
    Vector2? ConvertWorldPosToScreenPos(Vector3 position);

    /// <summary>Returns a quarter of the button's size, towards the side from which the arrow comes.</summary>
    Vector2 GetButtonOffset(ArrowType arrowType, View button);

    /// <summary>
    /// Returns the object that has the plate: the stand, for a vehicle that occupies or has reserved one, and otherwise the object itself.
    /// </summary>
    KeyObject GetShieldBearer(KeyObject keyObject);
}

public sealed class ArrowServiceUtils(RootCanvas root, IRaycastSystem raycasts, IParkingSystem parkings) : IArrowServiceUtils
{
    public Vector2 ConvertViewportToScreen(Vector2 viewportPoint) => viewportPoint * root.Size;

    public Vector2? ConvertWorldPosToScreenPos(Vector3 position) => raycasts.TryGetScreenPosition(position, out var point) ? point : null;

    public Vector2 GetButtonOffset(ArrowType arrowType, View button) => arrowType switch
    {
        ArrowType.Up => new(0, -button.Height / 4),
        ArrowType.Right => new(-button.Width / 4, 0),
        ArrowType.Down => new(0, button.Height / 4),
        ArrowType.Left => new(button.Width / 4, 0),
        _ => Vector2.Zero,
    };

    public KeyObject GetShieldBearer(KeyObject keyObject) => parkings.FindParkingWithTransport(keyObject)?.KeyObject ?? keyObject;
}

/// <summary>A place at which the arrow points.</summary>
/// <param name="Target">the area of the button or text to which the arrow points; the arrow stays beside this area</param>
public readonly record struct ArrowPlace(Vector2 Point, Rect? Target = null)
{
    public static implicit operator ArrowPlace(Vector2 point) => new(point);

    /// <summary>Returns the point at which the tip of an arrow of this type rests.</summary>
    public Vector2 TipFor(ArrowType type)
    {
        if (Target is not { } view) return Point;
        return type switch
        {
            ArrowType.Up => Point with { Y = view.Min.Y },
            ArrowType.Down => Point with { Y = view.Max.Y },
            ArrowType.Right => Point with { X = view.Min.X },
            ArrowType.Left or ArrowType.LeftFlip => Point with { X = view.Max.X },
            _ => Point,
        };
    }
}

public static class ArrowPlaces
{
    /// <summary>How far the tip reaches over the edge of its target, in points.</summary>
    const float Touch = 6;

    /// <summary>
    /// Finds the middle of a view, or the position of a node of the world, and adds the offset. Null while the view is invisible or the node
    /// lies behind the camera, so that the arrow disappears with its target.
    /// </summary>
    public static ArrowPlace? FindPlace(this IArrowServiceUtils utils, Node target, Vector2 offset) => target switch
    {
        View { IsSeen: true } view => new ArrowPlace(view.ScreenBounds.Centre + offset, view.ScreenBounds.Grow(-Touch)),
        View => null,
        Node3D thing => utils.ConvertWorldPosToScreenPos(thing.Position) + offset,
        _ => null,
    };

    /// <summary>Finds the place for an arrow beside a button.</summary>
    public static ArrowPlace? FindButton(this IArrowServiceUtils utils, ArrowType arrowType, View button) =>
        utils.FindPlace(button, utils.GetButtonOffset(arrowType, button));

    /// <summary>Finds the place for an arrow that points at the quests from the right.</summary>
    public static ArrowPlace? FindQuests(this IArrowServiceUtils utils, IHUDController hud) =>
        utils.FindButton(ArrowType.Left, hud.GetTutorialController().View.QuestsWidget.FirstQuest);
}
