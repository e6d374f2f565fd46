namespace Ostrevia.Game;

/// <summary>Owns the player's profile while the game runs.</summary>
public interface IProfileService
{
    /// <summary>What went wrong when the profile was read.</summary>
    SaveTrouble? Trouble { get; }

    /// <summary>The profile; always the same object.</summary>
    Profile GetProfile();

    /// <summary>Takes the profile as it is now and writes it beside the frame; false when it could not be written.</summary>
    Task<bool> SaveProfile();

    /// <summary>Deletes the saved profile; false when it could not be deleted.</summary>
    Task<bool> ClearProfile();

    /// <summary>The saved bytes of what friends may see; null when nothing is saved.</summary>
    byte[]? ReadPublic();

    /// <summary>The saved bytes of the whole profile; null when nothing is saved.</summary>
    byte[]? ReadPrivate();
}

/// <summary>There is a saved city, and this game must leave it alone.</summary>
public sealed class ProfileClosedException(string textKey, Exception inner) : StartException(textKey, inner);

/// <param name="storageService">where the files lie</param>
/// <param name="lookupTable">the containers of a profile</param>
/// <param name="failedStarts">null where the profile is only read and written, and no game is loaded from it</param>
public sealed class ProfileService(
    IPersistentStorageService storageService, ProfileContainerLookupTable lookupTable, FailedStarts? failedStarts = null) : IProfileService
{
    /// <summary>Where a start looks for the city, from the latest copy to the oldest.</summary>
    static readonly string[] Copies =
    [
        ProfileSerializer.PRIVATE_PROFILE,
        ProfileSerializer.PRIVATE_PROFILE + PlayerFolder.LastGood,
        ProfileSerializer.LOADED_PROFILE,
        ProfileSerializer.LOADED_PROFILE + PlayerFolder.LastGood,
    ];

    readonly BackgroundQueue _writes = new();
    readonly TransactionStorage _storage = new(storageService);
    readonly ProfileSerializer _serializer = new(lookupTable);
    Profile? _profile;

    // What the profile was read from; null for a new city.
    SaveFile? _opened;

    // The copies that this start passed over. They stay where they are until another has proved to be better.
    readonly List<string> _refused = [];

    // What the next write takes: newer content replaces what still waits.
    ProfileFiles? _next;

    // What was read or written last, so that an upload does not wait for the disk.
    volatile ProfileFiles? _saved;
    bool _written;

    public SaveTrouble? Trouble { get; private set; }

    public Profile GetProfile() => _profile ?? Begin(ReadProfile());

    /// <summary>The profile was saved by a later version of the game.</summary>
    public bool IsFromNewerGame => _opened is { IsFromNewerGame: true };

    /// <summary>Starts from the server's copy of the private file; fails when it makes no sense or did not load before.</summary>
    public void StartFrom(byte[] content)
    {
        if (failedStarts?.HasFailed(content) is true) throw new InvalidDataException("The server's copy did not load.");
        var profile = _serializer.Deserialize(content);
        _opened = new(content, null);
        Begin(profile);
    }

    /// <summary>The game has loaded: what it loaded from becomes the copy that later starts fall back on.</summary>
    public Task<bool> KeepAsLoaded()
    {
        failedStarts?.Clear();
        return _writes.Run(() => Change(() =>
        {
            SetAsideRefused();
            if (_opened is not null) Write(ProfileSerializer.LOADED_PROFILE, Seal(_opened));

            // A kill between the two files of a save leaves the older public file.
            if (_saved is { } saved) Write(ProfileSerializer.PUBLIC_PROFILE, saved.Public);
        }));
    }

    public async Task<bool> SaveProfile()
    {
        try
        {
            GetProfile().GetContainer<ProfileIdV1>().AppVersion = GameVersion.Text;
            _next = _serializer.Serialize(GetProfile());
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
            _storage.Clear(ProfileSerializer.LOADED_PROFILE);
            _storage.Clear(ProfileSerializer.PRIVATE_PROFILE);
            _storage.Clear(ProfileSerializer.PUBLIC_PROFILE);
        });
    });

    /// <summary>Blocks until all that was to be saved is on the disk.</summary>
    public void FinishWriting() => _writes.Finish();

    public byte[]? ReadPublic() => _saved?.Public;

    public byte[]? ReadPrivate() => _saved?.Private;

    static byte[] Seal(SaveFile file) => SaveFile.Seal(file.Content, file.SavedBy ?? GameVersion.Current);

    bool WriteNext()
    {
        if (Interlocked.Exchange(ref _next, null) is not { } files) return _written;
        _written = Change(() =>
        {
            SetAsideRefused();
            Write(ProfileSerializer.PRIVATE_PROFILE, SaveFile.Seal(files.Private, GameVersion.Current));
            Write(ProfileSerializer.PUBLIC_PROFILE, files.Public);
        });
        if (_written) _saved = files;
        return _written;
    }

    /// <summary>Keeps the refused copies under other names, so that no save overwrites them.</summary>
    void SetAsideRefused()
    {
        // From the oldest on: the copy behind a file that is set aside would take its place.
        for (int i = _refused.Count - 1; i >= 0; i--)
        {
            _storage.SetAside(_refused[i]);
            _refused.RemoveAt(i);
        }
    }

    /// <summary>Nothing is written unless all of the change is ready.</summary>
    bool Change(Action change)
    {
        lock (_storage)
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
    }

    void Write(string name, byte[] content)
    {
        if (!_storage.TryGetWriteStream(name, out var stream)) throw new IOException($"{name} is busy.");
        stream.Write(content);
        _storage.Dispose(name);
    }

    byte[]? ReadFile(string name)
    {
        lock (_storage)
        {
            if (!_storage.TryGetReadStream(name, out var stream)) return null;
            byte[] content = new byte[stream.Length];
            stream.ReadExactly(content);
            _storage.Dispose(name);
            return content;
        }
    }

    Profile Begin(Profile profile)
    {
        if (_opened is not null) failedStarts?.Begin(_opened.Content);
        _writes.Run(WarmUp).Forget();
        return _profile = profile;
    }

    /// <summary>Has the code of a save compiled beside the frame: the first save would delay one.</summary>
    bool WarmUp()
    {
        var serializer = new ProfileSerializer(lookupTable);
        serializer.Serialize(_opened is not null ? serializer.Deserialize(_opened.Content) : new ProfileBuilder(lookupTable).GetProfile());
        return true;
    }

    Profile ReadProfile()
    {
        foreach (string name in Copies)
        {
            if (ReadCopy(name) is not { } profile) continue;
            if (name != ProfileSerializer.PRIVATE_PROFILE) Trouble = SaveTrouble.Older;
            return profile;
        }

        if (_refused.Count > 0) Trouble = SaveTrouble.Lost;
        return new ProfileBuilder(lookupTable).GetProfile();
    }

    /// <summary>Null when the copy is missing, is damaged, or did not load at the starts before.</summary>
    Profile? ReadCopy(string name)
    {
        SaveFile? file = null;
        try
        {
            if (ReadFile(name) is not { } bytes) return null;
            file = SaveFile.Open(bytes);
            var profile = _serializer.Deserialize(file.Content);
            if (failedStarts?.HasFailed(file.Content) is true) throw new InvalidDataException("The game did not load with it.");
            _saved = ProfileSerializer.Split(file.Content);
            _opened = file;
            return profile;
        }
        catch (Exception exception) when (file is null && exception is IOException or UnauthorizedAccessException)
        {
            throw new ProfileClosedException("text_profile_closed", exception);
        }
        catch (Exception exception) when (file is { IsFromNewerGame: true })
        {
            throw new ProfileClosedException("text_profile_newer", exception);
        }
        catch (Exception exception) when (name == ProfileSerializer.LOADED_PROFILE && file is { SavedBy: not null })
        {
            // It is whole and has loaded before, so the fault lies with the game, and a new city would mend nothing.
            throw new ProfileClosedException("text_start_failed", exception);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"The saved city is damaged ({name})");
            _refused.Add(name);
            return null;
        }
    }
}

public static class ProfileServiceInstaller
{
    /// <summary>The settings key of the installation's id.</summary>
    public const string PLAYER_PREFS_GUID_KEY = "pp_guid_key";

    /// <param name="services">all that was registered before</param>
    /// <param name="serverData">the server's copy of the private file in Base64; empty when it has none that is newer</param>
    public static void AddProfileService(this ServicesSystem services, string? serverData)
    {
        var lookupTable = new ProfileContainerLookupTable(services.Get<SettingsStore>().GetText(PLAYER_PREFS_GUID_KEY), services.Get<ITimeService>());
        var profileService = services.Add(services.New<ProfileService>(lookupTable));
        services.Add<IProfileService>(profileService);
        services.AddFamily(storage => services.Get<IProfileService>().GetProfile().GetContainer(storage));
        if (!string.IsNullOrEmpty(serverData))
        {
            try
            {
                Log.Info("Read profile from server");
                profileService.StartFrom(Convert.FromBase64String(serverData));
                return;
            }
            catch (Exception exception)
            {
                Log.Error($"Exception read binData: {exception.Message}");
            }
        }

        Log.Info("Read profile from local storage");
    }
}
