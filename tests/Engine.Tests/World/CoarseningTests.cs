/*
 * Checks that Coarsening.Of lowers the triangle count while shape and colours survive. Sheet
 * builds a grid in which no two triangles share a vertex, and the tests compare the result with
 * it. AreaOf stands in for the shape, since a lost edge changes the area.
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public class CoarseningTests
{
    const int Cells = 8;

    [Fact]
    public void AWallLosesTrianglesButKeepsItsOutlineAndTheBorderBetweenItsColours()
    {
        var fine = Sheet((x, y) => new(x, y, 0), column => column < 3 ? 1u : 2u);
        var coarse = Coarsening.Of(fine);

        // The 8 by 8 cells give 128 triangles, so at most 42 may remain. Two rectangles of
        // different colours need at least 4.
        Assert.InRange(coarse.Triangles, 4, fine.Triangles / 3);
        Assert.Equal(3 * Cells, AreaOf(coarse, 1), 0.001);
        Assert.Equal(5 * Cells, AreaOf(coarse, 2), 0.001);
    }

    [Fact]
    public void ARoofKeepsItsRidge()
    {
        var fine = Sheet((x, y) => new(x, y, 4 - MathF.Abs(x - 4)), _ => 1);
        Assert.Equal(AreaOf(fine, 1), AreaOf(Coarsening.Of(fine), 1), 0.001);
    }

    [Fact]
    public void ASmallModelDoesNotVanish() => Assert.NotEqual(0, Coarsening.Of(Sheet((x, y) => new Vector3(x, y, 0) / 500, _ => 1)).Triangles);

    static MeshData Sheet(Func<float, float, Vector3> place, Func<int, uint> colourOfColumn)
    {
        (int X, int Y)[] square = [(0, 0), (1, 0), (1, 1), (0, 0), (1, 1), (0, 1)];
        Vertex[] vertices =
        [
            .. from x in Enumerable.Range(0, Cells)
               from y in Enumerable.Range(0, Cells)
               from corner in square
               select new Vertex(place(x + corner.X, y + corner.Y), 0, colourOfColumn(x), 0),
        ];
        return new(vertices, [.. Enumerable.Range(0, vertices.Length)]);
    }

    /// <summary>
    /// Colour is filtered before corners are grouped by three, so a triangle with corners of two
    /// colours would upset the groups after it.
    /// </summary>
    static float AreaOf(MeshData mesh, uint colour) => mesh.Indices
        .Select(index => mesh.Vertices[index])
        .Where(vertex => vertex.Colour == colour)
        .Select(vertex => vertex.Position)
        .Chunk(3)
        .Sum(corners => Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]).Length() / 2);
}
