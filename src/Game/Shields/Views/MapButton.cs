using System.Numerics;

namespace Ostrevia.Game;

/// <summary>A button over the city. It points down at its object. A drag that begins on it moves the map, and presses nothing.</summary>
public abstract class MapButton : Button, IClicked
{
    const float LongestTap = 0.4f;

    protected MapButton()
    {
        At = Corner.BottomLeft;
        Pivot = Corner.Bottom;

        // The button does not shrink when it is pressed. It would shrink towards its middle, which would lift the tip off the object.
        PressedScale = 1;
    }

    void IClicked.Clicked(Pointer pointer)
    {
        if (Vector2.Distance(pointer.PressedAt, pointer.Position) <= Pointer.DragDistance && pointer.HeldFor <= LongestTap) Press();
    }
}
