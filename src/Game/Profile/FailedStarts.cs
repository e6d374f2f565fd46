using System.IO.Hashing;
using System.Runtime.InteropServices;
using System.Text;

namespace Ostrevia.Game;

/// <summary>
/// Remembers from start to start which saves did not get as far as the city, so that the next start opens another copy.
/// A start is noted before it loads: one that hangs or crashes cannot note anything afterwards.
/// </summary>
public sealed class FailedStarts
{
    const string FileName = "starts.txt";

    /// <summary>A start may be killed for reasons that have nothing to do with the save.</summary>
    const int UnfinishedStartsToGiveUp = 3;

    readonly PlayerFolder _folder;

    // The checksum of a save, once for each start with it.
    readonly List<string> _starts;
    string? _running;

    public FailedStarts(PlayerFolder folder)
    {
        _folder = folder;
        _starts = folder.ReadOrDefault(FileName, content => Encoding.ASCII.GetString(content).Split('\n').ToList()) ?? [];
    }

    public bool HasFailed(byte[] save) => CollectionsMarshal.AsSpan(_starts).Count(NameOf(save)) >= UnfinishedStartsToGiveUp;

    public void Begin(byte[] save)
    {
        _running = NameOf(save);
        _starts.Add(_running);
        Write();
    }

    /// <summary>The running start has failed. True when the next one will open another copy.</summary>
    public bool GiveUp()
    {
        if (_running is null) return false;
        _starts.AddRange(Enumerable.Repeat(_running, UnfinishedStartsToGiveUp));
        _running = null;
        return Write();
    }

    /// <summary>The game ends in good order; a start that is still running says nothing against its save.</summary>
    public void Withdraw()
    {
        if (_running is null) return;
        _starts.Remove(_running);
        _running = null;
        Write();
    }

    /// <summary>The next start begins with the latest save again.</summary>
    public void Clear()
    {
        _running = null;
        if (_starts.Count == 0) return;
        _starts.Clear();
        Write();
    }

    static string NameOf(byte[] save) => Convert.ToHexString(XxHash64.Hash(save));

    bool Write() => _folder.TryChange(FileName, _starts.Count == 0
        ? () => _folder.Delete(FileName)
        : () => _folder.Write(FileName, Encoding.ASCII.GetBytes(string.Join('\n', _starts))));
}
