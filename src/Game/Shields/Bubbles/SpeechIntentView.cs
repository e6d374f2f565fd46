namespace Ostrevia.Game;

/// <summary>Shows a white bubble with one sentence. The bubble follows the building or vehicle to which it belongs.</summary>
public sealed class SpeechIntentView : MapButton
{
    const float PaperWidth = 300, PointerLength = 20, PopSeconds = 0.2f;

    /// <summary>The height of the counters and notifications at the top of the screen, in points.</summary>
    const float RoomForNotifications = 232;

    static readonly TextStyle Sentence = new(24, TextWeight.Black) { Align = TextAlign.Centre };

    readonly ShieldViewSystem _layer;
    readonly UIBulletAnimation _popping;

    /// <summary>
    /// How far the bubble stands below the top of its speaker, so that no notification covers it. The distance stays the same while the camera
    /// moves.
    /// </summary>
    float? _lowered;

    public SpeechIntentView(string text, MapObject speaker, ShieldViewSystem layer)
    {
        Speaker = speaker;
        _layer = layer;
        _popping = new(this, PopSeconds);
        Scale = default;
        Padding = new(0, 0, 0, PointerLength);
        var paper = Bubbles.Speech(Side.Bottom, PaperWidth / 2);
        Add(new Box(new Label(text, Sentence)) { Surface = paper, Solid = false, Width = PaperWidth, Padding = new(22, 16) });
    }

    public MapObject Speaker { get; }

    public void Remove()
    {
        TakesTaps = false;
        this.StopMotions();
        _popping.Hide(Destroy);
    }

    protected override void SwitchedOn()
    {
        base.SwitchedOn();
        Stage!.AfterCamera.Add(Follow);
        _popping.Show();
        this.TakeTapsWhenNoticed();
    }

    protected override void SwitchedOff()
    {
        Stage!.AfterCamera.Remove(Follow);
        base.SwitchedOff();
    }

    void Follow(FrameTime time)
    {
        if (!Speaker.Transform.Exists) return;
        var top = _layer.ScreenPositionOf(Speaker.GetShieldPosition());
        if (Height > 0) _lowered ??= Math.Max(0, top.Y + Height + RoomForNotifications - Root!.Size.Y);
        Position = top with { Y = top.Y - (_lowered ?? 0) };
    }
}
