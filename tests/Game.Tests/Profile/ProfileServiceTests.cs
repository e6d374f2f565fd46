/*
 * Tests how a player's city is written, read back and rescued when its files are damaged, replaced
 * or too new. A test typically saves through SavedGame, alters the files or the server's copy, and
 * opens a second SavedGame on the same path. It then checks the coins, which tell the saves apart,
 * and Trouble, which says what had to be done. Reopen runs a profile service alone on the folder
 * of a game that is still open. A refused or damaged file must remain on the disk under another
 * name, and a file that may come from a newer version must not be touched.
 */
using MessagePack;

namespace Ostrevia.Game.Tests;

public class ProfileServiceTests
{
    [Fact]
    public void ANewPlayerHasTheStartingCity()
    {
        using var game = new SavedGame();
        var containers = game.Profile.GetContainers().ToArray();
        Assert.Equal(35, containers.Length);
        // A city that has never been saved is dirty throughout, and making it writes no file yet.
        Assert.All(containers, container => Assert.True(container.IsDirty()));
        Assert.False(File.Exists(game.PrivateFile));

        var id = game.Profile.GetContainer<ProfileIdV1>();
        Assert.Equal(("guid", "guid", "", true), (id.GUID, id.ExtID, id.UserName, id.FirstTime));
        Assert.Equal([(35, 10_000), (15, 20), (6, 300), (12, 19), (53, 80)], game.Inventory.Items.Select(item => (item.ID, item.Count)));

        var map = game.Profile.GetContainer<MapStorageV1>();
        // The keys run from 1 to 68 in list order, so Buildings[26] below is the building with key
        // 27.
        Assert.Equal(Enumerable.Range(1, 68), map.Buildings.Select(building => building.KeyObjectID));
        Assert.Equal((374, (48f, 0f, -75f)), (map.Buildings[26].EntityID, map.Buildings[26].Position));
        var roads = game.Profile.GetContainer<RoadsStorageV1>().Roads;
        Assert.Equal((94, (0, 1), (-4, 12)), (roads.Count, roads[0], roads[^1]));
        Assert.Equal(94, roads.Distinct().Count());
    }

    [Fact]
    public void ASavedCityComesBackWithTheSameBytes()
    {
        using var game = new SavedGame();
        game.Coins = 77;
        // The height is written to the file but comes back as 0. The second game therefore has to
        // set 2.5 again before its bytes can equal these.
        game.Profile.GetContainer<MapStorageV1>().Buildings[0].Position.Y = 2.5f;
        Assert.True(game.Save());
        byte[] saved = File.ReadAllBytes(game.PrivateFile);
        byte[] shared = game.ProfileService.ReadPublic()!;
        // Disposing the folder leaves its files on the disk, where the next game finds them by the
        // path.
        game.Folder.Dispose();

        using var next = new SavedGame(game.Path);
        Assert.Equal(77, next.Coins);
        Assert.Equal(0, next.Profile.GetContainer<MapStorageV1>().Buildings[0].Position.Y);
        Assert.All(next.Profile.GetContainers(), container => Assert.False(container.IsDirty()));
        next.Profile.GetContainer<MapStorageV1>().Buildings[0].Position.Y = 2.5f;
        // Nothing is dirty after loading, yet an explicit save still writes the file, which makes
        // the comparison of bytes possible.
        Assert.True(next.Save());
        Assert.Equal(saved, File.ReadAllBytes(next.PrivateFile));

        var (map, roads, transport) = ProfileSerializer.DeserializePublic(shared);
        Assert.Equal((68, 94, 0), (map!.Buildings.Count, roads!.Roads.Count, transport!.Transports.Count));
    }

