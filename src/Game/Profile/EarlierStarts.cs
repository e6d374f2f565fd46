using System.IO.Hashing;
using System.Text;

namespace Ostrevia.Game;

/// <summary>
/// Remembers how the last starts have ended, until one reaches the city. Each start is noted before it loads, since a start that hangs or is
/// killed could not note anything afterwards. The first line of the file is the checksum of the last save: a later save shows that a start has
/// reached the city, even if the notes could not be deleted then.
/// </summary>
public sealed class EarlierStarts
{
    const string FileName = "starts.txt";

    /// <summary>
    /// The beginning of the line for a start that has begun. The checksum of the save follows. The line stays in the file only when the start is
    /// cut off.
    /// </summary>
    const string Begun = "begun";

    /// <summary>
    /// The beginning of the line for a failed start. The checksum of the save follows. The line names the version, since another version may be
    /// able to open the same save.
    /// </summary>
    static readonly string Failed = $"{GameVersion.Text} failed with ";

    readonly PlayerFolder _folder;
    readonly string _lastSave;
    readonly List<string> _lines;
    string? _running;

    public EarlierStarts(PlayerFolder folder)
    {
        _folder = folder;
        _lines = folder.ReadOrDefault(FileName, content => Encoding.ASCII.GetString(content).Split('\n').ToList()) ?? [];

        // While another program holds the last save, nothing shows that it is a later one.
        _lastSave = ReadLastSave() is { } save ? NameOf(save) : _lines.FirstOrDefault("");
        if (_lines.FirstOrDefault() == _lastSave) _lines.RemoveAt(0);
        else _lines.Clear();
        CutOff = _lines.Count(line => line.StartsWith(Begun));
    }

    /// <summary>How many starts in a row were cut off before the present start, for whatever reason.</summary>
    public int CutOff { get; }

    /// <summary>Whether the last start did not reach the city.</summary>
    public bool LastWasInVain => _lines.Count > 0;

    /// <summary>Whether the running start has opened a save that had failed before, since the player wanted to try it again.</summary>
    public bool TriesAgain => _running is not null && _lines.Contains(Failed + _running);

    /// <summary>Whether this version of the game has failed with this save.</summary>
    public bool HasFailed(byte[] save) => _lines.Contains(Failed + NameOf(save));

    /// <summary>Returns a number that grows with each start in vain, for the last one that has opened this save. -1 when none has.</summary>
    public int FindLastTry(byte[] save) => _lines.FindLastIndex(line => line.EndsWith(NameOf(save)));

    /// <summary>Notes that a start has opened this save. The note is on the disk when the task ends.</summary>
    public Task Begin(byte[] save)
    {
        _running = NameOf(save);
        _lines.Add($"{Begun} {_running}");
        return Write();
    }

    /// <summary>
    /// Notes that the running start has failed, perhaps because of its save. True when the next start will therefore try another copy, or ask the
    /// player. False when no start is noted as running, or when the failure could not be written down.
    /// </summary>
    public async Task<bool> Fail()
    {
        if (_running is null) return false;
        string failure = Failed + _running;
        _lines.RemoveAll(line => line.StartsWith(Begun) || line == failure);
        _lines.Add(failure);
        _running = null;
        return await Write();
    }

    /// <summary>Removes the note of a start that the player has ended himself, since it says nothing about the save.</summary>
    public void Withdraw()
    {
        if (_running is null) return;
        _lines.RemoveAt(_lines.Count - 1);
        _running = null;
        Write().Forget();
    }

    /// <summary>Forgets which saves have failed. But the next start still follows one that was in vain, so it offers no save for the last time.</summary>
    public void TryAllAgain()
    {
        if (_lines.Count == 0) return;
        _lines[^1] = $"{Begun} {_lines[^1].Split(' ')[^1]}";
        _lines.RemoveRange(0, _lines.Count - 1);
        Write().Forget();
    }

    /// <summary>Forgets all failures: the next start begins with the latest save again.</summary>
    public void Forget()
    {
        _running = null;
        if (_lines.Count == 0) return;
        _lines.Clear();
        Write().Forget();
    }

    byte[]? ReadLastSave()
    {
        try
        {
            return _folder.Read(ProfileSerializer.PRIVATE_PROFILE) ?? [];
        }
        catch (Exception exception)
        {
            // Opening the profile will tell the player about the problem, so a line in the log is enough here.
            Log.Info($"The last save cannot be read: {exception.Message}");
            return null;
        }
    }

    static string NameOf(byte[] save) => Convert.ToHexString(XxHash64.Hash(save));

    Task<bool> Write() => _lines.Count == 0
        ? _folder.ChangeLater(FileName, () => _folder.Delete(FileName))
        : _folder.WriteLater(FileName, Encoding.ASCII.GetBytes(string.Join('\n', _lines.Prepend(_lastSave))));
}
