using System.Numerics;
using Silk.NET.OpenGL;

namespace Ostrevia.Engine;

/// <summary>
/// Draws many different meshes with few draw calls. Their vertices are moved, tinted and copied into a few large meshes, called pages. This is
/// done anew each time the meshes are drawn.
/// </summary>
internal sealed unsafe class JoinedMeshes(GraphicsCard card) : IDisposable
{
    const int PageVertices = ushort.MaxValue, PageIndices = 3 * PageVertices;

    /// <summary>The instance with which pages are drawn. It neither moves nor tints them.</summary>
    public static readonly Instance AsTheyAre = Instance.At(Matrix4x4.Identity, 0xFFFFFFFF, 0x00FFFFFF);

    readonly List<CardArray>[] _pages = [.. Enumerable.Range(0, card.CopiesToWrite).Select(_ => new List<CardArray>())];
    Vertex[] _vertices = [];
    ushort[] _indices = [];
    int _vertexCount, _indexCount, _turn;

    /// <summary>The pages on the graphics card. Each takes one draw call.</summary>
    public List<(uint Array, int Indices)> Parts { get; } = [];

    /// <summary>How many draw calls the pages take, including the page that is being filled.</summary>
    public int DrawCalls => Parts.Count + (_indexCount > 0 ? 1 : 0);

    /// <summary>
    /// Whether instances can be copied into a page. A vertex has no room for an opacity or an emphasis. So instances cannot be copied if they
    /// are translucent, marked in red, or kept bright while the world is dimmed. Neither can a mesh that is larger than a page.
    /// </summary>
    public static bool CanTake(MeshData mesh, ReadOnlySpan<Instance> instances)
    {
        foreach (ref readonly var instance in instances)
            if (instance.TintA >> 24 != 255 || instance.TintB >> 24 != 0) return false;
        return mesh.Vertices.Length <= PageVertices && mesh.Indices is { Short: not null, Count: <= PageIndices };
    }

    public void Clear()
    {
        Parts.Clear();
        _turn = (_turn + 1) % _pages.Length;
    }

    public void Add(MeshData mesh, in Instance instance, bool mirrored)
    {
        if (_vertices.Length == 0)
        {
            _vertices = new Vertex[PageVertices];
            _indices = new ushort[PageIndices];
        }

        if (_vertexCount + mesh.Vertices.Length > PageVertices || _indexCount + mesh.Indices.Count > PageIndices) Upload();

        // A mirrored mesh would show the inside of its triangles. So their corners are copied in reverse order.
        ushort[] indices = mesh.Indices.Short!;
        for (int i = 0; i < indices.Length; i++) _indices[_indexCount++] = (ushort)(_vertexCount + indices[mirrored ? indices.Length - 1 - i : i]);
        instance.Apply(mesh.Vertices, _vertices.AsSpan(_vertexCount));
        _vertexCount += mesh.Vertices.Length;
    }

    /// <summary>Hands the page that is being filled to the graphics card, and begins the next.</summary>
    public void Upload()
    {
        if (_indexCount == 0) return;
        var pages = _pages[_turn];
        if (pages.Count == Parts.Count) pages.Add(CardArray.Load(card, _vertices, _indices, changes: true));

        var page = pages[Parts.Count];
        card.BindVertexArray(page.Array);
        card.BindBuffer(BufferTargetARB.ArrayBuffer, page.Vertices);
        fixed (Vertex* data = _vertices) card.BufferSubData(BufferTargetARB.ArrayBuffer, 0, (nuint)(_vertexCount * sizeof(Vertex)), data);
        fixed (ushort* data = _indices) card.BufferSubData(BufferTargetARB.ElementArrayBuffer, 0, (nuint)(_indexCount * sizeof(ushort)), data);
        Parts.Add((page.Array, _indexCount));
        _vertexCount = 0;
        _indexCount = 0;
    }

    public void Dispose()
    {
        if (card.IsGone) return;
        foreach (var page in _pages.SelectMany(pages => pages)) page.Delete(card);
    }
}
