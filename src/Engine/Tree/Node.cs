namespace Ostrevia.Engine;

/// <summary>A node that is called in each frame while it is switched on.</summary>
public interface IUpdated
{
    void Update(FrameTime time);
}

/// <summary>A node that is called late in each frame while it is switched on, before the camera has moved.</summary>
public interface ILateUpdated
{
    void LateUpdate(FrameTime time);
}

/// <summary>
/// Anything that stands, moves or is shown. It has a name, a place among its siblings, and a switch of its own. While a node is switched off,
/// the node and everything below it are neither updated nor shown.
/// </summary>
public class Node
{
    readonly List<Node> _children = [];
    bool _active = true;

    public string Name { get; set; } = "";
    public Node? Parent { get; private set; }

    /// <summary>The running game that this node belongs to. Null before the node has come to a game, and after it was destroyed.</summary>
    public Stage? Stage { get; private set; }

    /// <summary>Whether the node has not been destroyed yet.</summary>
    public bool Exists { get; private set; } = true;

    /// <summary>Whether the node is on the stage, and neither it nor any node above it is switched off.</summary>
    public bool IsOn { get; private set; }

    public IReadOnlyList<Node> Children => _children;

    /// <summary>The switch of this node alone. A node above it may still be off.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value) return;
            _active = value;
            Switch();
            Parent?.ChildrenChanged();
        }
    }

    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null) return;
            Parent._children.Remove(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
            Parent.ChildrenChanged();
        }
    }

    /// <summary>Adds a node as the last child, and takes it away from the parent that it had.</summary>
    public T Add<T>(T child) where T : Node
    {
        if (!child.Exists || !Exists) throw new InvalidOperationException($"\"{(child.Exists ? Name : child.Name)}\" was destroyed.");
        for (Node? above = this; above is not null; above = above.Parent)
            if (above == child) throw new InvalidOperationException($"\"{child.Name}\" cannot stand below itself.");

        var old = child.Parent;
        old?._children.Remove(child);
        child.Parent = this;
        _children.Add(child);
        old?.ChildrenChanged();
        child.ParentChanged();
        child.Displaced(true);
        if (Stage is not null && child.Stage is null) child.Enter(Stage);
        else child.Switch();
        ChildrenChanged();
        return child;
    }

    /// <summary>Adds several nodes as the last children, in this order.</summary>
    public void Add(Node first, Node second, params ReadOnlySpan<Node> more)
    {
        Add(first);
        Add(second);
        foreach (var child in more) Add(child);
    }

    /// <summary>Takes this node and all below it off the stage for good.</summary>
    public void Destroy()
    {
        if (!Exists) return;
        Exists = false;
        Switch();
        for (int i = _children.Count - 1; i >= 0; i = Math.Min(i, _children.Count) - 1) _children[i].Destroy();
        Destroyed();
        Parent?._children.Remove(this);
        Parent?.ChildrenChanged();
        Parent = null;
        Stage = null;
    }

    /// <summary>Finds the first node of this type: this node itself or one below it, switched on or not.</summary>
    public T? Find<T>() where T : class
    {
        if (this is T found) return found;
        foreach (var child in _children)
            if (child.Find<T>() is { } below) return below;
        return null;
    }

    /// <summary>Finds all nodes of this type: this node itself and those below it, from the top.</summary>
    public void FindAll<T>(List<T> into) where T : class
    {
        if (this is T found) into.Add(found);
        foreach (var child in _children) child.FindAll(into);
    }

    /// <summary>Called once, when the node has come to the stage.</summary>
    protected virtual void Entered() { }
    protected virtual void SwitchedOn() { }
    protected virtual void SwitchedOff() { }
    protected virtual void Destroyed() { }
    protected virtual void ParentChanged() { }

    /// <summary>Called when a child was added, removed, switched, or has changed its place among its siblings.</summary>
    protected virtual void ChildrenChanged() { }

    /// <summary>
    /// Called when this node or a node above it has moved or has got another parent. A plain node only tells its children, because nodes of the
    /// world may hang below it.
    /// </summary>
    internal virtual void Displaced(bool elsewhere)
    {
        for (int i = 0; i < _children.Count; i++) _children[i].Displaced(elsewhere);
    }

    internal void Enter(Stage stage)
    {
        Stage = stage;
        Entered();
        EachChild(static child =>
        {
            if (child is { Stage: null, Parent.Stage: { } stage }) child.Enter(stage);
        });
        Switch();
    }

    void Switch()
    {
        bool on = Exists && _active && Stage is not null && (Parent?.IsOn ?? Stage.Root == this);
        if (on == IsOn) return;
        IsOn = on;
        if (on)
        {
            Stage!.SwitchOn(this);
            SwitchedOn();
        }
        else
        {
            Stage!.SwitchOff(this);
            SwitchedOff();
        }

        EachChild(static child => child.Switch());
    }

    /// <summary>
    /// Makes a call for each child. The call may remove one child, or move the child for which it was made. No child is then left out, but one
    /// may be called twice.
    /// </summary>
    void EachChild(Action<Node> call)
    {
        for (int i = 0; i < _children.Count;)
        {
            var child = _children[i];
            call(child);
            if (i < _children.Count && _children[i] == child) i++;
        }
    }
}
