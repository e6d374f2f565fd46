using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Finds the places that the hint arrow points at. Screen positions are in layout points.</summary>
public interface IArrowServiceUtils
{
    /// <summary>From shares of the screen's width and height.</summary>
    Vector2 ConvertViewportToScreen(Vector2 viewportPoint);

    /// <summary>Null behind the camera.</summary>
    Vector2? ConvertWorldPosToScreenPos(Vector3 position);

    /// <summary>A quarter of the button's size, towards the side that the arrow comes from.</summary>
    Vector2 GetButtonOffset(ArrowType arrowType, View button);

    /// <summary>Just above the plate of a building; for a parked vehicle, above that of its stand.</summary>
    Vector3 GetShieldPosition(KeyObject keyObject);
}

public sealed class ArrowServiceUtils(RootCanvas root, IRaycastSystem raycasts, IParkingSystem parkings) : IArrowServiceUtils
{
    static readonly Vector3 ShieldOffset = new(0, 3, 0);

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

    public Vector3 GetShieldPosition(KeyObject keyObject)
    {
        var bearer = parkings.FindParkingWithTransport(keyObject)?.KeyObject ?? keyObject;
        return (bearer.MapObject?.GetShieldPosition() ?? Vector3.Zero) + ShieldOffset;
    }
}

public static class ArrowPlaces
{
    /// <summary>Of the middle of a view, or of a node of the world. Null while the view is not to be seen: an arrow goes with what it points at.</summary>
    public static Vector2? GetScreenPosition(this IArrowServiceUtils utils, Node target) => target switch
    {
        View view => view.IsSeen ? view.ScreenBounds.Centre : null,
        Node3D thing => utils.ConvertWorldPosToScreenPos(thing.Position),
        _ => null,
    };

    /// <summary>Where the tip of an arrow beside a button belongs.</summary>
    public static Vector2? FindButton(this IArrowServiceUtils utils, ArrowType arrowType, View button) =>
        utils.GetScreenPosition(button) + utils.GetButtonOffset(arrowType, button);

    /// <summary>For an arrow from the right.</summary>
    public static Vector2? FindQuests(this IArrowServiceUtils utils, IHUDController hud) =>
        utils.FindButton(ArrowType.Left, hud.GetTutorialController().View.QuestsWidget.FirstQuest);
}
