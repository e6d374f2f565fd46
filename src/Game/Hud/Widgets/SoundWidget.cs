/*
 * Keeps a mute button in step with the master volume and decides when it is seen. Tutorial events
 * set a flag for the first lesson, and window events work out the visibility while that flag is
 * set. The view model passes both to the view, where the flag also picks the drawing order of the
 * button's layer.
 */
namespace Ostrevia.Game;

/// <summary>
/// A button that switches the sound off and on during the first lesson, when the player cannot open the settings. The button lies above the
/// dialogs and arrows of the lesson.
/// </summary>
public sealed class SoundWidgetModel : BaseWidgetModel
{
    readonly IAudioSystem _audio;
    readonly IWindowQueueController _windows;

    public SoundWidgetModel(IAudioSystem audio, ITutorialSystemEventDispatcher tutorials, IWindowQueueController windows) : base(isVisible: false)
    {
        _audio = audio;
        _windows = windows;
        SoundButton.Setup(OnSoundButtonClick);
        ShowSwitch();
        // The |= keeps the flag set when another tutorial starts during the first lesson. In the
        // same way, the &= below clears it only when the first lesson itself finishes.
        tutorials.OnStartTutorial += tutorial => IsInFirstLesson.Value |= tutorial is TutorialType.First;
        tutorials.OnFinishedTutorial += tutorial => IsInFirstLesson.Value &= tutorial is not TutorialType.First;
        windows.OnWindowActivated += FollowWindows;
        windows.OnWindowDeactivated += FollowWindows;
    }

    public ObservableBool HasSound { get; } = new();
    public ObservableBool IsInFirstLesson { get; } = new();
    public UIViewButtonReceiver SoundButton { get; } = new();

    void OnSoundButtonClick()
    {
        _audio.SetVolumeEnabled(Volume.Master, !_audio.GetVolumeEnabled(Volume.Master));
        // Reads the volume back from the audio system, so the symbol shows the state that really
        // holds there.
        ShowSwitch();
    }

    void ShowSwitch() => HasSound.Value = _audio.GetVolumeEnabled(Volume.Master);

    void FollowWindows(IWindowViewData changed)
    {
        // With no window, or with a dialog as the only window, the button is shown. A dialog in
        // first place with a second window present hides it.
        if (IsInFirstLesson.Value) Visibility.Value = _windows.FirstWindow is not { } first || (first.GetView() is DialogView && _windows.SecondWindow is null);
    }
}

public sealed class SoundWidgetView : BaseWidgetView
{
    public readonly Button SoundButton = Buttons.Round(ButtonColour.White, "symbol_sound", 54);
    public readonly Canvas Layer = new() { Size = new(54) };

    public SoundWidgetView() => Add(Layer).Add(SoundButton);
}

public sealed class SoundWidgetViewModel : ZCViewBinder<SoundWidgetModel, SoundWidgetView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BoolBinder(Model.Visibility, View),
        new ValueBinder<bool>(Model.HasSound, hasSound => View.SoundButton.SetSymbol(hasSound ? "symbol_sound" : "symbol_silence")),
        new ValueBinder<bool>(Model.IsInFirstLesson, isInLesson => View.Layer.Order = isInLesson ? LayerOrder.MuteButton : null),
        new ButtonBinder(View.SoundButton, Model.SoundButton),
    ];
}
