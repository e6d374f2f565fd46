using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>
/// Bakes the shade of meshes, each once: what was baked is kept in a file and found again by the form of the mesh.
/// The file can be deleted at any time.
/// </summary>
public sealed class ShadeStore
{
    const int MostCorners = 1 << 22;
    const long LargestFile = 256 << 20;

    readonly ConcurrentDictionary<UInt128, byte[]> _known = [];
    readonly string? _file;
    readonly Lock _writing = new();

    /// <param name="file">none: nothing is kept</param>
    public ShadeStore(string? file = null)
    {
        _file = file;
        if (file is null || !File.Exists(file)) return;
        try
        {
            Read(file);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The shade of models is baked anew: {exception.Message}");
            _file = null;
        }
    }

    /// <summary>Writes the shade into the corners of a mesh.</summary>
    internal void Shade(MeshData mesh, int rays, float reach, float ground)
    {
        var key = KeyOf(mesh, rays, reach, ground);
        if (!_known.TryGetValue(key, out byte[]? shade) || shade.Length != mesh.Vertices.Length)
        {
            shade = Shading.Of(mesh, rays, reach, ground);
            _known[key] = shade;
            Keep(key, shade);
        }

        for (int i = 0; i < shade.Length; i++) mesh.Vertices[i].Colour = mesh.Vertices[i].Colour & 0xFFFFFF | (uint)shade[i] << 24;
    }

    static UInt128 KeyOf(MeshData mesh, int rays, float reach, float ground)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(MemoryMarshal.AsBytes(mesh.Vertices.AsSpan()));
        hash.AppendData(MemoryMarshal.AsBytes(mesh.Indices.AsSpan()));
        hash.AppendData(MemoryMarshal.AsBytes<float>([rays, reach, ground]));
        return MemoryMarshal.Read<UInt128>(hash.GetHashAndReset());
    }

    void Read(string file)
    {
        using var stream = File.Open(file, FileMode.Open, FileAccess.ReadWrite);
        if (stream.Length > LargestFile) stream.SetLength(0);
        using var reader = new BinaryReader(stream);
        long whole = 0;
        while (stream.Length - whole > 20)
        {
            var key = new UInt128(reader.ReadUInt64(), reader.ReadUInt64());
            int count = reader.ReadInt32();
            if (count is < 0 or > MostCorners || count > stream.Length - stream.Position) break;
            _known[key] = reader.ReadBytes(count);
            whole = stream.Position;
        }

        // The game may have ended in the middle of the last one.
        stream.SetLength(whole);
    }

    void Keep(UInt128 key, byte[] shade)
    {
        if (_file is null) return;
        lock (_writing)
        {
            try
            {
                using var writer = new BinaryWriter(File.Open(_file, FileMode.Append));
                writer.Write((ulong)(key >> 64));
                writer.Write((ulong)key);
                writer.Write(shade.Length);
                writer.Write(shade);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"The shade of a model could not be kept: {exception.Message}");
            }
        }
    }
}
