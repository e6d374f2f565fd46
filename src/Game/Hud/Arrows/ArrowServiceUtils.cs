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
