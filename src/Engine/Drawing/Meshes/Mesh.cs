using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>How light falls on a mesh. Each material has a fragment shader of the same name.</summary>
public enum Material
{
    /// <summary>Closed solids in sun and shade.</summary>
    Solid,

    /// <summary>Lawn, which turns to sand near water. The distance to the water is stored in the shade of the corners.</summary>
    Ground,

    /// <summary>Water. The distance to the shore is stored in the shade of the corners.</summary>
    Water,

    /// <summary>An invisible surface that shows only the shadows that fall on it.</summary>
    Shade,

    /// <summary>Trails, whirling blades, sparks and streaks of air. They are unlit, and the shade of their corners is their opacity.</summary>
    Glow,

    /// <summary>Soft balls that thin out towards their edge: clouds and smoke.</summary>
    Cloud,
}

/// <summary>The forms of a mesh, from near to far: its levels of detail.</summary>
internal enum Detail { Fine, Far, Bare, Distant }

/// <summary>A shape that can be drawn. Make each mesh only once and share it: all nodes with the same mesh are drawn together.</summary>
/// <param name="fine">the form that is seen from near by</param>
/// <param name="far">a coarser form for the distance; null keeps the fine form</param>
public sealed class Mesh(MeshData fine, MeshData? far = null, Material material = Material.Solid)
{
    readonly MeshBuffers?[] _buffers = new MeshBuffers?[4];
    readonly Lazy<MeshData> _bare = new(() => Coarsening.Of(far ?? fine));
    GraphicsCard? _card;

    public MeshData Fine { get; } = fine;
    public MeshData? Far { get; } = far;
    public Material Material { get; } = material;

    /// <summary>
    /// The distance from the camera at which the coarser form takes over, in units. A view may use a shorter distance to save triangles, or a
    /// longer one to look better.
    /// </summary>
    public float FarFrom { get; init; } = 75;

    /// <summary>
    /// The distance in units from which the mesh is not drawn at all. This suits small things such as tufts of grass and flowers.
    /// </summary>
    public float HiddenFrom { get; init; } = float.MaxValue;

    /// <summary>
    /// The distance in units from which a tree of a forest is drawn only as its crown, and is left out where other trees or the haze hide it.
    /// </summary>
    public float CrownFrom { get; init; } = float.MaxValue;

    internal bool IsTree => CrownFrom < float.MaxValue;

    /// <summary>
    /// The form without bevels and small parts. It is drawn when a view holds too many triangles, and for shadows without details.
    /// </summary>
    internal MeshData Bare => _bare.Value;

    internal bool HasBareForm => Far is not null && !IsTree && Material is Material.Solid;

    /// <summary>Whether the bare form has been made. Making it takes a moment, so shadows use another form until then.</summary>
    internal bool HasBareFormReady => HasBareForm && _bare.IsValueCreated;

    public Bounds Bounds { get; } = Bounds.Around(fine.Vertices);

    /// <summary>Returns a form of the mesh on the graphics card. The form is copied there when it is first needed.</summary>
    internal MeshBuffers On(GraphicsCard card, Detail detail)
    {
        if (_card is null && HasBareForm) MakeBareFormAhead();
        if (_card != card) Array.Clear(_buffers);
        _card = card;
        return _buffers[(int)detail] ??= new(card, detail switch
        {
            Detail.Fine => Fine,
            Detail.Far => Far ?? Fine,
            Detail.Bare => Bare,
            _ => Crown.Of(Far ?? Fine),
        });
    }

    internal bool IsOnCard => Array.Exists(_buffers, form => form is not null);

    /// <summary>Frees the room of this mesh on the graphics card until it is drawn again.</summary>
    internal void LeaveCard()
    {
        foreach (var form in _buffers) form?.Dispose();
        Array.Clear(_buffers);
    }

    /// <summary>Makes the bare form on another thread. Otherwise the bare forms of a whole town would have to be made in one frame.</summary>
    void MakeBareFormAhead() => Task.Run(() => _bare.Value);
}

/// <summary>A box whose sides are parallel to the axes.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public Vector3 Centre => (Min + Max) / 2;
    public Vector3 Size => Max - Min;

    /// <summary>Half of the diagonal of the box.</summary>
    public float Radius => Size.Length() / 2;

    public static Bounds Around(ReadOnlySpan<Vertex> vertices)
    {
        if (vertices.IsEmpty) return default;
        var (min, max) = (vertices[0].Position, vertices[0].Position);
        foreach (ref readonly var vertex in vertices)
            (min, max) = (Vector3.Min(min, vertex.Position), Vector3.Max(max, vertex.Position));
        return new(min, max);
    }
}
