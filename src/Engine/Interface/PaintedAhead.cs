namespace Ostrevia.Engine;

/// <summary>
/// Shows nothing, but has pictures painted in its size, one a frame: a picture as large as the screen would hold up
/// the first frame of its window.
/// </summary>
public sealed class PaintedAhead(params Picture[] pictures) : View
{
    int _turn;

    protected override void Paint(Painter painter)
    {
        // What is wholly cut off would not be painted.
        var clip = painter.Clip;
        painter.Clip = new(ScreenBounds.Min, new(1));
        painter.Draw(pictures[_turn], Bounds, Colour.White.Fade(0.001f));
        painter.Clip = clip;

        // Round and round, since the screen may change its size meanwhile.
        _turn = (_turn + 1) % pictures.Length;
    }
}
