using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// Plays a stage without a window as a person would: with pointer and keys, and only on what can be seen and
/// reached. Each action plays the frames that it takes.
/// </summary>
public sealed class Hands(Stage stage)
{
    const float FrameTime = 1 / 60f;

    static readonly Vector2[] TriedParts = [new(0.5f), new(0.2f), new(0.8f), new(0.2f, 0.8f), new(0.8f, 0.2f)];

    readonly RootCanvas _root = stage.Root.Find<RootCanvas>() ?? throw new InvalidOperationException("The stage has no interface yet.");
    readonly List<Label> _labels = [];

    DeviceInput Device => stage.Device;

    public void Wait(float seconds)
    {
        for (double end = stage.Now + seconds - FrameTime / 2; stage.Now < end;) Frame();
    }

    /// <summary>Plays frames until a condition holds. Fails when this takes too long.</summary>
    public void WaitUntil(Func<bool> isSo, float atMostSeconds = 10)
    {
        for (double end = stage.Now + atMostSeconds; !isSo(); Frame())
            if (stage.Now > end) throw new TimeoutException($"Not so after {atMostSeconds} seconds.");
    }

    /// <summary>Taps a point of the screen.</summary>
    public void Tap(Vector2 point)
    {
        MoveTo(point);
        Hold(PointerButtons.Left);
        Hold(PointerButtons.None);
    }

    public void Tap(View view) => Tap(Reach(view));

    /// <summary>Taps the view that shows this text.</summary>
    public void Tap(string text) => Tap(See(text));

    /// <summary>Taps a thing in the world, at a point where nothing hides it.</summary>
    public void Tap(Node3D thing) => Tap(Reach(thing));

    public void MoveTo(Vector2 point)
    {
        Device.Pointer = new Vector2(point.X, Device.ScreenSize.Y - point.Y) * Device.PixelsPerPoint;
        Frame();
    }

    public void Drag(Vector2 from, Vector2 to, float seconds = 0.2f, PointerButtons button = PointerButtons.Left)
    {
        MoveTo(from);
        Hold(button);
        int steps = Math.Max(1, (int)(seconds / FrameTime));
        for (int i = 1; i <= steps; i++) MoveTo(Vector2.Lerp(from, to, i / (float)steps));
        Hold(PointerButtons.None);
    }

    public void Drag(View view, Vector2 way, float seconds = 0.2f)
    {
        var from = Reach(view);
        Drag(from, from + way, seconds);
    }

    public void Wheel(View view, float notches)
    {
        MoveTo(Reach(view));
        Device.Wheel = notches;
        Frame();
    }

    public void Type(string text)
    {
        foreach (var letter in text.EnumerateRunes())
        {
            Device.Typed.Add(new(null, Text: letter.ToString()));
            Frame();
        }
    }

    public void PressKey(Key key, params ReadOnlySpan<Key> with)
    {
        foreach (var other in with) Device.Held.Add(other);
        Device.Held.Add(key);
        Device.Press(key, With(Device.Held));
        Frame();
        Device.Held.Clear();
    }

    public void Resize(int width, int height)
    {
        Device.WindowSize = new(width, height);
        Frame();
    }

    /// <summary>
    /// Returns the part of a view that is on the screen and not cut off. The part is empty when nothing of the view can be seen.
    /// </summary>
    public Rect SeenOf(View view)
    {
        if (!view.IsSeen) return default;
        view.LayOutNow();
        var seen = view.ScreenBounds.Intersect(_root.ScreenBounds);
        for (var at = view.Parent as View; at is not null; at = at.Parent as View)
            if (at.Clips) seen = seen.Intersect(at.ScreenClip);

        return seen;
    }

    public bool Sees(View view) => !SeenOf(view).IsEmpty;

    public bool Sees(string text) => Find(text) is not null;

    /// <summary>Whether a tap on the visible part of a view would reach the view.</summary>
    public bool CanTap(View view) => FreePointOf(view) is not null;

    /// <summary>Lists the texts on the screen.</summary>
    public IEnumerable<string> Texts()
    {
        _labels.Clear();
        _root.FindAll(_labels);
        return _labels.Where(label => label.Text.Length > 0 && Sees(label)).Select(label => AsSeen(label.PlainText)).ToList();
    }

    /// <summary>Lists the buttons that a player could press now, in the order in which they stand in the tree of views.</summary>
    public List<Button> Buttons()
    {
        var buttons = new List<Button>();
        _root.FindAll(buttons);
        buttons.RemoveAll(button => !button.Enabled || !CanTap(button));
        return buttons;
    }

