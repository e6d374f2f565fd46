using System.Numerics;

namespace Ostrevia.Engine;

public enum ControlState { Normal, Hovered, Pressed, Disabled }

/// <summary>The surfaces of a control in its states. A state without a surface of its own has the normal one.</summary>
public sealed record Skin(Picture Normal, Picture? Hovered = null, Picture? Pressed = null, Picture? Disabled = null)
{
    /// <summary>How far the content sinks while the control is pressed, in points.</summary>
    public float Sink { get; init; }

    public Picture For(ControlState state) => state switch
    {
        ControlState.Hovered => Hovered,
        ControlState.Pressed => Pressed,
        ControlState.Disabled => Disabled,
        _ => null,
    } ?? Normal;
}

/// <summary>
/// A button around the views that it shows. While the button is pressed, it shrinks a little. If <see cref="PressedView"/> is set, only that
/// view shrinks.
/// </summary>
public class Button(params ReadOnlySpan<View> children) : Box(children), IPressed, IHovered, IClicked
{
    const float DoubleClickSeconds = 0.4f;

    /// <summary>The longest distance in points between the two clicks of a double click.</summary>
    const float DoubleClickReach = 100;

    /// <summary>How long a button that needs aim waits after the last click, in seconds. Clicks in an even rhythm are faster than this.</summary>
    const float AimSeconds = 1.5f;

    double _deafUntil;
    Vector2 _deafAt;
    bool _down;
    bool _over;
    Motion? _squeezing;
    Motion? _waiting;

    public Skin? Skin
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    }

    /// <summary>What a click does. It runs before all listeners.</summary>
    public Action? Action { get; set; }

    public event Action? Clicked;

    /// <summary>Whether a click on the button does anything. A disabled button still takes the tap, so that nothing behind it does.</summary>
    public bool Enabled
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    } = true;

    /// <summary>
    /// Whether a click must surely be meant for this button, because it costs what the player cannot get back. If such a button appears under
    /// the resting pointer, it looks disabled and takes no click until the pointer has left it, or until the player has paused his clicks.
    /// </summary>
    public bool NeedsAim
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (!value) StopWaiting();
            else if (_over) WaitForAim();
        }
    }

    public bool HasSound { get; set; } = true;

    /// <summary>
    /// Whether the player expects this button where another one was, as in a carousel that turns by itself. It then takes a click at once.
    /// </summary>
    public bool IsExpected { get; set; }

    /// <summary>The size of the pressed button as a share of its usual size. At 1 the button keeps its size.</summary>
    public float PressedScale { get; set; } = 0.95f;

    /// <summary>The view that shrinks instead of the button itself.</summary>
    public View? PressedView { get; set; }

    public ControlState State { get; private set; }

    /// <summary>
    /// Does what a click on the enabled button does, even while the button is disabled. This is for code that presses the button itself.
    /// </summary>
    public virtual void Press()
    {
        var root = Root;
        Action.CallEach();
        Clicked.CallEach();
        if (HasSound) root?.PlayClick();
    }

    /// <summary>
    /// Makes the button ignore the second click of a double click. Call this when the first click changes what the button does, because the
    /// second click is not meant for that. A button that appears under the pointer, in the place of another button, does this by itself. If the
    /// button needs aim, it ignores all clicks until the player aims.
    /// </summary>
    public void IgnoreSecondClick()
    {
        if (Root is not { } root) return;
        if (NeedsAim && _over) WaitForAim();
        _deafUntil = root.Stage!.Now + DoubleClickSeconds;
        _deafAt = root.Pointer.Position;
    }

    /// <summary>Called when the button changes its state. Derived classes can then change the colour of their text.</summary>
    protected virtual void StateChanged() { }

    protected override void SwitchedOff()
    {
        (_down, _over) = (false, false);
        StopWaiting();
        _squeezing?.Kill();
        (PressedView ?? this).Squeeze = 1;
        ShowState();
        Root?.Pointer.Forget(this);
        base.SwitchedOff();
    }

    void IPressed.PointerDown(Pointer pointer) => Show(down: true, over: true);
    void IPressed.PointerUp(Pointer pointer) => Show(down: false, _over);

    void IHovered.PointerEntered(Pointer pointer)
    {
        Show(_down, over: true);
        if (!IsExpected && (pointer.WasOnButton || NeedsAim) && pointer.IsSurprisedBy(this)) IgnoreSecondClick();
    }

    void IHovered.PointerLeft(Pointer pointer)
    {
        StopWaiting();
        Show(_down, over: false);
    }

    void IClicked.Clicked(Pointer pointer)
    {
        bool isSecond = Stage!.Now < _deafUntil && Vector2.Distance(pointer.PressedAt, _deafAt) < DoubleClickReach;
        if (_waiting is not null) WaitForAim();
        else if (Enabled && !isSecond) Press();
    }

    void WaitForAim()
    {
        _waiting?.Kill();
        _waiting = Stage!.Tweens.Call(AimSeconds, StopWaiting).On(this);
        ShowState();
    }

    void StopWaiting()
    {
        _waiting?.Kill();
        _waiting = null;
        ShowState();
    }

    void Show(bool down, bool over)
    {
        (_down, _over) = (down, over);
        bool wasPressed = State is ControlState.Pressed;
        ShowState();
        if (wasPressed == State is ControlState.Pressed) return;
        if (wasPressed) SqueezeTo(1, 0.14f, Eases.OutBack);
        else SqueezeTo(PressedScale, 0.08f, Eases.OutQuad);
    }

    void ShowState()
    {
        var state = !Enabled || _waiting is not null ? ControlState.Disabled
            : _down && _over ? ControlState.Pressed
            : _over ? ControlState.Hovered
            : ControlState.Normal;
        Surface = Skin?.For(state) ?? Surface;
        ContentOffset = new(0, state is ControlState.Pressed ? -(Skin?.Sink ?? 0) : 0);
        if (state == State) return;
        State = state;
        StateChanged();
    }

    void SqueezeTo(float scale, float seconds, Ease ease)
    {
        var view = PressedView ?? this;
        _squeezing?.Kill();
        _squeezing = Stage?.Tweens.To(() => view.Squeeze, value => view.Squeeze = value, scale, seconds).Eased(ease).On(view);
    }
}
