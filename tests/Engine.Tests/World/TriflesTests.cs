/*
 * Checks that Trifles.Without drops a tiny triangle only if it is loose and something larger
 * remains.
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public class TriflesTests
{
    static readonly Vector3[] Wall = [new(0, 0, 0), new(4, 0, 0), new(0, 4, 0)];

    [Theory]
    [InlineData(4, 2)] // the wall's own bevel
    [InlineData(5, 1)] // a flower beside it
    public void ASmallTriangleGoesOnlyIfItIsLoose(float x, int kept) => Assert.Equal(kept, Trifles.Without(MeshOf([.. Wall, .. SpeckAt(x)])).Triangles);

    [Fact]
    public void ASmallModelDoesNotVanish() => Assert.Equal(1, Trifles.Without(MeshOf(SpeckAt(0))).Triangles);

    static Vector3[] SpeckAt(float x) => [new(x, 0, 0), new(x + 0.1f, 0, 0), new(x, 0.1f, 0)];

    static MeshData MeshOf(Vector3[] corners) => new([.. corners.Select(corner => new Vertex(corner, 0, 0, 0))], [.. Enumerable.Range(0, corners.Length)]);
}
