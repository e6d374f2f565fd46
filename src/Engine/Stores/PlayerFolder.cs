using System.Runtime.InteropServices;

namespace Ostrevia.Engine;

/// <summary>Thrown when another running game keeps its files in the same folder.</summary>
public sealed class AlreadyRunningException(string folder, Exception inner) : Exception($"Another running game uses \"{folder}\".", inner);

/// <summary>Thrown when the player has no right to look into the folder with his files, for example because it belongs to the administrator.</summary>
public sealed class ClosedFolderException(string folder, Exception inner) : Exception($"\"{folder}\" may not be read.", inner)
{
    public string Folder => folder;
}

/// <summary>
/// The folder with all files that are kept for the player. Each file is replaced as a whole, and its previous copy is kept as the last good
/// one. So no crash, full disk or power cut can destroy both.
/// </summary>
public sealed class PlayerFolder : IDisposable
{
    /// <summary>The ending that is added to the name of a file's previous copy.</summary>
    public const string LastGood = ".last";

    const string Lock = "running.lock";
    const string Probe = "probe";
    const string Unfinished = ".new";
    const string Saves = "*.bin*";
    const long LargestFile = 64 << 20;
    const int Tries = 20;
    static readonly TimeSpan PauseBetweenTries = TimeSpan.FromMilliseconds(50);

    readonly BackgroundQueue _laterWrites = new();
    FileStream? _lock;

    /// <summary>
    /// Takes the folder for this game alone. Throws when another running game has taken it, or when the player may not read it. If the folder
    /// cannot be locked for another reason, its files are only read. That stays so, since another game may lock and change them later. Only a
    /// folder without saves is tried again with each change.
    /// </summary>
    public PlayerFolder(string path)
    {
        Path = path;
        try
        {
            Directory.CreateDirectory(path);
            CloseToOthers(path);
            _lock = TakeLock(PathOf(Lock));
            RestoreReplaced();
        }
        catch (IOException exception) when (IsHeldByAnother(exception))
        {
            throw new AlreadyRunningException(path, exception);
        }
        catch (UnauthorizedAccessException exception) when (IsClosed(path))
        {
            throw new ClosedFolderException(path, exception);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Exception(exception, "Nothing can be kept for the player");
        }
    }

    /// <summary>
    /// Takes the folder for this game alone. On Windows, another program such as a virus scanner may hold the lock. So the method tries again for a
    /// moment before it throws, and frames go on meanwhile.
    /// </summary>
    public static async Task<PlayerFolder> Open(string path)
    {
        for (int i = 1; ; i++)
        {
            try
            {
                return new PlayerFolder(path);
            }
            catch (AlreadyRunningException) when (i < Tries)
            {
                await Task.Delay(PauseBetweenTries);
            }
        }
    }

