/*
 * Checks that the meshes made by Clay are closed skins whose faces look outwards. Each shape is
 * built in each place, near and far, then turned into a mesh and judged by its signed volume and
 * by its normals. A separate test cuts a box into short edges and looks for gaps. The helpers at
 * the end read a mesh as plain triangles, three indices to a face.
 */
using System.Numerics;

namespace Ostrevia.Art.Tests;

public sealed class ShapeTests
{
    static readonly Paint Paint = 0xFFFFFF;

    static readonly Dictionary<string, Action<Clay>> Shapes = new()
    {
        ["box"] = clay => clay.Box(Paint, 1, 2, 3),
        ["soft box"] = clay => clay.Box(Paint, 1, 2, 3, .3),
        ["bevel beyond its corners"] = clay => clay.Floating(Paint, Outline.Rectangle(2, 1, .04), (0, 0), (0, .25), (.05, .3)),
        ["cylinder"] = clay => clay.Cylinder(Paint, 1, 2),
        ["cone"] = clay => clay.Cone(Paint, 1, 2),
        ["ball"] = clay => clay.Ball(Paint, 1),
        ["torus"] = clay => clay.Torus(Paint, 1, .3),
        ["lump"] = clay => clay.Blob(Paint, 1, 2, 1),
        ["tube"] = clay => clay.Tube(Paint, .2, (0, 0, 0), (0, 1, 0), (1, 1, 1)),
        ["loft"] = clay => clay.Loft(Paint, clay.Rib(1, 1, 1), clay.Rib(0, 2, 1), clay.Rib(-1, 1, 1)),
        ["gable"] = clay => clay.GableBody(Paint, 3, 2, 1, 1),
        ["roof"] = clay => clay.GableRoof(Paint, 3, 2, 1),
        ["angle"] = clay => clay.Solid(Paint, Outline.Polygon(.1, 3, (0, 0), (3, 0), (3, 3), (2, 3), (2, 1), (0, 1)), 50, true, true, (0, 0), (0, 1)),
        ["letters"] = clay => clay.Text("OSTREVIA 0389", 1, Paint),
    };

    /// <summary>
    /// Mirroring reverses the order of a face's corners, and uneven scaling tilts normals, so these
    /// places reveal faults that a plain one hides.
    /// </summary>
    static readonly Dictionary<string, Func<Clay, Clay>> Places = new()
    {
        ["plain"] = clay => clay.At(1, 2, 3, 40),
        ["mirrored"] = clay => clay.Mirrored,
        ["upright"] = clay => clay.Upright,
        ["mirrored sideways"] = clay => clay.Mirrored.Sideways,
        ["uneven"] = clay => clay.Tilted(20, 10).Scaled(1, 2, 3),
    };

    /// <summary>
    /// The cases carry names instead of delegates, so that a failing one can be read in the test
    /// report.
    /// </summary>
    public static TheoryData<string, string> All => [.. from shape in Shapes.Keys from place in Places.Keys select (shape, place)];

    /// <summary>A face that looks inwards would be a hole on the screen.</summary>
    [Theory, MemberData(nameof(All))]
    public void EveryFaceLooksOutwards(string shape, string place)
    {
        foreach (bool far in (bool[])[false, true])
        {
            var casting = new Casting(far);
            Shapes[shape](Places[place](new Clay(casting)));
            var mesh = casting.Parts[0].Lump.ToMesh();
            // A skin turned inside out has a negative volume, so this catches wrong winding as a
            // whole; the next check compares each face with its normals.
            Assert.True(Volume(mesh) > .01, $"far: {far}, volume {Volume(mesh)}");
            Assert.All(Faces(mesh), face => Assert.True(Vector3.Dot(face.Outwards, face.Light) > 0, "lit from the wrong side"));
        }
    }

    [Fact]
    public void EdgesAreCutWithoutGaps()
    {
        var casting = new Casting(far: false);
        new Clay(casting).Box(Paint, 9, 5, 7);
        var lump = casting.Parts[0].Lump;
        double before = Volume(lump.ToMesh());
        lump.Cut(1);
        var mesh = lump.ToMesh();

        Assert.Equal(before, Volume(mesh), .01);
        // The extra .001 allows for rounding where an edge is cut to just the longest length.
        Assert.All(Edges(mesh), edge => Assert.True((edge.A - edge.B).Length() <= 1.001f));

        // In a whole skin each edge stands twice, once each way.
        Assert.All(
            Edges(mesh).GroupBy(edge => (Vector3.Min(edge.A, edge.B) + Vector3.Max(edge.A, edge.B) * 7, edge.A + edge.B)),
            same => Assert.Equal(0, same.Count() % 2));
    }

    /// <summary>
    /// Adds up the signed tetrahedra between the origin and each face. Corners (1, 0, 0), (0, 1,
    /// 0), (0, 0, 1) give 1/6, and two of them swapped give -1/6. In a closed skin the parts
    /// outside cancel out, wherever the origin lies.
    /// </summary>
    static double Volume(
        MeshData mesh) => Corners(mesh).Chunk(3).Sum(face => Vector3.Dot(face[0].Position, Vector3.Cross(face[1].Position, face[2].Position)) / 6);

    static IEnumerable<Vertex> Corners(MeshData mesh) => mesh.Indices.Select(index => mesh.Vertices[index]);

    /// <summary>
    /// Edges are given by position, not by index, because neighbouring faces may have separate
    /// vertices at the same place.
    /// </summary>
    static IEnumerable<(Vector3 A, Vector3 B)> Edges(MeshData mesh) =>
        from face in Corners(mesh).Chunk(3) from i in Enumerable.Range(0, 3) select (face[i].Position, face[(i + 1) % 3].Position);

    /// <summary>
    /// The cross product is twice the face's area in length. Slivers of almost no area are left
    /// out, as their direction is mere rounding.
    /// </summary>
    static IEnumerable<(Vector3 Outwards, Vector3 Light)> Faces(MeshData mesh) =>
        from face in Corners(mesh).Chunk(3)
        let outwards = Vector3.Cross(face[1].Position - face[0].Position, face[2].Position - face[0].Position)
        where outwards.Length() > 1e-4f
        select (outwards, face.Aggregate(Vector3.Zero, (sum, corner) => sum + Lump.Unpack(corner.Normal)));
}
