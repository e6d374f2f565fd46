namespace Ostrevia.Game;

/// <summary>
/// A setting that the player can switch on and off. The switch always shows what the setting's service says, even if the service refuses a
/// change.
/// </summary>
public sealed class ToggleButtonTextModel
{
    readonly Func<bool> _read;
    readonly Func<bool, Task> _write;
    bool _isSwitching;

    public ToggleButtonTextModel(Func<bool> read, Func<bool, Task> write)
    {
        _read = read;
        _write = write;
        ToggleButtonReceiver.Setup(() => Switch().Forget());
        Refresh();
    }

    public UIViewButtonReceiver ToggleButtonReceiver { get; } = new();
    public AnnoyingBool IsSelected { get; } = new();

    public static ToggleButtonTextModel Of(Func<bool> read, Action<bool> write) => new(read, isOn =>
    {
        write(isOn);
        return Task.CompletedTask;
    });

    public void Refresh() => IsSelected.Value = _read();

    async Task Switch()
    {
        // The click has already moved the switch. The switch goes back to the present state until the service has made the change.
        Refresh();
        if (_isSwitching) return;
        _isSwitching = true;
        try
        {
            await _write(!_read());
        }
        finally
        {
            _isSwitching = false;
            Refresh();
        }
    }
}

/// <summary>Shows a name and a switch. A tap anywhere on the row moves the switch.</summary>
public sealed class ToggleButtonText : Button
{
    public readonly Toggle Toggle = new(Controls.ToggleOn, Controls.ToggleOff);
    readonly Label _on = Labels.Small("switch_on");
    readonly Label _off = Labels.Small("switch_off");

    public ToggleButtonText(string key, Label? value = null)
    {
        Padding = new(22, 14, 18, 14);
        Stretch = true;
        PressedScale = 1;
        HasSound = false;
        Action = Toggle.Press;
        var name = Labels.Body(key);
        name.Grow = 1;
        var row = Add(new Row(name) { Spacing = 14 });
        if (value is not null) row.Add(value);
        row.Add(new Box(_on, _off) { MinSize = new(44, 0), Align = Corner.Right }, Toggle);
    }

    public void Show(bool isOn)
    {
        Toggle.Checked = isOn;
        _on.Active = isOn;
        _off.Active = !isOn;
    }
}

public sealed class ToggleButtonTextViewModel : ZCViewBinder<ToggleButtonTextModel, ToggleButtonText>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ValueBinder<bool>(Model.IsSelected, View.Show),
        new ButtonBinder(View.Toggle, Model.ToggleButtonReceiver),
    ];
}
