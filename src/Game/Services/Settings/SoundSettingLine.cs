/*
 * Joins a volume slider and an on/off switch over one Volume of the audio system. A slider move
 * runs through the model's receiver, which writes to the audio system and then updates
 * SliderProgress and Switch; the view model draws from these two.
 */
namespace Ostrevia.Game;

/// <summary>A volume with its switch. Moving the slider switches the sound on.</summary>
public sealed class SoundSettingLineModel
{
    public SoundSettingLineModel(IAudioSystem audio, Volume volume)
    {
        Switch = ToggleButtonTextModel.Of(() => audio.GetVolumeEnabled(volume), isOn => audio.SetVolumeEnabled(volume, isOn));
        SliderProgress.Value = audio.GetVolume(volume);
        Slider.Setup(value =>
        {
            audio.SetVolume(volume, value);
            // Must come before Switch.Refresh, which reads the enabled state back from the audio
            // system and would otherwise still show off.
            audio.SetVolumeEnabled(volume, true);
            SliderProgress.Value = value;
            Switch.Refresh();
        });
    }

    public ToggleButtonTextModel Switch { get; }
    public FloatReceiver Slider { get; } = new();
    public ObservableFloat SliderProgress { get; } = new();
}

public sealed class SoundSettingLine : Column
{
    public readonly Label ValueText = Labels.Value();
    public readonly Slider Slider = new(new RunwayBar(BarColour.Blue), Controls.SliderKnob) { Grow = 1 };
    public readonly ToggleButtonText Switch;

    public SoundSettingLine(string key)
    {
        Surface = Backgrounds.Well(20);
        Stretch = true;
        Switch = new(key, ValueText);
        Add(Switch, new Row(Slider) { Padding = new(40, 0, 40, 16) });
    }
}

public sealed class SoundSettingLineViewModel : ZCViewBinder<SoundSettingLineModel, SoundSettingLine>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ToggleButtonTextViewModel().Setup(Model.Switch, View.Switch),
        new ValueBinder<bool>(Model.Switch.IsSelected, ShowSwitched),
        new FloatBinder(Model.SliderProgress, ShowValue),
        new ObservableSliderBinder(View.Slider, Model.Slider),
    ];

    /// <summary>
    /// Off only fades the bar to 0.3 and greys the knob; the number beside the switch keeps showing
    /// the volume.
    /// </summary>
    void ShowSwitched(bool isOn)
    {
        View.Slider.Bar.Tint = isOn ? Colour.White : Colour.White.Fade(0.3f);
        View.Slider.Knob.Effect = isOn ? Effect.None : Effect.Grey;
    }

    void ShowValue(float value)
    {
        View.Slider.Show(value);
        // The cast cuts off the decimals: 0.758 shows 75, and 1 shows 100.
        View.ValueText.Text = $"{(int)(value * 100)}";
    }
}
