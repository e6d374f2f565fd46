using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>A view that answers the pointer in one of the ways below.</summary>
public interface IPointerHandler;

public interface IPressed : IPointerHandler
{
    void PointerDown(Pointer pointer);

    /// <summary>
    /// Called when the button was let go, wherever the pointer is now, or when another view has taken the press over as a drag.
    /// </summary>
    void PointerUp(Pointer pointer);
}

public interface IHovered : IPointerHandler
{
    void PointerEntered(Pointer pointer);

    void PointerLeft(Pointer pointer);
}

/// <summary>A view that can be clicked: pressed and let go, without a drag in between.</summary>
public interface IClicked : IPointerHandler
{
    void Clicked(Pointer pointer);
}

public interface IDragged : IPointerHandler
{
    /// <summary>Whether the view takes a drag that begins in this direction. If not, the drag goes to a view further up in the tree.</summary>
    bool TakesDrag(Vector2 way) => true;

    void DragBegan(Pointer pointer);

    void Dragged(Pointer pointer);

    void DragEnded(Pointer pointer);
}

public interface IScrolled : IPointerHandler
{
    /// <summary>Whether the view takes the wheel. If not, the wheel goes to a view further up in the tree.</summary>
    bool TakesWheel => true;

    void Scrolled(Pointer pointer);
}

/// <summary>
/// The mouse, treated like a finger that touches the screen while the left button is held. A press, a click, a drag or a turn of the wheel goes
/// to one view only: the topmost view under the pointer, or the nearest of its parents that handles such events. But when the pointer enters or
/// leaves, the topmost view and all its parents are told.
/// </summary>
public sealed class Pointer
{
    /// <summary>The distance in points after which a press becomes a drag, if anything under the pointer can be dragged.</summary>
    public const float DragDistance = 10;

    readonly RootCanvas _root;
    readonly List<IHovered> _hovered = [];
    readonly List<IHovered> _gone = [];
    IPressed? _pressed;
    IClicked? _clicked;
    IDragged? _dragged;
    View? _grasped;

    internal Pointer(RootCanvas root) => _root = root;

    /// <summary>The place of the pointer in points, from the lower left corner of the screen.</summary>
    public Vector2 Position { get; private set; }

    /// <summary>How far the pointer has moved in this frame, in points.</summary>
    public Vector2 Moved { get; private set; }

    public PointerButtons Buttons { get; private set; }

    /// <summary>How far the wheel has turned in this frame, in notches. A turn away from the player counts as positive.</summary>
    public float Wheel { get; private set; }

    /// <summary>Whether the left button is down.</summary>
    public bool IsHeld { get; private set; }

    /// <summary>Where the left button went down last.</summary>
    public Vector2 PressedAt { get; private set; }

    /// <summary>For how many seconds the left button has been down. After the release, this is how long it was down.</summary>
    public float HeldFor { get; private set; }

    public bool IsDragging { get; private set; }

    /// <summary>Whether a view is being told of a click at this moment.</summary>
    public bool IsClicking { get; private set; }

    /// <summary>The topmost view under the pointer, also while no button is down.</summary>
    public View? Over { get; private set; }

    /// <summary>Which actions the interface under the pointer keeps away from the world.</summary>
    public Covering Covered { get; private set; }

    /// <summary>Whether the topmost view under the pointer is this view, or one inside it.</summary>
    public bool IsOver(View view)
    {
        for (Node? node = Over; node is not null; node = node.Parent)
            if (node == view) return true;
        return false;
    }

    /// <summary>Whether the pointer was on a clickable view before it came to the view that it is on now.</summary>
    internal bool WasOnButton { get; private set; }

    /// <summary>Whether this view has just appeared where the pointer was. The next click may then be meant for what was there before.</summary>
    internal bool IsSurprisedBy(IClicked view) => Handler<IClicked>(_root.FindAt(Position - Moved)) == view;

