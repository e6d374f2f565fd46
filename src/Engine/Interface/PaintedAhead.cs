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
        var clip = painter.Clip;
        painter.Clip = default;
        painter.Draw(pictures[_turn], Bounds);
        painter.Clip = clip;

        // Round and round, since the screen may change its size meanwhile.
        _turn = (_turn + 1) % pictures.Length;
    }
}
