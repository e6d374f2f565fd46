using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// Makes a coarser form of a mesh that is seen from afar, without bevels and round edges. The method is edge collapse with a quadric error: one
/// end of a short edge is moved to the other end if it stays near all the planes in which it lay. Borders between colours count as planes, too.
/// </summary>
internal sealed class Coarsening
{
    /// <summary>
    /// How far a corner may leave a plane of weight 1, and the length of the longest edge that may be removed, both in units of the world.
    /// Longer edges are kept because they carry the baked shade.
    /// </summary>
    const float Tolerance = 0.25f, LongestEdge = 2.5f;

    /// <summary>
    /// These weights keep faces in place if they are large, or level and near the ground. Otherwise windows would sink into walls, and markings
    /// into the pavement.
    /// </summary>
    const float WeightOfSquareUnit = 6, WeightOfPaving = 400, PavingBelow = 0.4f;

    const int Rounds = 6;

    readonly Vertex[] _vertices;
    readonly int[] _indices;

    // Vertices in the same place form one corner. The number of a corner is that of its first vertex.
    readonly int[] _cornerOf;
    readonly Matrix4x4[] _planes;
    readonly List<int>[] _triangles;

    Coarsening(MeshData mesh)
    {
        _vertices = mesh.Vertices;
        _indices = [.. mesh.Indices];
        _cornerOf = mesh.FirstInSamePlace();
        _planes = new Matrix4x4[_vertices.Length];
        _triangles = new List<int>[_vertices.Length];
        for (int i = 0; i < _indices.Length; i++) (_triangles[CornerAt(i)] ??= []).Add(i - i % 3);
    }

    /// <summary>Makes the coarser form of a mesh. A mesh of which nothing would be left stays as it is.</summary>
    public static MeshData Of(MeshData mesh)
    {
        var work = new Coarsening(mesh);
        work.FindPlanes();
        for (int round = 0; round < Rounds; round++) work.PullEdges();
        var coarse = work.ToMesh();
        return coarse.Triangles == 0 ? mesh : coarse;
    }

    static int Next(int index) => index % 3 == 2 ? index - 2 : index + 1;

    int CornerAt(int index) => _cornerOf[_indices[index]];

    Vector3 PlaceAt(int index) => _vertices[CornerAt(index)].Position;

    bool IsGone(int triangle) =>
        CornerAt(triangle) == CornerAt(triangle + 1) || CornerAt(triangle) == CornerAt(triangle + 2) || CornerAt(triangle + 1) == CornerAt(triangle + 2);

    /// <summary>Returns the normal of the triangle to which this index belongs. Its length is twice the area of the triangle.</summary>
    Vector3 NormalAt(int index) => Vector3.Cross(PlaceAt(Next(index)) - PlaceAt(index), PlaceAt(Next(Next(index))) - PlaceAt(index));

    void FindPlanes()
    {
        var edges = new HashSet<(int From, int To, uint Paint)>(_indices.Length);
        for (int i = 0; i < _indices.Length; i++) edges.Add((CornerAt(i), CornerAt(Next(i)), PaintAt(i)));
        for (int i = 0; i < _indices.Length; i++)
        {
            float area = NormalAt(i).Length() / 2;
            if (area < 1e-8f) continue;
            var normal = NormalAt(i) / (2 * area);
            bool isPaving = normal.Y > 0.99f && PlaceAt(i).Y < PavingBelow;
            AddPlane(i, normal, isPaving ? WeightOfPaving : 0.5f + WeightOfSquareUnit * area);
            if (edges.Contains((CornerAt(Next(i)), CornerAt(i), PaintAt(i)))) continue;

            var across = Vector3.Normalize(Vector3.Cross(normal, PlaceAt(Next(i)) - PlaceAt(i)));
            AddPlane(i, across, isPaving ? WeightOfPaving : 1);
            AddPlane(Next(i), across, isPaving ? WeightOfPaving : 1);
        }

        uint PaintAt(int index) => _vertices[_indices[index]].Colour & 0xFFFFFF;
    }

    /// <summary>
    /// Adds a plane to the quadric of a corner. The quadric is a matrix that gives the weighted sum of the squared distances between a place
    /// and all planes of the corner. Places are measured from the corner.
    /// </summary>
    void AddPlane(int index, Vector3 normal, float weight)
    {
        var plane = new Vector4(normal, 0);
        _planes[CornerAt(index)] += Matrix4x4.Create(plane * plane.X, plane * plane.Y, plane * plane.Z, Vector4.Zero) * weight;
    }

    /// <summary>Removes short edges, beginning with those that change the mesh least. Each corner takes part at most once in a call.</summary>
    void PullEdges()
    {
        var pulls = new PriorityQueue<(int From, int To), float>();
        for (int i = 0; i < _indices.Length; i++)
        {
            if (IsGone(i - i % 3)) continue;
            var way = new Vector4(PlaceAt(Next(i)) - PlaceAt(i), 1);
            float error = Vector4.Dot(way, Vector4.Transform(way, _planes[CornerAt(i)]));
            if (error < Tolerance * Tolerance && way.AsVector3().Length() < LongestEdge) pulls.Enqueue((CornerAt(i), CornerAt(Next(i))), error);
        }

        var tookPart = new bool[_vertices.Length];
        while (pulls.TryDequeue(out var pull, out _))
        {
            if (tookPart[pull.From] || tookPart[pull.To] || TurnsAFaceOver(pull.From, pull.To)) continue;
            tookPart[pull.From] = tookPart[pull.To] = true;
            Pull(pull.From, pull.To);
        }
    }

    bool TurnsAFaceOver(int from, int to)
    {
        foreach (int triangle in _triangles[from])
        {
            if (IsGone(triangle)) continue;
            int moved = IndexOf(from, triangle), second = Next(moved), third = Next(second);
            if (CornerAt(second) == to || CornerAt(third) == to) continue;
            var after = Vector3.Cross(PlaceAt(second) - _vertices[to].Position, PlaceAt(third) - _vertices[to].Position);
            if (Vector3.Dot(after, NormalAt(moved)) <= 0) return true;
        }

        return false;
    }

    int IndexOf(int corner, int triangle) => CornerAt(triangle) == corner ? triangle : CornerAt(triangle + 1) == corner ? triangle + 1 : triangle + 2;

    void Pull(int from, int to)
    {
        _triangles[from].RemoveAll(IsGone);
        foreach (int triangle in _triangles[from])
            for (int i = triangle; i < triangle + 3; i++)
                if (CornerAt(i) == from) _cornerOf[_indices[i]] = to;
        _triangles[to].AddRange(_triangles[from]);

        var shift = Matrix4x4.CreateTranslation(_vertices[to].Position - _vertices[from].Position);
        _planes[to] += shift * _planes[from] * Matrix4x4.Transpose(shift);
    }

    /// <summary>
    /// Makes a mesh of the triangles that are left. Vertices keep their colours and normals, and unused vertices are left out.
    /// </summary>
    MeshData ToMesh()
    {
        var numbers = new Dictionary<int, int>();
        var vertices = new List<Vertex>();
        var indices = new List<int>();
        for (int i = 0; i < _indices.Length; i++)
        {
            if (IsGone(i - i % 3)) continue;
            if (numbers.TryAdd(_indices[i], vertices.Count)) vertices.Add(_vertices[_indices[i]] with { Position = PlaceAt(i) });
            indices.Add(numbers[_indices[i]]);
        }

        return new([.. vertices], [.. indices]);
    }
}
