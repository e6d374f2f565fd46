using System.Numerics;

namespace Ostrevia.Game;

/// <summary>A button over the city, with its pivot at the tip that points down. A drag that begins on it moves the map and presses nothing.</summary>
public abstract class MapButton : Button, IClicked
{
    const float LongestTap = 0.4f;

    protected MapButton()
    {
        At = Corner.BottomLeft;
        Pivot = Corner.Bottom;

        // A button shrinks about its middle, which would lift the tip off its object.
        PressedScale = 1;
    }

    void IClicked.Clicked(Pointer pointer)
    {
        if (Vector2.Distance(pointer.PressedAt, pointer.Position) <= Pointer.DragDistance && pointer.HeldFor <= LongestTap) Press();
    }
}