    View See(string text) =>
        Find(text) ?? throw new InvalidOperationException($"\"{text}\" is not to be seen. There is: {string.Join(" | ", Texts())}");

    /// <summary>Finds a visible label with this text. If there are several, a label that can be tapped is preferred.</summary>
    Label? Find(string text)
    {
        _labels.Clear();
        _root.FindAll(_labels);
        var seen = _labels.Where(label => AsSeen(label.PlainText) == AsSeen(text) && Sees(label)).ToList();
        return seen.Find(CanTap) ?? seen.FirstOrDefault();
    }

    /// <summary>Replaces no-break spaces by usual ones, because players cannot tell them apart.</summary>
    static string AsSeen(string text) => text.Replace('\u00A0', ' ');

    Vector2 Reach(View view)
    {
        if (!Sees(view)) throw new InvalidOperationException($"{Describe(view)} is not to be seen.");
        return FreePointOf(view) ?? throw new InvalidOperationException($"{Describe(view)} is covered by {Describe(_root.FindAt(SeenOf(view).Centre))}.");
    }

    /// <summary>
    /// Finds a point at which a tap reaches the view: its middle, or another point if something lies over the middle. Null when no such point
    /// was found.
    /// </summary>
    public Vector2? FreePointOf(View view)
    {
        var seen = SeenOf(view);
        foreach (var part in TriedParts)
            if (!seen.IsEmpty && IsReached(view, seen.Min + seen.Size * part)) return seen.Min + seen.Size * part;
        return null;
    }

    Vector2 Reach(Node3D thing) => FreePointOf(thing)
        ?? throw new InvalidOperationException($"{thing.GetType().Name} \"{thing.Name}\" cannot be reached: it is out of the picture, or hidden.");

    /// <summary>
    /// Finds where a place on the ground is seen on the screen. Null when the place is off the screen, or when something hides it.
    /// </summary>
    public Vector2? FreePointOfGround(World world, Vector3 place)
    {
        if (!world.Camera.TryGetScreen(place, out var seen) || !_root.ScreenBounds.Contains(seen) || _root.FindAt(seen) is not null) return null;
        var hits = new List<RayHit>();
        world.Raycast(world.Camera.RayAtScreen(seen), hits);
        return hits is [var nearest, ..] && nearest.Collider == world.Ground ? seen : null;
    }

    /// <summary>Finds a point of the screen at which nothing hides this thing of the world. Null when no such point was found.</summary>
    public Vector2? FreePointOf(Node3D thing)
    {
        var colliders = new List<Collider>();
        var hits = new List<RayHit>();
        thing.FindAll(colliders);
        foreach (var collider in colliders)
        {
            for (float height = 0.4f; height > -0.5f; height -= 0.2f)
            {
                var world = collider.World!;
                var point = collider.ToWorld(collider.Centre + collider.Size * new Vector3(0, height, 0));
                if (!collider.IsOn || !world.Camera.TryGetScreen(point, out var seen)) continue;
                if (!_root.ScreenBounds.Contains(seen) || _root.FindAt(seen) is not null) continue;
                world.Raycast(world.Camera.RayAtScreen(seen), hits);

                // The ground lies as high as the floor of an empty plot. It must not take the tap that was meant for the plot.
                hits.RemoveAll(hit => hit.Collider == world.Ground);
                if (hits.Count > 0 && IsIn(hits[0].Collider, thing)) return seen;
            }
        }

        return null;
    }

    /// <summary>
    /// Whether a tap at a point reaches the view. The topmost view there may be the view itself, something in it, or a control around it, such
    /// as a button.
    /// </summary>
    bool IsReached(View view, Vector2 point)
    {
        if (_root.FindAt(point) is not { } met) return false;
        return IsIn(met, view) || (IsIn(view, met) && met is IPointerHandler);
    }

    static bool IsIn(Node? node, Node above)
    {
        while (node is not null && node != above) node = node.Parent;
        return node is not null;
    }

    static string Describe(View? view) =>
        view is null ? "nothing" : $"{view.GetType().Name} \"{(view.Name.Length > 0 ? view.Name : view.Find<Label>()?.Text)}\"";

    void Hold(PointerButtons buttons)
    {
        Device.Buttons = buttons;
        Frame();
    }

    void Frame()
    {
        stage.Frame(FrameTime);
        Device.Wheel = 0;
        Device.Typed.Clear();
        Device.Pressed.Clear();
    }

    static Modifiers With(HashSet<Key> held) =>
        (held.Contains(Key.LeftShift) ? Modifiers.Shift : 0) | (held.Contains(Key.LeftControl) ? Modifiers.Control : 0);
}
