namespace Ostrevia.Engine;

/// <summary>A button that is either on or off, and looks different in the two states.</summary>
public class Toggle : Button
{
    readonly Picture _on;
    readonly Picture _off;

    public Toggle(Picture on, Picture off)
    {
        (_on, _off) = (on, off);
        Size = off.Size;
        Checked = false;
    }

    public bool Checked
    {
        get;
        set
        {
            field = value;
            Surface = value ? _on : _off;
        }
    }

    public override void Press()
    {
        Checked = !Checked;
        base.Press();
    }
}
