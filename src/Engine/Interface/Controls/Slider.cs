/*
 * Turns a pointer's position into a number from Least to Most, shown by a bar and a knob. Presses
 * and drags go through Follow to Value, which calls Show and then raises Changed if the number
 * differs. Show limits the number and sets Bar.Part, from which PlaceKnob derives the knob's
 * position, also after a resize.
 */
using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>Lets the player choose a value: he drags a knob along a bar.</summary>
public class Slider : View, IPressed, IDragged
{
    float _value;

    public Slider(Bar bar, Picture knob)
    {
        Size = new(320, 40);
        Bar = Add(bar);
        (Bar.AnchorMin, Bar.AnchorMax, Bar.Height, Bar.Solid) = (Corner.Left, Corner.Right, 18, false);
        Knob = Add(new Image(knob) { At = Corner.Left, Pivot = Corner.Middle, Size = new(40), Solid = false });
        Show(0);
    }

    public Bar Bar { get; }
    public Image Knob { get; }
    public float Least { get; set; }
    public float Most { get; set; } = 1;

    /// <summary>Raised with the new value when it has changed, except through <see cref="Show"/>.</summary>
    public event Action<float>? Changed;

    public float Value
    {
        get => _value;
        set
        {
            float before = _value;
            Show(value);
            // Compares the limited numbers, so dragging on past an end raises nothing.
            if (_value != before) Changed.CallEach(_value);
        }
    }

    /// <summary>Shows a value without raising an event.</summary>
    public void Show(float value)
    {
        if (float.IsNaN(value)) return;
        // Math.Clamp throws when its minimum exceeds its maximum, hence the inner Max.
        _value = Math.Clamp(value, Least, Math.Max(Least, Most));
        Bar.Part = Most > Least ? (_value - Least) / (Most - Least) : 0;
        PlaceKnob();
    }

    protected override void Resized()
    {
        base.Resized();
        PlaceKnob();
    }

    void IPressed.PointerDown(Pointer pointer) => Follow(pointer);
    void IPressed.PointerUp(Pointer pointer) { }
    void IDragged.DragBegan(Pointer pointer) { }
    void IDragged.Dragged(Pointer pointer) => Follow(pointer);
    void IDragged.DragEnded(Pointer pointer) { }

    void Follow(Pointer pointer)
    {
        float way = Width - Knob.Width;
        // With a width of 320 and a knob of 40, a pointer 160 from the left gives (160 - 20) / 280
        // = 0.5.
        float part = way > 0 ? (FromScreen(pointer.Position).X - Bounds.Left - Knob.Width / 2) / way : 0;
        Value = Least + Math.Clamp(part, 0, 1) * (Most - Least);
    }

    void PlaceKnob()
    {
        // A call of Resized during construction would find no Knob yet.
        if (Knob is not null) Knob.Position = new(Knob.Width / 2 + (Width - Knob.Width) * Bar.Part, 0);
    }
}
