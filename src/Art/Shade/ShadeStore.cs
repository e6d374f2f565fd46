using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>
/// Bakes the shade of each mesh once. The build of the assets bakes the shade of all models and saves it in a file. The game finds the shade of
/// a mesh in that file by the form of the mesh.
/// </summary>
public sealed class ShadeStore
{
    const int MostCorners = 1 << 22;

    readonly ConcurrentDictionary<UInt128, byte[]> _saved = [], _used = [];

    /// <param name="file">the file in which an earlier run has saved its shade; null for none</param>
    public ShadeStore(string? file = null)
    {
        if (!File.Exists(file)) return;
        try
        {
            Read(file);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The shade of models is baked anew: {exception.Message}");
        }
    }

    public static ShadeStore FromAssets() => new(Path.Combine(AssetFolder.Path ?? "", "shade"));

    /// <summary>Saves the shade of all meshes that this object has shaded. A running game can go on reading the old file.</summary>
    public void Save(string file)
    {
        string unfinished = file + ".new";
        using (var writer = new BinaryWriter(File.Create(unfinished)))
        {
            foreach (var (key, shade) in _used)
            {
                writer.Write((ulong)(key >> 64));
                writer.Write((ulong)key);
                writer.Write(shade.Length);
                writer.Write(shade);
            }
        }

        File.Move(unfinished, file, overwrite: true);
    }

    /// <summary>Writes the shade into the colours of the mesh's corners.</summary>
    internal void Shade(MeshData mesh, int rays, float reach, float ground)
    {
        var key = KeyOf(mesh, rays, reach, ground);
        if (!_saved.TryGetValue(key, out byte[]? shade) || shade.Length != mesh.Vertices.Length) shade = Shading.Of(mesh, rays, reach, ground);
        _used[key] = shade;
        for (int i = 0; i < shade.Length; i++) mesh.Vertices[i].Colour = mesh.Vertices[i].Colour & 0xFFFFFF | (uint)shade[i] << 24;
    }

    static UInt128 KeyOf(MeshData mesh, int rays, float reach, float ground)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(MemoryMarshal.AsBytes(mesh.Vertices.AsSpan()));
        hash.AppendData(MemoryMarshal.AsBytes(mesh.Indices.ToArray().AsSpan()));
        hash.AppendData(MemoryMarshal.AsBytes<float>([rays, reach, ground]));
        return MemoryMarshal.Read<UInt128>(hash.GetHashAndReset());
    }

    void Read(string file)
    {
        using var reader = new BinaryReader(new MemoryStream(File.ReadAllBytes(file)));
        var stream = reader.BaseStream;
        while (stream.Length - stream.Position > 20)
        {
            var key = new UInt128(reader.ReadUInt64(), reader.ReadUInt64());
            int count = reader.ReadInt32();
            if (count is < 0 or > MostCorners || count > stream.Length - stream.Position) return;
            _saved[key] = reader.ReadBytes(count);
        }
    }
}
