namespace Ostrevia.Game;

/// <summary>The button of a mode: to place buildings, or to lay roads. The selected button explains what the player can do.</summary>
public sealed class ModeTab : Button
{
    /// <summary>The greatest width with which two of these buttons fit beside each other. A longer description gets smaller letters.</summary>
    const float Widest = 920;

    static readonly TextStyle Description = new(18, TextWeight.ExtraBold) { Colour = Palette.InkOnAmber, Align = TextAlign.Centre, Wraps = false };

    readonly KeyLabel _title, _description;
    readonly Image _symbol;

    public ModeTab(string titleKey, string descriptionKey, string symbol)
    {
        _title = new(titleKey, Controls.TabText(selected: false));
        _description = new(descriptionKey, Description) { Narrows = true };
        _symbol = new(Assets.Picture(symbol)) { Size = new(36) };
        Add(new Row(_symbol, new Column(_title, _description)) { Spacing = 14, Align = Corner.Middle });
        MinSize = new(240, 72);
        MaxSize = new(Widest, float.PositiveInfinity);
        Padding = new(28, 10);
        PressedScale = 0.97f;
    }

    public bool IsSelected
    {
        get;
        set
        {
            field = value;
            Skin = value ? Controls.SelectedTab : Controls.Tab;
            _title.Style = Controls.TabText(value);
            _symbol.Tint = _title.Style.Colour;
            _description.Active = value && Explains;
        }
    }

    /// <summary>Whether the button explains its mode. At first a hint on the screen says the same, so the button does not.</summary>
    public bool Explains
    {
        get;
        set
        {
            field = value;
            _description.Active = value && IsSelected;
        }
    }
}
