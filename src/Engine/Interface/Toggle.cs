namespace Ostrevia.Engine;

/// <summary>On or off: a switch or a box to check, with a look for each.</summary>
public class Toggle(Picture? on = null, Picture? off = null) : Button
{
    public bool Checked
    {
        get;
        set
        {
            field = value;
            Surface = value ? on : off;
        }
    }

    /// <summary>The player has switched it.</summary>
    public event Action<bool>? Switched;

    public override void Press()
    {
        Checked = !Checked;
        Switched?.Invoke(Checked);
        base.Press();
    }

    protected override void Entered()
    {
        base.Entered();
        Surface = Checked ? on : off;
    }
}
