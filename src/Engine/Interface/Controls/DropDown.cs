using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>A button that opens a panel below itself, over the rest of its window. A tap beside the panel closes the panel.</summary>
public class DropDown : Box
{
    readonly Canvas _layer;

    public DropDown(Button button, View panel) : base(button)
    {
        Button = button;
        Panel = panel;
        Stretch = true;
        button.Clicked += () => IsOpen = !IsOpen;
        panel.At = Corner.Top;
        panel.Position = new(0, -8);
        _layer = Add(new Canvas { Floats = true, Active = false, AnchorMin = Corner.BottomLeft, AnchorMax = Corner.BottomRight });
        _layer.Add(new Button { Size = new(10_000), HasSound = false, PressedScale = 1, Action = () => IsOpen = false });
        _layer.Add(panel);
    }

    public Button Button { get; }
    public View Panel { get; }

    public bool IsOpen
    {
        get => _layer.Active;
        set
        {
            if (value == IsOpen) return;
            _layer.Order = OrderAround + 1;
            _layer.Active = value;
            OpenChanged.CallEach(value);
        }
    }

    public event Action<bool>? OpenChanged;

    /// <summary>The order of the canvas around the button.</summary>
    int OrderAround
    {
        get
        {
            Node? node = this;
            while (node is not null and not Canvas { Order: not null }) node = node.Parent;
            return (node as Canvas)?.Order ?? 0;
        }
    }

    protected override void SwitchedOff()
    {
        IsOpen = false;
        base.SwitchedOff();
    }
}