    [Fact]
    public void ALateCityComesBackFromItsText()
    {
        byte[] kept = File.ReadAllBytes(Path.Combine(KeptCity.Folder, ProfileSerializer.PRIVATE_PROFILE));
        using var game = new SavedGame(serverData: Convert.ToBase64String(kept));

        // Only the numbers of waiting events may come back in another type.
        game.Profile.GetContainer<AnalyticsStorageV1>().DelayedEvents.Clear();
        // These values are hard to carry through text: a key that is an enum, a number beyond 32
        // bits, and a name with quotes, Polish letters and a line break. If the break were written
        // raw, the text would have 73 lines instead of 72.
        game.Profile.GetContainer<AdvStorageV1>().Items[AdvPlace.ShopBuff] = new() { Counter = 2 };
        game.Profile.GetContainer<FriendsStorageV1>().DefaultFriendsGifts[5] = 5_000_000_000;
        game.Profile.GetContainer<ProfileIdV1>().UserName = "\"Żółw\"\n//Private-IMapStorage";
        var serializer = new ProfileSerializer(new ProfileContainerLookupTable("guid", game.Services.Get<ITimeService>()));

        string text = serializer.SerializeToJson(game.Profile);
        Assert.Equal(72, text.Split('\n').Length);
        var restored = serializer.DeserializeFromJson(text);
        // Containers are compared by their MessagePack bytes, so a difference in anything that the
        // save format writes is found without comparing fields one by one.
        Assert.All(game.Profile.GetContainers(), container => Assert.Equal(Write(container), Write(restored.GetContainer(container.GetType()))));

        static string Write(IDataContainer container) =>
            Convert.ToHexString(MessagePackSerializer.Serialize(container.GetType(), container, ProfileSerializer.GetOptions()));
    }

    [Fact]
    public void TheServersCopyIsTakenWhenItMakesSense()
    {
        using var game = new SavedGame();
        game.Coins = 5;
        game.Save();
        byte[] city = game.ProfileService.ReadPrivate()!;
        // This game gets a folder of its own with no save in it, so the 5 coins can come from
        // nowhere but the server's copy.
        using var restored = new SavedGame(serverData: Convert.ToBase64String(city));
        Assert.Equal((5, 7), (restored.Coins, restored.Services.Get<GameState>().SaveNumber));
        // This text is not valid Base64, as nine letters without the space are no multiple of
        // four. The game ignores it and begins with the starting city of 10,000 coins.
        using var unrestored = new SavedGame(serverData: "no profile");
        Assert.Equal((10_000, 0), (unrestored.Coins, unrestored.Services.Get<GameState>().SaveNumber));

        // Rename alters the array in place, so this has to follow the restore above. "IMapStorage"
        // becomes "JMapStorage", a kind that the game doesn't know, and the game closes instead of
        // dropping that part of the city.
        Rename("IMapStorage"u8, city);
        var newer = Assert.Throws<ProfileClosedException>(() => new SavedGame(serverData: Convert.ToBase64String(city)));
        Assert.Equal("text_profile_newer", newer.Message);
    }

    [Fact]
    public void ACityThatTheServersReplacesIsKept()
    {
        using var game = new SavedGame();
        game.Coins = 5;
        game.Save();
        // The server's copy is taken at 5 coins, before the local city moves on to 6, so the two
        // differ when the next game starts.
        string ofServer = Convert.ToBase64String(game.ProfileService.ReadPrivate()!);
        game.Coins = 6;
        game.Save();
        byte[] replaced = File.ReadAllBytes(game.PrivateFile);
        game.Folder.Dispose();

        using var next = new SavedGame(game.Path, ofServer);
        Assert.Equal((5, null), (next.Coins, next.ProfileService.Trouble));
        // Repeated saves must not push the replaced city out or copy it again: after three there
        // is still one refused file, with the same bytes.
        for (int i = 0; i < 3; i++) Assert.True(next.Save());
        Assert.Equal(replaced, File.ReadAllBytes(game.PrivateFile + ".refused1"));
        Assert.Single(Directory.GetFiles(game.Path, "*.refused*"));
    }

    [Fact]
    public void AServersCityThatTheGameCannotLoadIsKeptAndDoesNotComeBack()
    {
        using var game = new SavedGame();
        game.Coins = 5;
        game.Save();
        byte[] ofServer = game.ProfileService.ReadPrivate()!;
        game.Coins = 6;
        game.Save();
        game.Folder.Dispose();
        // This start takes the server's city and is then recorded as failed. The next start gets
        // the same data, must recognise it, and goes back to the local city with 6 coins.
        using (var failed = new SavedGame(game.Path, Convert.ToBase64String(ofServer)))
            Assert.True(failed.Wait(failed.Services.Get<EarlierStarts>().Fail));

        using var next = new SavedGame(game.Path, Convert.ToBase64String(ofServer));
        Assert.Equal((6, SaveTrouble.Refused), (next.Coins, next.ProfileService.Trouble));
        Assert.Equal(7, next.Services.Get<GameState>().SaveNumber);
        Assert.True(next.Save());
        string kept = Assert.Single(Directory.GetFiles(game.Path, "*.refused*"));
        // The refused copy is kept in sealed form, so it is opened before its content is compared
        // with the bytes of the server.
        Assert.Equal(ofServer, SaveFile.Open(File.ReadAllBytes(kept)).Content);
    }

