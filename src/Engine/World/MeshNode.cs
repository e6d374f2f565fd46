namespace Ostrevia.Engine;

/// <summary>The kind of shadow that a mesh casts.</summary>
public enum Shadow
{
    None,

    /// <summary>A soft patch on the ground. It takes little time to draw, which suits the many vehicles and people in the streets.</summary>
    Soft,

    /// <summary>The true shadow that the mesh throws in the sun.</summary>
    True,
}

/// <summary>A mesh that stands in the world.</summary>
public class MeshNode(Mesh mesh) : Node3D, IDrawn
{
    internal Spot Spot;

    public Mesh Mesh { get; set => Change(ref field, value); } = mesh;

    /// <summary>
    /// Colours the parts of the mesh that ask for the first tint, such as walls. The opacity of this tint makes glows and clouds translucent.
    /// </summary>
    public Colour TintA { get; set => Change(ref field, value); } = Colour.White;

    /// <summary>Colours the parts of the mesh that ask for the second tint, such as roofs.</summary>
    public Colour TintB { get; set => Change(ref field, value); } = Colour.White;

    public Shadow Shadow { get; set => Change(ref field, value); } = Shadow.True;

    /// <summary>
    /// Whether the mesh moves now and then, and is so small that it costs less to draw it in each frame than to draw its surroundings anew
    /// whenever it starts or stops.
    /// </summary>
    public bool MovesOften { get; set => Change(ref field, value); }

    /// <summary>Whether the mesh keeps its colours while the rest of the world is dimmed.</summary>
    public bool StaysBright { get; set => Change(ref field, value); }

    /// <summary>Whether the mesh is drawn in bright red, whatever its own colours are.</summary>
    public bool IsRed { get; set => Change(ref field, value); }

    /// <summary>Whether one sees through the mesh to what lies behind it.</summary>
    public bool SeeThrough { get; set => Change(ref field, value); }

    void IDrawn.Show(Scene scene) => scene.Change(this);

    protected override void SwitchedOn() => World?.Scene?.Change(this);
    protected override void SwitchedOff() => World?.Scene?.Remove(this);

    protected override void PoseChanged()
    {
        if (IsOn) World?.Scene?.Change(this);
    }

    protected override void WorldChanged(World? before)
    {
        before?.Scene?.Remove(this);
        if (IsOn) World?.Scene?.Change(this);
    }

    void Change<T>(ref T part, T value)
    {
        if (EqualityComparer<T>.Default.Equals(part, value)) return;
        part = value;
        if (IsOn) World?.Scene?.Change(this);
    }
}
