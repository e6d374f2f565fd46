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
    readonly Box _paper;

    /// <summary>
    /// Whether the bubble stands in front of its speaker, since a notification would cover it above. Null until the size of the bubble is
    /// known. The bubble stays on its side while the camera moves.
    /// </summary>
    bool? _isInFront;

    public SpeechIntentView(string text, MapObject speaker, ShieldViewSystem layer)
    {
        Speaker = speaker;
        _layer = layer;
        _popping = new(this, PopSeconds);
        Scale = default;
        Padding = new(0, 0, 0, PointerLength);
        var paper = Bubbles.Speech(Side.Bottom, PaperWidth / 2);
        _paper = Add(new Box(new Label(text, Sentence)) { Surface = paper, Solid = false, Width = PaperWidth, Padding = new(22, 16) });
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
        if (_isInFront is null && Height > 0)
        {
            _isInFront = top.Y + Height + RoomForNotifications > Root!.Size.Y;
            if (_isInFront is true) StandInFront();
        }

        Position = _isInFront is true ? _layer.ScreenPositionOf(Speaker.GetPlaceBelowShield()) : top;
    }

    void StandInFront()
    {
        Pivot = Corner.Top;
        Padding = new(0, PointerLength, 0, 0);
        _paper.Surface = Bubbles.Speech(Side.Top, PaperWidth / 2);
    }
}
