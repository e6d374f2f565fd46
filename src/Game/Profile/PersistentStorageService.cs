using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>
/// Keeps content by name. Whoever got a stream closes it with <see cref="Dispose(string)"/>, which is also when
/// writing takes effect; until then the name is busy.
/// </summary>
public interface IPersistentStorageService
{
    bool TryGetWriteStream(string name, [NotNullWhen(true)] out Stream? stream);

    /// <summary>False when there is nothing of this name or it is busy; fails for content that is there and cannot be opened.</summary>
    bool TryGetReadStream(string name, [NotNullWhen(true)] out Stream? stream);

    /// <summary>Deletes the content; false while it is busy.</summary>
    bool Clear(string name);

    bool IsBusy(string name);
    bool IsBusy();
    void Dispose(string name);

    /// <summary>Keeps damaged content under another name; the last good copy, if there is one, takes its place.</summary>
    void SetAside(string name);
}

/// <summary>A file of the player's folder for each name.</summary>
public sealed class FilePersistentStorageService(PlayerFolder folder) : IPersistentStorageService
{
    readonly Dictionary<string, MemoryStream> _openStreams = [];

    public bool TryGetWriteStream(string name, [NotNullWhen(true)] out Stream? stream) => TryOpen(name, new MemoryStream(), out stream);

    public bool TryGetReadStream(string name, [NotNullWhen(true)] out Stream? stream)
    {
        stream = null;
        return !IsBusy(name) && folder.Read(name) is { } content && TryOpen(name, new MemoryStream(content, writable: false), out stream);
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

    public void SetAside(string name) => folder.SetAside(name);

    bool TryOpen(string name, MemoryStream fresh, [NotNullWhen(true)] out Stream? stream)
    {
        stream = _openStreams.TryAdd(name, fresh) ? fresh : null;
        return stream is not null;
    }
}

public interface ITransaction
{
    void Begin();
    void Rollback();
    void Commit();
}

/// <summary>Holds back all writes and deletions until <see cref="Commit"/>; until then readers find the old content.</summary>
public sealed class TransactionStorage(IPersistentStorageService storage) : IPersistentStorageService, ITransaction
{
    readonly List<string> _removeStreams = [];
    readonly Dictionary<string, MemoryStream> _streams = [];
    readonly OrderedDictionary<string, MemoryStream> _streamsData = [];
    bool _inProgress;

    public bool TryGetWriteStream(string name, [NotNullWhen(true)] out Stream? stream)
    {
        stream = null;
        if (IsBusy(name) || _removeStreams.Contains(name)) return false;
        stream = _streams[name] = new MemoryStream();
        return true;
    }

    public bool TryGetReadStream(string name, [NotNullWhen(true)] out Stream? stream)
    {
        stream = null;
        return !IsBusy(name) && !_removeStreams.Contains(name) && storage.TryGetReadStream(name, out stream);
    }

    public bool Clear(string name)
    {
        if (IsBusy(name)) return false;
        if (!_removeStreams.Contains(name)) _removeStreams.Add(name);
        return true;
    }

    public bool IsBusy(string name) => _streams.ContainsKey(name);

    public bool IsBusy() => _streams.Count > 0 || _removeStreams.Count > 0;

    public void Dispose(string name)
    {
        if (_streams.Remove(name, out var stream) && !_streamsData.TryAdd(name, stream)) stream.WriteTo(_streamsData[name]);
        if (storage.IsBusy(name)) storage.Dispose(name);
    }

    public void SetAside(string name) => storage.SetAside(name);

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
        if (_streams.Count > 0) throw new InvalidOperationException("Can not commit while writing is in progress");

        foreach (string name in _removeStreams)
            if (!storage.Clear(name)) throw new IOException($"Cannot Clear {name}, storage error");

        foreach (var (name, content) in _streamsData)
        {
            if (_removeStreams.Contains(name)) continue;
            if (!storage.TryGetWriteStream(name, out var stream)) throw new IOException($"Cannot write to the {name}, storage error");
            content.WriteTo(stream);
            storage.Dispose(name);
        }

        Forget();
    }

    void Forget()
    {
        _removeStreams.Clear();
        _streams.Clear();
        _streamsData.Clear();
    }
}

public static class StorageServiceInstaller
{
    public static void AddPersistentStorage(this ServicesSystem services) =>
        services.Add<IPersistentStorageService, FilePersistentStorageService>();
}
