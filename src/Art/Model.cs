using System.Numerics;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>A piece of a model that can move by itself: the body, named "", or a door, a rotor, a crane's arm.</summary>
/// <param name="Pivot">where the piece sits in the model and turns</param>
/// <param name="Near">as seen from close by</param>
/// <param name="Far">the same with the fewest triangles</param>
public sealed record ModelPart(string Name, Matrix4x4 Pivot, MeshData Near, MeshData Far);

/// <summary>A solid made of shapes, with its shade baked in.</summary>
public sealed record Model(string Name, IReadOnlyList<ModelPart> Parts)
{
    const float FarEdge = 4;
    const int NearRays = 40, FarRays = 24;

    public int Triangles => Parts.Sum(part => part.Near.Triangles);

    internal static Model Make(string name, Action<Clay> method, float reach, float edge)
    {
        var near = Cast(method, far: false);
        var far = Cast(method, far: true);
        var parts = near.Parts.Select((part, i) => new ModelPart(part.Name, part.Pivot,
            Finish(part.Lump, edge, NearRays, reach, part.Pivot), Finish(far.Parts[i].Lump, Math.Max(edge, FarEdge), FarRays, reach, part.Pivot)));
        return new(name, [.. parts]);
    }

    static Casting Cast(Action<Clay> method, bool far)
    {
        var casting = new Casting(far);
        method(new(casting));
        return casting;
    }

    static MeshData Finish(Lump lump, float edge, int rays, float reach, Matrix4x4 pivot)
    {
        lump.Cut(edge);
        var mesh = lump.ToMesh();
        byte[] shade = Shading.Of(mesh, rays, reach, -pivot.M42);
        for (int i = 0; i < shade.Length; i++) mesh.Vertices[i].Colour |= (uint)shade[i] << 24;
        return mesh;
    }
}
