namespace Ostrevia.Game;

/// <summary>Keeps the player's profile while the game runs.</summary>
public interface IProfileService
{
    /// <summary>What the player has to know about his saved city after the start. Null when there is nothing to tell.</summary>
    SaveTrouble? Trouble { get; }

    /// <summary>The player's profile. It is always the same object.</summary>
    Profile GetProfile();

    /// <summary>Copies the profile at once, and writes the copy in the background. False when the copy could not be written.</summary>
    Task<bool> SaveProfile();

    /// <summary>Deletes the saved profile. False when that was not possible.</summary>
    Task<bool> ClearProfile();

    /// <summary>Returns the saved bytes of what other players may see. Null when nothing is saved.</summary>
    byte[]? ReadPublic();

    /// <summary>Returns the saved bytes of the whole profile. Null when nothing is saved.</summary>
    byte[]? ReadPrivate();
}

/// <param name="storageService">where the files lie</param>
/// <param name="lookupTable">the containers of a profile</param>
/// <param name="copies">keeps what the opened city lacks, so that no save overwrites it</param>
/// <param name="city">the copy that the start has opened</param>
public sealed class ProfileService(
    IPersistentStorageService storageService, ProfileContainerLookupTable lookupTable, SavedCopies copies, ChosenCity city) : IProfileService
{
    readonly BackgroundQueue _writes = new();
    readonly TransactionStorage _storage = new(storageService);
    readonly ProfileSerializer _serializer = new(lookupTable);
    readonly Profile _profile = city.Copy?.Profile ?? new ProfileBuilder(lookupTable).GetProfile();

    // What must be done before a file is written. If a step fails, the next save tries it again.
    readonly Queue<Action> _firstSteps = new(copies.MakeLatest(city));

    // The files that are written next. A later save replaces them while they still wait.
    ProfileFiles? _next;

    // The files that were read or written last. An upload takes them from here, so that it need not wait for the disk.
    volatile ProfileFiles? _saved = city.Copy is { File: { } file } ? ProfileSerializer.Split(file.Content) : null;
    bool _written, _lacksLoaded;

    public SaveTrouble? Trouble => city.Trouble;

    public Profile GetProfile() => _profile;

    /// <summary>
    /// Brings a profile into its saved form once, in the background, so that the code is compiled. Otherwise the first real save would delay a
    /// frame.
    /// </summary>
    public Task WarmUp() => _writes.Run(() =>
    {
        var serializer = new ProfileSerializer(lookupTable);
        var profile = city.Copy is { File: { } file } ? serializer.DeserializeFromBinary(file.Content) : new ProfileBuilder(lookupTable).GetProfile();
        return serializer.Serialize(profile);
    });

    /// <summary>Keeps the copy from which the game has loaded, since it has proved to be good. Later starts can fall back on it.</summary>
    public Task<bool> KeepAsLoaded() => _writes.Run(KeepLoaded);

    bool KeepLoaded()
    {
        _lacksLoaded = !Change(() =>
        {
            TakeFirstSteps();
            if (city.Copy is { File: { } file }) Write(ProfileSerializer.LOADED_PROFILE, SaveFile.Seal(file.Content, file.SavedBy ?? GameVersion.Current));

            // If the game was killed between writing the two files, the public file is too old. So it is written again.
            if (_saved is { } saved) Write(ProfileSerializer.PUBLIC_PROFILE, saved.Public);
        });
        return !_lacksLoaded;
    }

    public async Task<bool> SaveProfile()
    {
        try
        {
            _profile.GetContainer<ProfileIdV1>().AppVersion = GameVersion.Text;
            _next = _serializer.Serialize(_profile);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "The city has no saved form");
            return false;
        }

        return await _writes.Run(WriteNext);
    }

    public async Task<bool> ClearProfile() => await _writes.Run(() =>
    {
        _saved = null;
        return Change(() =>
        {
            foreach (string name in copies.FindRefused()) _storage.Clear(name);
            _storage.Clear(ProfileSerializer.LOADED_PROFILE);
            _storage.Clear(ProfileSerializer.PRIVATE_PROFILE);
            _storage.Clear(ProfileSerializer.PUBLIC_PROFILE);
        });
    });

    /// <summary>Waits until everything that was to be saved is on the disk.</summary>
    public void FinishWriting() => _writes.Finish();

    public byte[]? ReadPublic() => _saved?.Public;

    public byte[]? ReadPrivate() => _saved?.Private;

    bool WriteNext()
    {
        if (Interlocked.Exchange(ref _next, null) is not { } files) return _written;
        _written = Change(() =>
        {
            TakeFirstSteps();
            Write(ProfileSerializer.PRIVATE_PROFILE, SaveFile.Seal(files.Private, GameVersion.Current));
            Write(ProfileSerializer.PUBLIC_PROFILE, files.Public);
        });
        if (_written) _saved = files;

        // Another program may have held the file when the city appeared.
        if (_written && _lacksLoaded) KeepLoaded();
        return _written;
    }

    void TakeFirstSteps()
    {
        for (; _firstSteps.TryPeek(out var step); _firstSteps.Dequeue()) step();
    }

    /// <summary>Changes several files together. Nothing is written until all of them are ready.</summary>
    bool Change(Action change)
    {
        try
        {
            _storage.Begin();
            change();
            _storage.Commit();
            return true;
        }
        catch (Exception exception)
        {
            _storage.Rollback();
            Log.Exception(exception, "The saved city could not be changed");
            return false;
        }
    }

    void Write(string name, byte[] content)
    {
        if (!_storage.TryGetWriteStream(name, out var stream)) throw new IOException($"{name} is busy.");
        stream.Write(content);
        _storage.Dispose(name);
    }
}