    /// <summary>Returns the folder where the system wants a program of this name to keep the files of its user.</summary>
    public static string DefaultPath(string program) => System.IO.Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), program);

    public string Path { get; }

    /// <summary>Reads a file, or returns null when there is none.</summary>
    public byte[]? Read(string name)
    {
        _laterWrites.Finish();
        string path = PathOf(name);

        // While a file is being replaced, there is a moment at which only its last good copy exists.
        return Patiently(() => ReadFile(path) ?? (File.Exists(path + Unfinished) ? ReadFile(path + LastGood) : null));
    }

    /// <summary>
    /// Reads a file that the game can do without. Returns what the file says, or else what its last good copy says, or else null. A damaged
    /// file is set aside.
    /// </summary>
    public T? ReadOrDefault<T>(string name, Func<byte[], T?> parse) where T : class
    {
        foreach (string copy in (string[])[name, name + LastGood])
        {
            try
            {
                if (Read(copy) is { } content) return parse(content);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"\"{copy}\" cannot be read");
                if (copy == name && TryChange(name, () => SetAside(name))) return ReadOrDefault(name, parse);
            }
        }

        return null;
    }

    /// <summary>Whether files can be written. The method finds out by writing one, on another thread.</summary>
    public Task<bool> CanBeWritten() => ChangeLater(Probe, () =>
    {
        Write(Probe, [0]);
        Delete(Probe);
    });

    /// <summary>
    /// Replaces a file. When this fails, the old content is still there. While another program holds the file, this takes up to a few seconds,
    /// so a frame must not wait for it.
    /// </summary>
    public void Write(string name, ReadOnlySpan<byte> content)
    {
        string path = PathToChange(name);
        using (var file = Patiently(() => new FileStream(path + Unfinished, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0)))
        {
            try
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            catch (IOException)
            {
                // On a full disk, the unfinished file would take the room that the next file needs.
                file.SetLength(0);
                throw;
            }
        }

        if (File.Exists(path)) Move(path, path + LastGood);
        Move(path + Unfinished, path);
        FolderFlush.ToDisk(Path);
    }

    /// <summary>Writes a file on another thread. The task returns false when this failed, and the log says why.</summary>
    public Task<bool> WriteLater(string name, byte[] content) => ChangeLater(name, () => Write(name, content));

    /// <summary>Makes a change to a file on another thread. The task returns false when this failed, and the log says why.</summary>
    public Task<bool> ChangeLater(string name, Action change) => _laterWrites.Run(() => TryChange(name, change));

    /// <summary>Makes a change to a file. Returns false when the disk refuses the change, and the log says why.</summary>
    public bool TryChange(string name, Action change)
    {
        try
        {
            change();
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Exception(exception, $"\"{name}\" could not be saved in \"{Path}\"");
            return false;
        }
    }

    /// <summary>Waits until everything that was to be changed later is on the disk.</summary>
    public void FinishWriting() => _laterWrites.Finish();

    public void Delete(string name)
    {
        // The last good copy is deleted first. If a crash left only this copy behind, the game would read it in place of the deleted file.
        string path = PathToChange(name);
        Patiently(() => File.Delete(path + LastGood));
        Patiently(() => File.Delete(path));
    }

    /// <summary>Gives a file another name. If a file has this name already, it is replaced.</summary>
    public void Rename(string name, string newName)
    {
        string path = PathToChange(name);
        if (name != newName && File.Exists(path)) Move(path, PathOf(newName));
    }

    /// <summary>Lists the files whose names fit a pattern such as "*.damaged*", the latest first.</summary>
    public IEnumerable<string> Find(string pattern) => !Directory.Exists(Path)
        ? []
        : new DirectoryInfo(Path).GetFiles(pattern).OrderByDescending(file => file.LastWriteTimeUtc).Select(file => file.Name);

    /// <summary>
    /// Renames a file so that its name ends in the reason and a number, and returns that name. The last good copy, if there is one, takes its place.
    /// </summary>
    public string SetAside(string name, string reason = "damaged")
    {
        string path = PathToChange(name);
        if (Directory.Exists(path)) throw new IOException($"\"{path}\" is a folder.");
        int number = 1;
        while (File.Exists($"{path}.{reason}{number}")) number++;
        if (File.Exists(path)) Move(path, $"{path}.{reason}{number}");
        if (File.Exists(path + LastGood)) Move(path + LastGood, path);
        return $"{name}.{reason}{number}";
    }

    public void Dispose()
    {
        _laterWrites.Finish();
        _lock?.Dispose();
    }

    /// <summary>
    /// Does something with a file. On Windows, another program such as a virus scanner may hold the file. So the method tries again for a moment
    /// before it throws.
    /// </summary>
    static T Patiently<T>(Func<T> work)
    {
        for (int i = 1; ; i++)
        {
            try
            {
                return work();
            }
            catch (Exception exception) when (i < Tries && exception is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(PauseBetweenTries);
            }
        }
    }

    static void Patiently(Action work) => Patiently(() =>
    {
        work();
        return true;
    });

    static void Move(string from, string to) => Patiently(() => File.Move(from, to, overwrite: true));

    static byte[]? ReadFile(string path)
    {
        try
        {
            using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read);
            if (file.Length > LargestFile) throw new InvalidDataException($"\"{path}\" is too large.");
            byte[] content = new byte[file.Length];
            file.ReadExactly(content);
            return content;
        }
        catch (Exception exception) when (exception is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
    }

    /// <summary>
    /// Lets nobody but its owner look into the folder, since a file in it holds the key to the player's account. On Windows, the folders of a
    /// user are closed to others anyway. A folder that everybody may write to, such as the one for temporary files, is left as it is. So is one that
    /// its owner has opened to a group on purpose: the group may write to it, and new files belong to the group. It may then use these files too.
    /// </summary>
    static void CloseToOthers(string path)
    {
        const UnixFileMode owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
        const int neitherOwnerNorGroup = 7;
        if (OperatingSystem.IsWindows()) return;
        try
        {
            var mode = File.GetUnixFileMode(path);
            if (mode.HasFlag(UnixFileMode.GroupWrite | UnixFileMode.SetGroup)) _ = HideNewFiles(from: neitherOwnerNorGroup);
            else if (!mode.HasFlag(UnixFileMode.OtherWrite)) File.SetUnixFileMode(path, mode & owner);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"\"{path}\" is as open to others as before: {exception.Message}");
        }
    }

    /// <summary>If the game was killed while it replaced a file, only the last good copy exists. It becomes the file again.</summary>
    void RestoreReplaced()
    {
        foreach (string unfinished in Directory.GetFiles(Path, $"*{Unfinished}"))
        {
            string file = unfinished[..^Unfinished.Length];
            if (!File.Exists(file) && File.Exists(file + LastGood)) TryChange(file, () => Move(file + LastGood, file));
        }
    }

    static FileStream TakeLock(string file)
    {
        try
        {
            return new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (UnauthorizedAccessException)
        {
            // The lock is another player's, who made it before he opened the folder to a group. The system also locks a file that may only be read.
            return new(file, FileMode.Open, FileAccess.Read, FileShare.None);
        }
    }

    /// <summary>
    /// Takes a folder that could not be made or locked at the start, for example on a full disk. Fails when there are saves in it, and when another
    /// game has used it since, because that has left its lock.
    /// </summary>
    FileStream TakeNewLock()
    {
        if (Find(Saves).Any()) throw new IOException($"The game could not take \"{PathOf(Lock)}\".");
        Directory.CreateDirectory(Path);
        CloseToOthers(Path);
        return new(PathOf(Lock), FileMode.CreateNew, FileAccess.ReadWrite, FileShare.None);
    }

    /// <summary>Sets who may not use the files that this program makes from now on. All others may read and write them.</summary>
    [DllImport("libc", EntryPoint = "umask")]
    static extern int HideNewFiles(int from);

    static bool IsClosed(string path)
    {
        try
        {
            Directory.GetFiles(path);
            return false;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return exception is UnauthorizedAccessException;
        }
    }

    static bool IsHeldByAnother(IOException exception)
    {
        const int windowsSharingViolation = unchecked((int)0x80070020);
        const int linuxTryAgain = 11;
        const int macTryAgain = 35;
        return exception.HResult is windowsSharingViolation or linuxTryAgain or macTryAgain;
    }

    string PathToChange(string name)
    {
        lock (_laterWrites) _lock ??= TakeNewLock();
        return PathOf(name);
    }

    string PathOf(string name) => System.IO.Path.Combine(Path, name);
}