    /// <summary>Later starts replace whatever stands beside the latest save.</summary>
    [Theory]
    [InlineData("PrivateProfile.bin.refused1")]
    [InlineData("LoadedProfile.bin")]
    [InlineData("LoadedProfile.bin.last")]
    public void ACityThatTakesThePlaceOfOthersNeverStandsBesideThemWhereverTheGameIsKilled(string name)
    {
        string[] names = ["PrivateProfile.bin.refused1", "LoadedProfile.bin.last", "LoadedProfile.bin", ProfileSerializer.PRIVATE_PROFILE];
        // Each pass builds the folder anew and carries out the first `done` steps, as if the game
        // were killed right after them. The real number of steps is known once they are listed, so
        // 1 is a start value that lets the loop begin. With three steps there are four passes,
        // from none done to all done.
        for (int done = 0, steps = 1; done <= steps; done++)
        {
            using var game = new SavedGame();
            for (int i = 0; i < names.Length; i++)
            {
                // The session number tells the four copies apart, and IsOfSessionOf relies on it
                // below. Moving each save away at once keeps the next save from treating it as its
                // predecessor, which would leave extra files in the folder.
                game.Profile.GetContainer<TimeStorageV1>().SessionID = i;
                Assert.True(game.Save());
                File.Move(game.PrivateFile, Path.Combine(game.Path, names[i]));
            }

            var copies = game.Services.New<SavedCopies>(new ProfileSerializer(new ProfileContainerLookupTable("", game.Services.Get<ITimeService>())));
            var opened = copies.Read(name);
            // The steps are listed completely before the first one runs, so that a pass can stop
            // after any of them.
            var all = copies.MakeLatest(new(opened, [copies.Read(ProfileSerializer.PRIVATE_PROFILE)], null)).ToList();
            steps = all.Count;
            foreach (var step in all.Take(done)) step();

            bool isLatest = copies.Read(ProfileSerializer.PRIVATE_PROFILE).IsOfSessionOf(opened);
            // The chosen city may be missing from its new place while steps remain, but not after
            // the last one.
            Assert.True(isLatest || done < steps);
            // Once the chosen city is the latest save, none of the other names that the game reads
            // may exist, or a later start could prefer an older city. The count below shows that
            // those files were renamed and not deleted.
            if (isLatest) Assert.DoesNotContain(SavedCopies.Names.Skip(1), other => File.Exists(Path.Combine(game.Path, other)));
            Assert.Equal(names.Length, game.Folder.Find("PrivateProfile*").Concat(game.Folder.Find("LoadedProfile*")).Count());
        }
    }

    [Fact]
    public void ACityThatIsTooLargeToBeReadAgainReplacesNoSave()
    {
        using var game = new SavedGame();
        Assert.True(game.Save());
        byte[] saved = File.ReadAllBytes(game.PrivateFile);
        // 17 << 20 is 17,825,792 characters, which makes the file larger than the game accepts.
        // Save must report the failure and leave the earlier file as it was.
        game.Profile.GetContainer<ProfileIdV1>().UserName = new('x', 17 << 20);
        Assert.False(game.Save());
        Assert.Equal(saved, File.ReadAllBytes(game.PrivateFile));
    }

    [Fact]
    public void ADamagedCityGivesWayToTheLastGoodOneAndIsKept()
    {
        foreach (byte[] damage in Damages())
        {
            using var game = new SavedGame();
            // Two saves are needed: the second leaves the first, with 1 coin, behind as the last
            // good copy.
            game.Coins = 1;
            game.Save();
            game.Coins = 2;
            game.Save();
            // The sample that begins with 0 is a marker: it stands for the real save without its
            // last 100 bytes, which can't be prepared before there is a save.
            byte[] content = damage is [0, ..] ? File.ReadAllBytes(game.PrivateFile)[..^100] : damage;
            File.WriteAllBytes(game.PrivateFile, content);
            game.Folder.Dispose();

            using (var next = new SavedGame(game.Path))
            {
                Assert.Equal((1, SaveTrouble.Older), (next.Coins, next.ProfileService.Trouble));
                Assert.True(next.Save());
                Assert.Equal(content, File.ReadAllBytes(next.PrivateFile + ".damaged1"));
            }

            File.WriteAllBytes(game.PrivateFile, content);
            // With the last good copy damaged as well, nothing is left to fall back on, and the
            // player gets the starting city and the trouble Lost. Saving must work even then.
            File.WriteAllBytes(game.PrivateFile + PlayerFolder.LastGood, content);
            using var last = new SavedGame(game.Path);
            Assert.Equal((10_000, SaveTrouble.Lost), (last.Coins, last.ProfileService.Trouble));
            Assert.True(last.Save());
        }
    }

