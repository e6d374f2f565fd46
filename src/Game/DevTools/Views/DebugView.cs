using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The base of views that draw lines and texts over the world, anew in each frame. They cover the whole screen and let taps through.
/// </summary>
public abstract class DebugView : View
{
    public static readonly Colour Black = new("000000"), Grey = new("808080"), Red = new("ff0000"), Green = new("3dff6e");

    /// <summary>The colour behind texts in a box.</summary>
    public static readonly Colour Ground = new("10161d", 0.85f);

    public static readonly TextStyle Text = new(22, TextWeight.Bold) { Colour = Colour.White, ReadsTags = false };

    /// <summary>A style that can be read over the city.</summary>
    public static readonly TextStyle Outlined = Text with { Wraps = false, Outline = Black, OutlineWidth = 5 };

    const float LineWidth = 3;

    readonly TextStyle _text;
    readonly List<(Vector2 From, Vector2 To, Colour Colour)> _lines = [];
    readonly List<Label> _labels = [];
    int _labelsInUse;

    /// <param name="raycast">tells where a place in the city is seen</param>
    /// <param name="outline">the colour around the letters; black if it is null</param>
    protected DebugView(IRaycastSystem raycast, Colour? outline = null)
    {
        Raycast = raycast;
        _text = Outlined with { Size = 18, Align = TextAlign.Centre, Outline = outline ?? Black };
        Inset = 0;
    }

    protected IRaycastSystem Raycast { get; }

    protected abstract void Sketch();

    protected void DrawLine(Vector3 from, Vector3 to, Colour colour)
    {
        if (Raycast.TryGetScreenPosition(from, out var start) && Raycast.TryGetScreenPosition(to, out var end)) _lines.Add((start, end, colour));
    }

    /// <param name="ground">the ground around which the lines run: x and z</param>
    protected void DrawDebugLines(Rect ground, Colour colour)
    {
        ReadOnlySpan<Vector3> corners =
            [new(ground.Left, 0, ground.Bottom), new(ground.Left, 0, ground.Top), new(ground.Right, 0, ground.Top), new(ground.Right, 0, ground.Bottom)];
        for (int i = 0; i < corners.Length; i++) DrawLine(corners[i], corners[(i + 1) % corners.Length], colour);
    }

    protected void DrawText(Vector3 place, string text, Colour colour)
    {
        if (!Raycast.TryGetScreenPosition(place, out var point) || !ScreenBounds.Contains(point)) return;
        if (_labelsInUse == _labels.Count) _labels.Add(Add(new Label("", _text)));
        var label = _labels[_labelsInUse++];
        label.Text = text;
        label.Tint = colour;
        label.Position = FromScreen(point);
    }

    protected override void SwitchedOn()
    {
        base.SwitchedOn();
        Stage!.AfterCamera.Add(Refresh);
    }

    protected override void SwitchedOff()
    {
        Stage!.AfterCamera.Remove(Refresh);
        base.SwitchedOff();
    }

    protected override void Paint(Painter painter)
    {
        var pose = painter.Pose;
        foreach (var (from, to, colour) in _lines)
        {
            var way = to - from;
            painter.Pose = Matrix3x2.CreateRotation(MathF.Atan2(way.Y, way.X)) * Matrix3x2.CreateTranslation(from);
            painter.Draw(new Rect(0, -LineWidth / 2, way.Length(), LineWidth), colour);
        }

        painter.Pose = pose;
    }

    void Refresh(FrameTime time)
    {
        _lines.Clear();
        _labelsInUse = 0;
        Sketch();
        for (int i = 0; i < _labels.Count; i++) _labels[i].Active = i < _labelsInUse;
    }
}
