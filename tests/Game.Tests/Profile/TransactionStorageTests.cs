/*
 * Checks that TransactionStorage keeps writes and clears back until Commit, and drops them on
 * Rollback. The tests work on a real temporary folder in which "a" already holds the byte 1. Write
 * and Read open a stream by name and give it back with Dispose.
 */
namespace Ostrevia.Game.Tests;

public sealed class TransactionStorageTests : IDisposable
{
    readonly PlayerFolder _folder = new(Directory.CreateTempSubdirectory("storage").FullName);
    readonly TransactionStorage _storage;

    public TransactionStorageTests()
    {
        _storage = new TransactionStorage(new FilePersistentStorageService(_folder));
        _folder.Write("a", [1]);
    }

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void NothingHappensBeforeTheCommit()
    {
        _storage.Begin();
        Assert.Equal("Transaction already started", Assert.Throws<InvalidOperationException>(_storage.Begin).Message);
        Write("a", 2);
        Write("a", 3);
        Write("b", 4);
        Write("c", 5);
        // A name that was cleared takes no more writes in the same transaction, although "b" was
        // written just before.
        Assert.True(_storage.Clear("b"));
        Assert.False(_storage.TryGetWriteStream("b", out _));
        Assert.Equal([1], Read("a"));

        _storage.Commit();
        // Both writes to "a" went into one pending content, 2 and then 3, which replaces the old 1
        // as a whole.
        Assert.Equal([2, 3], Read("a"));
        Assert.Null(Read("b"));
        Assert.Equal([5], Read("c"));
        Assert.False(_storage.IsBusy());

        // These changes have no Begin before them and still wait for a commit. The rollback drops
        // them, so the commit after it finds nothing to do.
        _storage.Clear("a");
        Write("c", 6);
        _storage.Rollback();
        _storage.Commit();
        Assert.Equal([2, 3], Read("a"));
        Assert.Equal([5], Read("c"));
    }

    [Fact]
    public void AnOpenStreamStopsTheCommit()
    {
        _storage.Begin();
        Write("a", 2);
        // The stream of "b" is left open on purpose: it blocks both Clear and Commit until the
        // rollback, after which Begin must work again.
        Assert.True(_storage.TryGetWriteStream("b", out _));
        Assert.False(_storage.Clear("b"));
        Assert.Equal("Can not commit while writing is in progress", Assert.Throws<InvalidOperationException>(_storage.Commit).Message);
        Assert.Equal([1], _folder.Read("a"));
        _storage.Rollback();
        _storage.Begin();
    }

    void Write(string name, byte value)
    {
        Assert.True(_storage.TryGetWriteStream(name, out var stream));
        stream.WriteByte(value);
        // Without this the stream would stay open and the next Commit would throw.
        _storage.Dispose(name);
    }

    byte[]? Read(string name)
    {
        if (!_storage.TryGetReadStream(name, out var stream)) return null;
        byte[] content = new byte[stream.Length];
        stream.ReadExactly(content);
        _storage.Dispose(name);
        return content;
    }
}
