namespace Ostrevia.Game;

/// <summary>Shows a white bubble with one sentence. The bubble follows the building or vehicle to which it belongs.</summary>
public sealed class SpeechIntentView : MapButton
{
    const float PaperWidth = 300, PointerLength = 20, PopSeconds = 0.2f;

    static readonly TextStyle Sentence = new(24, TextWeight.Black) { Align = TextAlign.Centre };

    readonly ShieldViewSystem _layer;
    readonly UIBulletAnimation _popping;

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
        if (Speaker.Transform.Exists) Position = _layer.ScreenPositionOf(Speaker.GetShieldPosition());
    }
}