    /// <summary>Forgets a view that has gone. If it comes back to where the pointer rests, the pointer enters it anew.</summary>
    internal void Forget(IHovered view)
    {
        if (_hovered.Contains(view)) _gone.Add(view);
    }

    /// <summary>Returns which actions the canvas of a view keeps away from the world.</summary>
    internal static Covering CoveringOf(View? view) => Handler<Canvas>(view)?.Covers ?? Covering.Nothing;

    internal void Read(DeviceInput device, float seconds)
    {
        var before = Position;
        Position = device.PointerOnScreen;
        Moved = Position - before;
        Buttons = device.Buttons;
        Wheel = device.Wheel;
        bool held = (Buttons & PointerButtons.Left) != 0;
        if (IsHeld && held) HeldFor += seconds;

        Look();
        if (held && !IsHeld) Press();
        if (IsHeld && Moved != Vector2.Zero) Drag();
        if (!held && IsHeld) LetGo();
        if (Wheel != 0) Scroll();
    }

    void Look()
    {
        foreach (var view in _gone) _hovered.Remove(view);
        _gone.Clear();
        WasOnButton = Handler<IClicked>(Over) is not null;
        Over = _root.FindAt(Position);
        Covered = CoveringOf(Over);
        for (int i = _hovered.Count - 1; i >= 0; i--)
        {
            var left = _hovered[i];
            if (IsOver((View)left)) continue;
            _hovered.RemoveAt(i);
            left.PointerLeft(this);
        }

        for (Node? node = Over; node is not null; node = node.Parent)
        {
            if (node is not IHovered entered || _hovered.Contains(entered)) continue;
            _hovered.Add(entered);
            entered.PointerEntered(this);
        }
    }

    void Press()
    {
        IsHeld = true;
        IsDragging = false;
        PressedAt = Position;
        HeldFor = 0;
        _grasped = Over;
        _pressed = Handler<IPressed>(Over);
        _clicked = Handler<IClicked>(Over);
        _dragged = null;
        if (_root.Keyboard.Focus is View focus && !IsOver(focus)) _root.Keyboard.Focus = null;
        _pressed?.PointerDown(this);
    }

    void Drag()
    {
        if (!IsDragging && Vector2.Distance(Position, PressedAt) >= DragDistance) BeginDrag();
        if (_dragged is View { IsOn: true }) _dragged.Dragged(this);
    }

    void BeginDrag()
    {
        if (_grasped is not { IsOn: true }) return;
        _dragged = Handler<IDragged>(_grasped);
        while (_dragged is not null && !_dragged.TakesDrag(Position - PressedAt)) _dragged = Handler<IDragged>(((View)_dragged).Parent);
        if (_dragged is null) return;
        IsDragging = true;
        _clicked = null;
        if (_pressed != _dragged) Release();
        _dragged.DragBegan(this);
    }

    void Scroll()
    {
        var scrolled = Handler<IScrolled>(Over);
        while (scrolled is { TakesWheel: false }) scrolled = Handler<IScrolled>(((View)scrolled).Parent);
        scrolled?.Scrolled(this);
    }

    void LetGo()
    {
        IsHeld = false;
        Release();
        var (clicked, dragged) = (_clicked, _dragged);
        (_clicked, _dragged) = (null, null);
        if (clicked is View { IsOn: true } && Handler<IClicked>(Over) == clicked) Click(clicked);
        if (IsDragging) dragged?.DragEnded(this);
        IsDragging = false;
    }

    void Click(IClicked clicked)
    {
        IsClicking = true;
        try
        {
            clicked.Clicked(this);
        }
        finally
        {
            IsClicking = false;
        }
    }

    void Release()
    {
        var pressed = _pressed;
        _pressed = null;
        pressed?.PointerUp(this);
    }

    /// <summary>Finds the nearest node, upwards in the tree, that handles events of this kind.</summary>
    static T? Handler<T>(Node? node) where T : class
    {
        while (node is not null and not T) node = node.Parent;
        return node as T;
    }
}
