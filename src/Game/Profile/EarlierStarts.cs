using System.IO.Hashing;
using System.Text;

namespace Ostrevia.Game;

/// <summary>
/// Remembers from start to start how the ones before have ended, until one reaches the city. A start is noted before it
/// loads: one that hangs or is killed cannot note anything afterwards.
/// </summary>
public sealed class EarlierStarts
{
    const string FileName = "starts.txt";

    /// <summary>The line of a start that was not heard of again.</summary>
    const string Begun = "begun";

    /// <summary>Begins the line of a start that has failed; the checksum of its save follows. It says nothing about other versions.</summary>
    static readonly string Failed = $"{GameVersion.Text} failed with ";

    readonly PlayerFolder _folder;
    readonly List<string> _lines;
    string? _running;

    public EarlierStarts(PlayerFolder folder)
    {
        _folder = folder;
        _lines = folder.ReadOrDefault(FileName, content => Encoding.ASCII.GetString(content).Split('\n').ToList()) ?? [];
        CutOff = _lines.Count(line => line == Begun);
    }

    /// <summary>How many starts in a row were cut off, for whatever reason, before this one.</summary>
    public int CutOff { get; }

    /// <summary>The game has failed with this save.</summary>
    public bool HasFailed(byte[] save) => _lines.Contains(Failed + NameOf(save));

    public void Begin(byte[] save)
    {
        _running = NameOf(save);
        _lines.Add(Begun);
        Write();
    }

    /// <summary>The running start has failed, and its save may be the cause. False when that could not be noted.</summary>
    public bool Fail()
    {
        if (_running is null) return false;
        _lines.RemoveAll(line => line == Begun);
        _lines.Add(Failed + _running);
        _running = null;
        return Write();
    }

    /// <summary>The game ends in good order while it still starts, which says nothing.</summary>
    public void Withdraw()
    {
        if (_running is null) return;
        _lines.Remove(Begun);
        _running = null;
        Write();
    }

    /// <summary>The next start begins with the latest save again.</summary>
    public void Forget()
    {
        _running = null;
        if (_lines.Count == 0) return;
        _lines.Clear();
        Write();
    }

    static string NameOf(byte[] save) => Convert.ToHexString(XxHash64.Hash(save));

    bool Write() => _folder.TryChange(FileName, _lines.Count == 0
        ? () => _folder.Delete(FileName)
        : () => _folder.Write(FileName, Encoding.ASCII.GetBytes(string.Join('\n', _lines))));
}
