using System.IO.Hashing;
using System.Text;

namespace Ostrevia.Game;

/// <summary>
/// Remembers how the last starts have ended. When a start reaches the city, only the saves that it has passed over stay noted. Each start is
/// noted before it loads, since a start that hangs or is killed could not note anything afterwards.
/// </summary>
public sealed class EarlierStarts
{
    const string FileName = "starts.txt";

    /// <summary>The line of a start that has begun. It stays in the file only when the start is cut off.</summary>
    const string Begun = "begun";

    /// <summary>
    /// The beginning of the line for a failed start. The checksum of the save follows. The line names the version, since another version may be
    /// able to open the same save.
    /// </summary>
    static readonly string Failed = $"{GameVersion.Text} failed with ";

    /// <summary>The beginning of the line for a save that the last successful start has passed over. The checksum of the save follows.</summary>
    const string PassedOver = "passed over ";

    readonly PlayerFolder _folder;
    List<string> _lines;
    string? _running;

    public EarlierStarts(PlayerFolder folder)
    {
        _folder = folder;
        _lines = folder.ReadOrDefault(FileName, content => Encoding.ASCII.GetString(content).Split('\n').ToList()) ?? [];
        CutOff = _lines.Count(line => line == Begun);
    }

    /// <summary>How many starts in a row were cut off before the present start, for whatever reason.</summary>
    public int CutOff { get; }

    /// <summary>Whether the running start has opened a save that had failed before, since the player wanted to try it again.</summary>
    public bool TriesAgain => _running is not null && _lines.Contains(Failed + _running);

    /// <summary>Whether this version of the game has failed with this save.</summary>
    public bool HasFailed(byte[] save) => _lines.Contains(Failed + NameOf(save));

    /// <summary>
    /// Whether the last start that reached the city has passed over this save, since earlier starts had failed with it. False for a save that has
    /// failed again after the player went back to it.
    /// </summary>
    public bool HasPassedOver(byte[] save) => _lines.Contains(PassedOver + NameOf(save));

    /// <summary>Notes that a start has opened this save. The note is on the disk when the task ends.</summary>
    public Task Begin(byte[] save)
    {
        _running = NameOf(save);
        _lines.Add(Begun);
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
        _lines.RemoveAll(line => line == Begun || line == failure);
        _lines.Add(failure);
        _running = null;
        return await Write();
    }

    /// <summary>Removes the note of a start that the player has ended himself, since it says nothing about the save.</summary>
    public void Withdraw()
    {
        if (_running is null) return;
        _lines.Remove(Begun);
        _running = null;
        Write().Forget();
    }

    /// <summary>Notes that the running start has reached the city.</summary>
    public void Succeed()
    {
        var passedOver = _lines.Where(line => line.StartsWith(Failed)).Select(line => PassedOver + line[Failed.Length..]).Except(_lines);
        Keep([.. passedOver]);
    }

    /// <summary>Forgets all failures: the next start begins with the latest save again.</summary>
    public void Forget() => Keep(_lines.FindAll(line => line.StartsWith(PassedOver)));

    void Keep(List<string> lines)
    {
        _running = null;
        if (_lines.SequenceEqual(lines)) return;
        _lines = lines;
        Write().Forget();
    }

    static string NameOf(byte[] save) => Convert.ToHexString(XxHash64.Hash(save));

    Task<bool> Write() => _lines.Count == 0
        ? _folder.ChangeLater(FileName, () => _folder.Delete(FileName))
        : _folder.WriteLater(FileName, Encoding.ASCII.GetBytes(string.Join('\n', _lines)));
}
