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

public sealed class ProfileService(IPersistentStorageService storageService, ProfileContainerLookupTable lookupTable) : IProfileService
{
    readonly BackgroundQueue _writes = new();
    readonly TransactionStorage _storage = new(storageService);
    readonly ProfileSerializer _serializer = new(lookupTable);
    Profile? _profile;

    // What the next write takes: newer content replaces what still waits.
    ProfileFiles? _next;

    // What was written last, so that an upload does not wait for the disk.
    volatile ProfileFiles? _saved;
    bool _written;

    public SaveTrouble? Trouble { get; private set; }

    public Profile GetProfile() => _profile ?? Begin(ReadProfile());

    /// <summary>Starts from the server's copy of the private file; fails when it makes no sense.</summary>
    public void StartFrom(byte[] content) => Begin(_serializer.Deserialize(content));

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
            _storage.Clear(ProfileSerializer.PRIVATE_PROFILE);
            _storage.Clear(ProfileSerializer.PUBLIC_PROFILE);
        });
    });

    public byte[]? ReadPublic() => _saved?.Public ?? ReadFile(ProfileSerializer.PUBLIC_PROFILE);

    public byte[]? ReadPrivate() => _saved?.Private ?? ReadFile(ProfileSerializer.PRIVATE_PROFILE);

    bool WriteNext()
    {
        if (Interlocked.Exchange(ref _next, null) is not { } files) return _written;
        _written = Change(() =>
        {
            Write(ProfileSerializer.PRIVATE_PROFILE, files.Private);
            Write(ProfileSerializer.PUBLIC_PROFILE, files.Public);
        });
        if (_written) _saved = files;
        return _written;
    }

    /// <summary>Changes both files or, as far as the disk allows, none.</summary>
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
        _writes.Run(WarmUp).Forget();
        return _profile = profile;
    }

    /// <summary>Has the code of a save compiled beside the frame: the first save would delay one.</summary>
    bool WarmUp()
    {
        var serializer = new ProfileSerializer(lookupTable);
        serializer.Serialize(ReadPrivate() is { } content ? serializer.Deserialize(content) : new ProfileBuilder(lookupTable).GetProfile());
        return true;
    }

    Profile ReadProfile()
    {
        while (true)
        {
            try
            {
                if (ReadPrivate() is not { } content) return new ProfileBuilder(lookupTable).GetProfile();
                var profile = _serializer.Deserialize(content);
                if (Trouble is not null) Trouble = SaveTrouble.Older;
                return profile;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                throw new ProfileClosedException("text_profile_closed", exception);
            }
            catch (UnknownTypeException exception) when (exception.Name != "" && exception.Name.All(char.IsAsciiLetterOrDigit))
            {
                throw new ProfileClosedException("text_profile_newer", exception);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, "The saved city is damaged");
                _storage.SetAside(ProfileSerializer.PRIVATE_PROFILE);
                Trouble = SaveTrouble.Lost;
            }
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
        var profileService = new ProfileService(services.Get<IPersistentStorageService>(), lookupTable);
        services.Add<IProfileService>(profileService);
        services.AddFamily(storage => profileService.GetProfile().GetContainer(storage));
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