public static class ProfileServiceInstaller
{
    /// <summary>The key in the settings under which the id of this installation is kept.</summary>
    public const string PLAYER_PREFS_GUID_KEY = "pp_guid_key";

    /// <summary>
    /// Finds the id of the installation that created the saved city. Null when there is no city, or when the game cannot read it.
    /// </summary>
    public static string? FindGuidOfCity(this ServicesSystem services)
    {
        var copies = services.New<SavedCopies>(new ProfileSerializer(new ProfileContainerLookupTable("", services.Get<ITimeService>())));
        return copies.Read().Select(copy => copy.Profile?.GetContainer<ProfileIdV1>().GUID).FirstOrDefault(guid => Guid.TryParse(guid, out _));
    }

    /// <summary>Adds the profile service. The task ends when it is clear which copy of the city the game opens.</summary>
    public static async Task AddProfileService(this ServicesSystem services, ServerData server = default)
    {
        var lookupTable = new ProfileContainerLookupTable(services.Get<SettingsStore>().GetText(PLAYER_PREFS_GUID_KEY), services.Get<ITimeService>());
        var copies = services.New<SavedCopies>(new ProfileSerializer(lookupTable));
        var ofServer = string.IsNullOrEmpty(server.Profile) ? null : copies.ReadServers(server.Profile);
        if (ofServer is { State: CopyState.Damaged })
        {
            Log.Error($"Exception read binData: {ofServer.Fault!.Message}");
            ofServer = null;
        }

        var city = await services.New<CityChoice>(copies, services.New<CityQuestion>()).Choose(ofServer);
        bool isServers = ofServer is not null && city.Copy == ofServer;
        Log.Info(isServers ? "Read profile from server" : "Read profile from local storage");

        // Even when another copy was opened, the next save must count as later than the server's. Otherwise that one would come back.
        if (ofServer is not null) services.Get<GameState>().SaveNumber = server.SaveNumber;
        if (city.Copy is { File: { } file }) await services.Get<EarlierStarts>().Begin(file.Content);

        var profileService = services.Add(services.New<ProfileService>(lookupTable, copies, city));
        services.Add<IProfileService>(profileService);
        services.AddFamily(storage => services.Get<IProfileService>().GetProfile().GetContainer(storage));
        profileService.WarmUp().Forget();
    }
}