    [Fact]
    public void NoFlippedBitPassesAsTheCityOrAsANewerVersion()
    {
        using var game = new SavedGame();
        game.Coins = 1;
        game.Save();
        game.Coins = 2;
        game.Save();
        byte[] whole = File.ReadAllBytes(game.PrivateFile);
        Assert.Equal(game.ProfileService.ReadPrivate(), SaveFile.Open(whole).Content);

        // Every 97th byte is tried, and each of the last 29, because the seal stands at the end
        // and a change there could be taken for another version or for no seal at all.
        foreach (int at in Enumerable.Range(0, whole.Length).Where(at => at % 97 == 0 || at > whole.Length - 30))
        {
            byte[] damaged = [.. whole];
            damaged[at] ^= 1;
            File.WriteAllBytes(game.PrivateFile, damaged);
            var next = Reopen(game);
            // Opening must give the older save with 1 coin. An exception for a newer version would
            // fail the test too, as damage must not lock the player out.
            Assert.Equal((1, SaveTrouble.Older), (next.GetProfile().GetContainer<InventoryStorageV1>().Items[0].Count, next.Trouble));
        }
    }

    [Fact]
    public void AFileWithoutASealLoadsAndFriendsSeeWhatItHolds()
    {
        using var game = new SavedGame();
        game.Save();
        // ReadPrivate returns the content without its seal, so writing it back makes an unsealed
        // file. That counts as a sound save and not as damage.
        File.WriteAllBytes(game.PrivateFile, game.ProfileService.ReadPrivate()!);
        File.WriteAllText(Path.Combine(game.Path, ProfileSerializer.PUBLIC_PROFILE), "an older city");

        var next = Reopen(game);
        next.GetProfile();
        Assert.Null(next.Trouble);
        // KeepAsLoaded brings the public file into line with the loaded city, replacing the text
        // written above.
        Assert.True(game.Wait(next.KeepAsLoaded));
        Assert.Equal(game.ProfileService.ReadPublic(), next.ReadPublic());
        Assert.Equal(next.ReadPublic(), game.Folder.Read(ProfileSerializer.PUBLIC_PROFILE));
    }

    [Theory]
    [InlineData("a wrong checksum", "text_save_damaged")]
    [InlineData("a line behind the seal", "text_save_damaged")]
    [InlineData("a cut seal", "text_save_damaged")]
    [InlineData("a cut container", "text_save_lost")]
    [InlineData("a wrong checksum and an unknown kind", "text_save_lost")]
    [InlineData("an unknown kind without a seal", "text_profile_newer")]
    [InlineData("a later class without a seal", "text_profile_newer")]
    public void TheOnlyCopyIsOpenedWheneverItCanBeRead(string what, string says)
    {
        // There is one save and so no last good copy: the file is either opened as it is or lost.
        // Damage to the seal alone leaves the content readable, and the 7 coins survive. An
        // unknown kind behind a wrong checksum counts as damage, but without a seal it can't be
        // told from a newer version, so the game closes.
        using var game = new SavedGame();
        game.Coins = 7;
        game.Save();
        byte[] whole = File.ReadAllBytes(game.PrivateFile);
        byte[] content = SaveFile.Open(whole).Content;
        // The last case looks for a class number of 0 followed by the header of a list with 27
        // fields. Raising the first byte turns the number into 0x01000000, or 16,777,216, a class
        // that the game doesn't know.
        byte[] file = what switch
        {
            "a wrong checksum" => [.. whole[..^1], (byte)~whole[^1]],
            "a line behind the seal" => [.. whole, (byte)'\n'],
            "a cut seal" => whole[..^10],
            "a cut container" => content[..^1],
            "a wrong checksum and an unknown kind" => Rename("IMapStorage"u8, whole),
            "an unknown kind without a seal" => Rename("IMapStorage"u8, content),
            _ => Rename([0, 0, 0, 0, 0xDC, 0, 27], content),
        };
        File.WriteAllBytes(game.PrivateFile, file);
        game.Folder.Dispose();

        if (says == "text_profile_newer")
        {
            Assert.Equal(says, Assert.Throws<ProfileClosedException>(() => new SavedGame(game.Path)).Message);
            // Closing must leave the file untouched, so that the version that wrote it can still
            // open it.
            Assert.Equal(file, File.ReadAllBytes(game.PrivateFile));
            return;
        }

        using var next = new SavedGame(game.Path);
        bool isOpened = says == "text_save_damaged";
        Assert.Equal((isOpened ? 7 : 10_000, isOpened ? SaveTrouble.Damaged : SaveTrouble.Lost), (next.Coins, next.ProfileService.Trouble));
        Assert.True(next.Save());
        // Whatever the outcome, the file as it was found must still exist under a name that begins
        // like the save's.
        Assert.Contains(file, Directory.GetFiles(game.Path, "PrivateProfile.bin*").Select(File.ReadAllBytes));
    }

