using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>
/// Keeps content under names. Whoever opens a stream must close it with <see cref="Dispose(string)"/>. Only then is the written content kept,
/// and the name can be used again.
/// </summary>
public interface IPersistentStorageService
{
    /// <summary>Opens content for writing. False when the name is in use.</summary>
    bool TryGetWriteStream(string name, [NotNullWhen(true)] out Stream? stream);

    /// <summary>
    /// Opens content for reading. False when no content has this name, or when the name is in use. Throws when the content cannot be opened.
    /// </summary>
    bool TryGetReadStream(string name, [NotNullWhen(true)] out Stream? stream);

    /// <summary>Deletes content. False while the name is in use.</summary>
    bool Clear(string name);

    bool IsBusy(string name);
    void Dispose(string name);

    // Nothing in the game uses the member below.
    bool IsBusy();
}

/// <summary>Keeps the content of each name in a file of the player's folder. Whoever asks for a name in use gets the stream that is open.</summary>
public sealed class FilePersistentStorageService(PlayerFolder folder) : IPersistentStorageService, IDisposable
{
    readonly Dictionary<string, MemoryStream> _openStreams = [];

    // One buffer for each name. The city is saved every few seconds, and each save uses the same memory again.
    readonly Dictionary<string, MemoryStream> _writeStreams = [];

    public bool TryGetWriteStream(string name, [NotNullWhen(true)] out Stream? stream)
    {
        if (FindOpen(name, out stream)) return false;
        if (!_writeStreams.TryGetValue(name, out var content)) content = _writeStreams[name] = new MemoryStream();
        content.SetLength(0);
        stream = _openStreams[name] = content;
        return true;
    }

    public bool TryGetReadStream(string name, [NotNullWhen(true)] out Stream? stream)
    {
        if (FindOpen(name, out stream) || folder.Read(name) is not { } content) return false;
        stream = _openStreams[name] = new MemoryStream(content, writable: false);
        return true;
    }

    public bool Clear(string name)
    {
        if (IsBusy(name)) return false;
        folder.Delete(name);
        return true;
    }

    public bool IsBusy(string name) => _openStreams.ContainsKey(name);

    public bool IsBusy() => _openStreams.Count > 0;

    public void Dispose(string name)
    {
        if (_openStreams.Remove(name, out var stream) && stream.CanWrite) folder.Write(name, stream.GetBuffer().AsSpan(0, (int)stream.Length));
    }

    bool FindOpen(string name, out Stream? stream)
    {
        bool isOpen = _openStreams.TryGetValue(name, out var open);
        stream = open;
        return isOpen;
    }

    // Nothing in the game uses the method below.

    /// <summary>Closes all open streams.</summary>
    public void Dispose()
    {
        foreach (string name in _openStreams.Keys.ToArray()) Dispose(name);
    }
}

public interface ITransaction
{
    void Begin();
    void Rollback();
    void Commit();
}

/// <summary>
/// Holds all changes back until <see cref="Commit"/>. Until then, readers find the old content, or nothing if the content was deleted.
/// </summary>
public sealed class TransactionStorage(IPersistentStorageService storage) : IPersistentStorageService, ITransaction
{
    // One buffer for each name. Later transactions use the same buffers.
    readonly Dictionary<string, MemoryStream> _streams = [];

    readonly List<string> _open = [];
    readonly List<string> _written = [];
    readonly List<string> _removed = [];
    bool _inProgress;

    /// <summary>Opens content for writing. New bytes follow those that were written earlier in this transaction.</summary>
    public bool TryGetWriteStream(string name, [NotNullWhen(true)] out Stream? stream)
    {
        stream = null;
        if (IsBusy(name) || _removed.Contains(name)) return false;
        if (!_streams.TryGetValue(name, out var content)) content = _streams[name] = new MemoryStream();
        if (!_written.Contains(name)) content.SetLength(0);
        _open.Add(name);
        stream = content;
        return true;
    }

    public bool TryGetReadStream(string name, [NotNullWhen(true)] out Stream? stream)
    {
        stream = null;
        return !IsBusy(name) && !_removed.Contains(name) && storage.TryGetReadStream(name, out stream);
    }

    public bool Clear(string name)
    {
        if (IsBusy(name)) return false;
        if (!_removed.Contains(name)) _removed.Add(name);
        return true;
    }

    public bool IsBusy(string name) => _open.Contains(name);

    public bool IsBusy() => _open.Count > 0 || _removed.Count > 0;

    public void Dispose(string name)
    {
        if (_open.Remove(name) && !_written.Contains(name)) _written.Add(name);
        if (storage.IsBusy(name)) storage.Dispose(name);
    }

    public void Begin()
    {
        if (_inProgress) throw new InvalidOperationException("Transaction already started");
        _inProgress = true;
    }

    public void Rollback()
    {
        _inProgress = false;
        Forget();
    }

    public void Commit()
    {
        _inProgress = false;
        if (_open.Count > 0) throw new InvalidOperationException("Can not commit while writing is in progress");

        foreach (string name in _removed)
            if (!storage.Clear(name)) throw new IOException($"Cannot Clear {name}, storage error");

        foreach (string name in _written)
        {
            if (_removed.Contains(name)) continue;
            if (!storage.TryGetWriteStream(name, out var stream)) throw new IOException($"Cannot write to the {name}, storage error");
            _streams[name].WriteTo(stream);
            storage.Dispose(name);
        }

        Forget();
    }

    void Forget()
    {
        _removed.Clear();
        _open.Clear();
        _written.Clear();
    }
}

public static class StorageServiceInstaller
{
    public static void AddPersistentStorage(this ServicesSystem services) =>
        services.Add<IPersistentStorageService, FilePersistentStorageService>();
}
