using System.Numerics;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>
/// A piece of a model that can move by itself, such as a door, a rotor or a crane's arm. The body is a piece, too; its name is "".
/// </summary>
/// <param name="Above">the number of the piece to which this piece is fixed; the body is fixed to none and has -1</param>
/// <param name="Pivot">the place of this piece on the piece above it, about which this piece turns</param>
/// <param name="Off">whether the piece is hidden until the game switches it on</param>
public sealed record ModelPart(string Name, int Above, Matrix4x4 Pivot, bool Off, Mesh Mesh);

/// <summary>A model that is made of shapes. The colours of its corners also say how much shade lies there.</summary>
public sealed record Model(string Name, IReadOnlyList<ModelPart> Parts)
{
    const float FarEdge = 4;
    const int NearRays = 40, FarRays = 24;

    /// <summary>
    /// Small bodies and parts, such as people, hooks and doors, are hidden when they are far away. Nobody would see them there, but each kind
    /// would cost a draw call. The first two numbers are the largest radii of such bodies and parts, the third is the distance from which on
    /// they are hidden, all in units.
    /// </summary>
    const float SmallBody = 0.9f, SmallPart = 2.2f, SmallHiddenFrom = 205;

    internal static Model Make(string name, Action<Clay> method, float reach, float edge)
    {
        var near = Cast(method, far: false).Parts;
        var far = Cast(method, far: true).Parts;
        var parts = new ModelPart[near.Count];
        for (int i = 0; i < parts.Length; i++)
        {
            var part = near[i];
            float ground = GroundBelow(near, i);
            bool isSolid = part.Material is Material.Solid;
            var fine = isSolid ? Finish(part.Lump, edge, NearRays, reach, ground) : ByGlow(part.Lump.ToMesh());
            var coarse = isSolid ? Finish(far[i].Lump, Math.Max(edge, FarEdge), FarRays, reach, ground) : ByGlow(far[i].Lump.ToMesh());
            bool isSmall = Bounds.Around(fine.Vertices).Radius < (part.Above < 0 ? SmallBody : SmallPart);
            var mesh = new Mesh(fine, coarse, part.Material) { HiddenFrom = isSmall ? SmallHiddenFrom : float.MaxValue };
            parts[i] = new(part.Name, part.Above, part.Pivot, part.Off, mesh);
        }

        return new(name, parts);
    }

    internal static IEnumerable<string> PiecesOf(Action<Clay> method) => Cast(method, far: true).Parts.Select(part => part.Name);

    static MeshData ByGlow(MeshData mesh)
    {
        for (int i = 0; i < mesh.Vertices.Length; i++) mesh.Vertices[i].Colour |= (mesh.Vertices[i].Traits >> 16 & 255) << 24;
        return mesh;
    }

    static Casting Cast(Action<Clay> method, bool far)
    {
        var casting = new Casting(far);
        method(new(casting));
        return casting;
    }

    /// <summary>Returns the height of the ground, measured from the origin of a part.</summary>
    static float GroundBelow(List<Casting.Part> parts, int part)
    {
        float height = 0;
        for (int i = part; i >= 0; i = parts[i].Above) height += parts[i].Pivot.M42;
        return -height;
    }

    static MeshData Finish(Lump lump, float edge, int rays, float reach, float ground)
    {
        lump.Cut(edge);
        var mesh = lump.ToMesh();
        if (Models.Shades is { } shades) shades.Shade(mesh, rays, reach, ground);
        else for (int i = 0; i < mesh.Vertices.Length; i++) mesh.Vertices[i].Colour |= 0xFF000000;
        return mesh;
    }
}