    static ProfileService Reopen(SavedGame game) => SaveStress.Program.Open(game.Folder);

    /// <summary>Changes the first byte of these, as a version would that calls something by another name.</summary>
    static byte[] Rename(ReadOnlySpan<byte> name, byte[] save)
    {
        // The first match is changed, and the length stays the same. The caller's array is altered
        // and returned, so pass a copy if the old bytes are still needed.
        save[save.AsSpan().IndexOf(name)]++;
        return save;
    }

    /// <summary>
    /// Damaged files: one that is cut off, an empty and a random one, one that holds nothing, one that is deeply nested, and one that claims
    /// more than it has.
    /// </summary>
    static IEnumerable<byte[]> Damages()
    {
        yield return [0];
        yield return [];
        byte[] random = new byte[10_000];
        // The fixed seed gives the same bytes on each run, so that a failure can be repeated.
        new Random(1).NextBytes(random);
        yield return random;
        yield return [0x92, 1, 0xC0];
        yield return [0x93, 1, 0x90, .. Enumerable.Repeat((byte)0x91, 1_000_000)];
        // The header claims 2,147,483,647 items with none behind it, so a reader that reserved
        // room by the claim would run out of memory.
        yield return [0x92, 1, 0xDD, 0x7F, 0xFF, 0xFF, 0xFF];
    }

    [Fact]
    public void ACityThatCannotBeReadIsLeftAlone()
    {
        using var game = new SavedGame();
        game.Save();
        game.Folder.Dispose();
        byte[] saved = File.ReadAllBytes(game.PrivateFile);

        // While another handle holds the file, its content is unknown. The game has to close,
        // because starting a new city would later save over the one that is there.
        using (new FileStream(game.PrivateFile, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Throws<ProfileClosedException>(() => new SavedGame(game.Path));

        byte[] newer = SaveFile.Open(saved).Content;
        Rename("IMapStorage"u8, newer);
        // Unlike the renamed files above, this one has a valid seal that names a later major
        // version, so the unknown kind is no damage.
        newer = SaveFile.Seal(newer, new(GameVersion.Current.Major + 1, 0, 0));
        File.WriteAllBytes(game.PrivateFile, newer);
        Assert.Equal("text_profile_newer", Assert.Throws<ProfileClosedException>(() => new SavedGame(game.Path)).Message);
        Assert.Equal(newer, File.ReadAllBytes(game.PrivateFile));
        Assert.Equal(saved.Length, newer.Length);
    }

    [Fact]
    public void ResettingDeletesTheCityForGood()
    {
        using var game = new SavedGame();
        game.Save();
        game.Coins = 1;
        game.Save();
        // With the save, its last good copy and a loaded profile there are three files that a
        // start could read. If the reset left one, the next game would show its coins or report
        // trouble.
        File.Copy(game.PrivateFile, Path.Combine(game.Path, ProfileSerializer.LOADED_PROFILE));
        Assert.True(game.Wait(game.ProfileService.ClearProfile));
        Assert.Null(game.ProfileService.ReadPrivate());
        game.Folder.Dispose();

        using var next = new SavedGame(game.Path);
        Assert.Equal((10_000, null), (next.Coins, next.ProfileService.Trouble));
    }

    [Fact]
    public void NoCityIsLostWhenTheGameIsKilled() => Assert.Equal(5, SaveStress.Program.Kill(5));
}
