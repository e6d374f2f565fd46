namespace Ostrevia.Engine;

/// <summary>
/// An invisible view that has pictures painted in its own size, one in each frame. Without it, a picture as large as the screen would hold up
/// the first frame of its window.
/// </summary>
public sealed class PaintedAhead(params Picture[] pictures) : View
{
    int _turn;

    protected override void Paint(Painter painter)
    {
        // The painter passes over whatever is wholly cut off, so the clip is lifted.
        var clip = painter.Clip;
        painter.Clip = new(ScreenBounds.Min, new(1));
        painter.Draw(pictures[_turn], Bounds, Colour.White.Fade(0.001f));
        painter.Clip = clip;

        // The turn begins again after the last picture, since the screen may have changed its size meanwhile.
        _turn = (_turn + 1) % pictures.Length;
    }
}
