using System.Buffers.Binary;
using System.IO.Hashing;

namespace Ostrevia.Game;

/// <summary>
/// A private profile as it is saved on this computer. A seal follows its content: the version of the game that has saved it, a mark, and the
/// checksum of everything before. Servers get the content without the seal.
/// </summary>
/// <param name="Content">the header and all containers</param>
/// <param name="SavedBy">the version of the game that has saved the file; null for a file without a good seal</param>
/// <param name="IsDamaged">whether a damaged seal, or something else, follows the content</param>
public sealed record SaveFile(byte[] Content, Version? SavedBy, bool IsDamaged = false)
{
    const int VersionLength = 3 * sizeof(int);
    const int MarkLength = 4;
    const int ChecksumLength = sizeof(ulong);
    const int SealLength = VersionLength + MarkLength + ChecksumLength;

    static ReadOnlySpan<byte> Mark => "SEAL"u8;

    public bool IsFromNewerGame => SavedBy > GameVersion.Current;

    public static byte[] Seal(byte[] content, Version savedBy)
    {
        byte[] file = [.. content, .. new byte[SealLength]];
        var seal = file.AsSpan(content.Length);
        BinaryPrimitives.WriteInt32BigEndian(seal, savedBy.Major);
        BinaryPrimitives.WriteInt32BigEndian(seal[4..], savedBy.Minor);
        BinaryPrimitives.WriteInt32BigEndian(seal[8..], savedBy.Build);
        Mark.CopyTo(seal[VersionLength..]);
        XxHash64.Hash(file.AsSpan(..^ChecksumLength), file.AsSpan(^ChecksumLength..));
        return file;
    }

    /// <summary>Opens a saved file. Throws when a container is cut off.</summary>
    public static SaveFile Open(byte[] file)
    {
        if (!HasSeal(file))
        {
            byte[] content = file[..ProfileSerializer.FindEnd(file)];
            return new(content, SavedBy: null, IsDamaged: content.Length < file.Length);
        }

        var seal = file.AsSpan(^SealLength..);
        var savedBy = new Version(
            BinaryPrimitives.ReadInt32BigEndian(seal),
            BinaryPrimitives.ReadInt32BigEndian(seal[4..]),
            BinaryPrimitives.ReadInt32BigEndian(seal[8..]),
            0);
        return new(file[..^SealLength], savedBy);
    }

    static bool HasSeal(byte[] file) =>
        file.Length >= SealLength
        && file.AsSpan(..^ChecksumLength).EndsWith(Mark)
        && file.AsSpan().EndsWith(XxHash64.Hash(file.AsSpan(..^ChecksumLength)));
}
