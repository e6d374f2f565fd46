namespace Ostrevia.Engine;

/// <summary>
/// Paints pictures before they are needed, one in each frame. This view is invisible, and must be as large as the pictures will be. Without it,
/// a picture as large as the screen would delay the first frame of its window.
/// </summary>
public sealed class PaintedAhead(params Picture[] pictures) : View
{
    int _turn;

    protected override void Paint(Painter painter)
    {
        // The clip cuts off the whole picture except for one point, which is too pale to be seen. If nothing were left, the painter would not
        // paint the picture at all.
        var clip = painter.Clip;
        painter.Clip = new(ScreenBounds.Min, new(1));
        painter.Draw(pictures[_turn], Bounds, Colour.White.Fade(0.001f));
        painter.Clip = clip;

        // After the last picture the first one follows again, since the screen may have changed its size meanwhile.
        _turn = (_turn + 1) % pictures.Length;
    }
}
