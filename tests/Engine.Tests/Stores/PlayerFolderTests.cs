/*
 * Checks how PlayerFolder keeps files through damage, failed writes and a second running game, and
 * how SettingsStore builds on it. A write goes through a file ending in ".new" and keeps the
 * content before it under ".last", and SetAside moves a bad file to a ".damaged" name so that the
 * older copy is read. A PlayerFolder holds its folder until it is disposed, and a second one on
 * the same path is refused meanwhile. Each test works in a temporary folder of its own and often
 * puts files or obstacles there directly.
 */
using System.Text;

namespace Ostrevia.Engine.Tests;

public sealed class PlayerFolderTests
{
    const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
    const UnixFileMode Group = UnixFileMode.GroupRead | UnixFileMode.GroupWrite | UnixFileMode.GroupExecute;

    readonly string _path = Directory.CreateTempSubdirectory("stores").FullName;

    [Fact]
    public void TellsMissingFromClosed()
    {
        using var folder = new PlayerFolder(_path);
        // Null means that there is no such file. A file that exists but is held by someone else
        // throws instead, so a caller can tell the two apart.
        Assert.Null(folder.Read("city"));

        folder.Write("city", "old"u8);
        using (new FileStream(Path.Combine(_path, "city"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Throws<IOException>(() => folder.Read("city"));
        Assert.Equal("old", Read(folder, "city"));
    }

    [Fact]
    public void TheLastGoodCopyStandsInForADamagedOrLostFile()
    {
        using var folder = new PlayerFolder(_path);
        folder.Write("city", "old"u8);
        folder.Write("city", "new"u8);
        // Now "new" lies in a damaged file and the copy "old" answers for the city.
        folder.SetAside("city");
        Assert.Equal("old", Read(folder, "city"));

        folder.Write("city", "newer"u8);
        // The write of "newer" came when no current file existed, so it must have left "old" as
        // the last copy. That copy stands in after the deletion.
        File.Delete(Path.Combine(_path, "city"));
        Assert.Equal("old"u8.ToArray(), folder.ReadOrDefault("city", content => content));

        folder.SetAside("city");
        folder.SetAside("city");
        Assert.Null(folder.Read("city"));
        // The copy was set aside as well, and the second call found nothing more to move. Files
        // come in no fixed order, hence the sorting.
        Assert.Equal(["new", "old"], Directory.GetFiles(_path, "*.damaged*").Select(File.ReadAllText).Order());
    }

    [Fact]
    public void AFileThatWasBeingReplacedWhenTheGameWasKilledComesBackWhole()
    {
        // This is the state in the middle of a replacement: the old file is already renamed, the
        // new one is half written, and "city" itself is missing.
        File.WriteAllText(Path.Combine(_path, "city.last"), "old");
        File.WriteAllText(Path.Combine(_path, "city.new"), "ne");
        using var folder = new PlayerFolder(_path);
        folder.SetAside("city");
        Assert.Null(folder.Read("city"));
        // The whole old content was set aside as the current file, so the unfinished "ne" was not
        // taken for it.
        Assert.Equal("old", Read(folder, "city.damaged1"));
    }

    [Fact]
    public void AFailedWriteLeavesTheOldContent()
    {
        using var folder = new PlayerFolder(_path);
        folder.Write("city", "old"u8);
        // A folder under the name of the intermediate file makes the write fail before it touches
        // "city".
        Directory.CreateDirectory(Path.Combine(_path, "city.new"));

        Assert.ThrowsAny<Exception>(() => folder.Write("city", "new"u8));
        Assert.Equal("old", Read(folder, "city"));
    }

    [Theory]
    [InlineData("city.new")]
    [InlineData("city.last")]
    public async Task AFileThatIsHeldForAMomentIsStillReplaced(string held)
    {
        using var folder = new PlayerFolder(_path);
        folder.Write("city", "old"u8);

        // Only on Windows can a program hold a file so that nobody replaces it. A folder of its name does so everywhere.
        var obstacle = Directory.CreateDirectory(Path.Combine(_path, held));
        var writing = folder.WriteLater("city", "new"u8.ToArray());
        // Gives the write time to run into the obstacle. It has to try again by itself once the
        // folder is gone, and to report success.
        await Task.WhenAny(writing, Task.Delay(100, TestContext.Current.CancellationToken));
        obstacle.Delete();

        Assert.True(await writing);
        Assert.Equal("new", Read(folder, "city"));
        Assert.Equal("old", Read(folder, "city.last"));
    }

    [Fact]
    public void ADeletedFileDoesNotComeBack()
    {
        using var folder = new PlayerFolder(_path);
        folder.Write("city", "old"u8);
        // The second write leaves a last copy. Delete must remove that too, or Read would bring
        // "old" back. Deleting twice is allowed.
        folder.Write("city", "new"u8);
        folder.Delete("city");
        folder.Delete("city");
        Assert.Null(folder.Read("city"));
    }

    [Fact]
    public async Task OneGameRunsInAFolder()
    {
        var other = new PlayerFolder(_path);
        await Assert.ThrowsAsync<AlreadyRunningException>(() => PlayerFolder.Open(_path));

        // Begins while the folder is still taken and succeeds after the other lets go, so Open
        // keeps trying for a while before it gives up.
        var opening = PlayerFolder.Open(_path);
        other.Dispose();
        (await opening).Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFolderThatCouldNotBeMadeIsTakenLaterUnlessAnotherGameHasUsedItSince(bool wasUsed)
    {
        string path = Path.Combine(_path, "new");
        File.WriteAllText(path, "in the way");
        // A file stands where the folder should be. The constructor bears that, and only writing
        // fails.
        using var folder = new PlayerFolder(path);
        Assert.ThrowsAny<IOException>(() => folder.Write("city", "first"u8));

        File.Delete(path);
        if (wasUsed)
        {
            using (var other = new PlayerFolder(path)) other.Write("city", "other"u8);
            // The other game has left a save, so this one stays shut out and cannot overwrite it,
            // though the path is free again.
            Assert.ThrowsAny<IOException>(() => folder.Write("city", "second"u8));
        }
        else
        {
            folder.Write("city", "second"u8);
            // The late write also took the lock, as the refusal of a second PlayerFolder shows.
            Assert.Throws<AlreadyRunningException>(() => new PlayerFolder(path));
        }

        Assert.Equal(wasUsed ? "other" : "second", Read(folder, "city"));
    }

    [Fact]
    public void AFolderThatCouldNotBeLockedStaysClosedWithASaveInItAlsoWhenThatCameLater()
    {
        // A folder in place of the lock file keeps the lock from being taken. Removing it later
        // does not open the way for writing once a save is there, but reading works all along.
        var obstacle = Directory.CreateDirectory(Path.Combine(_path, "running.lock"));
        using var folder = new PlayerFolder(_path);
        File.WriteAllText(Path.Combine(_path, "city.bin"), "old");
        obstacle.Delete();
        Assert.Throws<IOException>(() => folder.Write("city.bin", "new"u8));
        Assert.Equal("old", Read(folder, "city.bin"));
    }

    [Fact]
    public void OnlyItsOwnerLooksIntoTheFolder()
    {
        if (OperatingSystem.IsWindows()) return;
        // A folder found with wider rights is narrowed to its owner, and one that is newly made
        // gets the same rights.
        string earlier = Directory.CreateDirectory(Path.Combine(_path, "earlier"), Owner | Group | UnixFileMode.OtherRead).FullName;
        foreach (string path in (string[])[earlier, Path.Combine(_path, "new")])
        {
            new PlayerFolder(path).Dispose();
            Assert.Equal(Owner, File.GetUnixFileMode(path));
        }
    }

    [Fact]
    public void AFolderThatWasOpenedToAGroupStaysOpenWithAllItsFiles()
    {
        if (OperatingSystem.IsWindows()) return;
        const UnixFileMode shared = Owner | Group | UnixFileMode.SetGroup;
        // Here the folder carries SetGroup, and its rights are left alone. Files written into it
        // are open to the group as well.
        File.SetUnixFileMode(_path, shared);
        using var folder = new PlayerFolder(_path);
        folder.Write("city", "new"u8);

        Assert.Equal(shared, File.GetUnixFileMode(_path));
        const UnixFileMode all = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.GroupRead | UnixFileMode.GroupWrite;
        foreach (string file in Directory.GetFiles(_path)) Assert.Equal(all, File.GetUnixFileMode(file));
    }

    [Fact]
    public void AFolderThatThePlayerMayNotReadIsNamed()
    {
        // The administrator may read every folder.
        if (OperatingSystem.IsWindows() || Environment.IsPrivilegedProcess) return;
        File.SetUnixFileMode(_path, UnixFileMode.None);
        Assert.Equal(_path, Assert.Throws<ClosedFolderException>(() => new PlayerFolder(_path)).Folder);
        // Gives the rights back so that the temporary folder can be opened and removed again.
        File.SetUnixFileMode(_path, Owner);
    }

    [Fact]
    public void SettingsLastOnceSaved()
    {
        using var folder = new PlayerFolder(_path);
        var settings = new SettingsStore(folder);
        settings.Set("number", -5);
        settings.Set("text", "täxt \"\n");
        settings.Set("gone", "x");
        settings.Save();
        // The second save leaves the first, in which "gone" is still "x", as the last copy. The
        // end of this test relies on that.
        settings.Delete("gone");
        settings.Save();
        settings.Set("unsaved", 1);

        settings = new SettingsStore(folder);
        Assert.Equal(-5, settings.GetNumber("number"));
        Assert.Equal("täxt \"\n", settings.GetText("text"));
        // A text asked for as a number gives the default, as does a key that was deleted.
        Assert.Equal((7, "none"), (settings.GetNumber("text", 7), settings.GetText("gone", "none")));
        Assert.False(settings.Has("unsaved"));

        // JSON that breaks off cannot be read, so the new store falls back on the copy from the
        // first save.
        File.WriteAllText(Path.Combine(_path, "settings.json"), "{ \"number\":");
        settings = new SettingsStore(folder);
        Assert.Equal("x", settings.GetText("gone"));
    }

    /// <summary>
    /// For files that must exist: a missing one gives null and fails here.
    /// </summary>
    static string Read(PlayerFolder folder, string name) => Encoding.UTF8.GetString(folder.Read(name)!);
}
