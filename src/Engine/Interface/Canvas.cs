namespace Ostrevia.Engine;

/// <summary>Which actions of the pointer a part of the interface keeps away from the world below it.</summary>
public enum Covering
{
    /// <summary>The pointer reaches the world.</summary>
    Nothing,

    /// <summary>Taps end at the interface, but a drag still moves the map.</summary>
    Taps,

    Everything,
}

/// <summary>
/// A part of the interface that can have its own place in the drawing order. Canvases of equal order are drawn in the order of the tree. A
/// canvas without an order is drawn among its siblings.
/// </summary>
public class Canvas : View
{
    readonly HashSet<object> _hiders = [];
    RootCanvas? _root;

    public int? Order { get; set; }

    /// <summary>Whether the canvas is drawn and takes taps. The views in a hidden canvas stay switched on and go on moving.</summary>
    public bool Visible { get => field && _hiders.Count == 0; set; } = true;

    public Covering Covers { get; set; } = Covering.Everything;

    /// <summary>
    /// Hides the canvas at the wish of an owner. The canvas is <see cref="Visible"/> again when each such owner has called
    /// <see cref="ShowFor"/>.
    /// </summary>
    public void HideFor(object owner) => _hiders.Add(owner);

    public void ShowFor(object owner) => _hiders.Remove(owner);

    protected override void SwitchedOn()
    {
        base.SwitchedOn();
        _root = Root;
        _root?.Show(this);
    }

    protected override void SwitchedOff()
    {
        _root?.Hide(this);
        base.SwitchedOff();
    }
}

/// <summary>All canvases that are switched on, from back to front.</summary>
sealed class Layers
{
    readonly List<Canvas> _canvases = [];

    public int Count => _canvases.Count;

    public Canvas this[int i] => _canvases[i];

    public void Add(Canvas canvas) => _canvases.Add(canvas);

    public void Remove(Canvas canvas) => _canvases.Remove(canvas);

    /// <summary>Sorts the canvases. Their order hardly changes from frame to frame, so one walk through the list is mostly enough.</summary>
    public void Sort()
    {
        for (int i = 1; i < _canvases.Count; i++)
        {
            var canvas = _canvases[i];
            int place = i;
            for (; place > 0 && IsBehind(canvas, _canvases[place - 1]); place--) _canvases[place] = _canvases[place - 1];
            _canvases[place] = canvas;
        }
    }

    /// <summary>
    /// Returns whether a canvas is drawn as a layer of its own, and what its parents do to it: they can hide it, keep taps away from it, fade
    /// it and cut it off.
    /// </summary>
    public Surroundings Above(int i, Rect screen)
    {
        var above = new Surroundings(_canvases[i].Order is not null, true, 1, screen);
        for (var view = _canvases[i].Parent as View; view is not null; view = view.Parent as View)
        {
            above = new(
                above.Shown && view is not Canvas { Visible: false },
                above.TakesTaps && view.TakesTaps,
                above.Opacity * view.Opacity,
                view.Clips ? above.Clip.Intersect(view.ScreenClip) : above.Clip);
        }

        return above;
    }

    static bool IsBehind(Canvas a, Canvas b)
    {
        int order = (a.Order ?? 0).CompareTo(b.Order ?? 0);
        return order < 0 || (order == 0 && StandsBefore(a, b));
    }

    /// <summary>Whether a node stands before another in the tree. Parents stand before their children.</summary>
    static bool StandsBefore(Node a, Node b)
    {
        int deeper = Depth(a) - Depth(b);
        Node left = a, right = b;
        for (int i = 0; i < deeper; i++) left = left.Parent!;
        for (int i = 0; i < -deeper; i++) right = right.Parent!;
        if (left == right) return deeper < 0;
        while (left.Parent != right.Parent) (left, right) = (left.Parent!, right.Parent!);
        return left.SiblingIndex < right.SiblingIndex;
    }

    static int Depth(Node node)
    {
        int depth = 0;
        for (var above = node.Parent; above is not null; above = above.Parent) depth++;
        return depth;
    }

    public readonly record struct Surroundings(bool Shown, bool TakesTaps, float Opacity, Rect Clip);
}
