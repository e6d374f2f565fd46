/*
 * Presents what others see of the player as a view over the saved ProfileIdV1 container. Most
 * getters read its fields directly, so there is no second copy to keep in step. Setters go through
 * Change, which stores the value, marks the container dirty and raises OnChange. The level is the
 * exception: it lives only in memory and follows IPlayerLevelDispatcher.
 */
namespace Ostrevia.Game;

/// <summary>What others see of the player.</summary>
public interface IPlayerData
{
    event Action OnChange;

    string UserName { get; }

    /// <summary>The friend code. Until the server has given the player his code, this is the id of the installation.</summary>
    string UserId { get; }

    string AppVersion { get; }

    /// <summary>The id of the avatar's entity.</summary>
    int UserIconId { get; }

    /// <summary>The last rank that the player has received.</summary>
    int UserStatus { get; }

    /// <summary>The player's level. 0 until the game has loaded.</summary>
    int CurrentLevel { get; }

    int Population { get; }
    int FlightMastering { get; }
    int TruckMastering { get; }

    void SetUserId(string userId);
    void SetName(string userName);
    void SetIconId(int iconEntityId);
    void SetStatus(int status);
    void SetPopulation(int population);
    void SetFlightMastering(int mastering);
    void SetTruckMastering(int mastering);
}

public sealed class PlayerData : IPlayerData
{
    public const int LongestName = 16;

    const string NoName = "Mayor";

    readonly ProfileIdV1 _profileIdV1;
    readonly SettingsStore _settings;

    public PlayerData(ProfileIdV1 profileIdV1, SettingsStore settings, IPlayerLevelDispatcher levels)
    {
        _profileIdV1 = profileIdV1;
        _settings = settings;
        // The placeholder counts as no name, so a default is derived again at each construction
        // until a different name is stored.
        if (UserName is "" or NoName) SetName(GetDefaultName());
        // A new level neither raises OnChange nor marks the container dirty.
        levels.OnLevelChanged += level => CurrentLevel = level;
    }

    public event Action? OnChange;

    public string UserName => _profileIdV1.UserName ?? "";
    public string UserId => _profileIdV1.ExtID ?? "";
    public string AppVersion => _profileIdV1.AppVersion ?? "";
    public int UserStatus => _profileIdV1.UserStatus;
    public int CurrentLevel { get; private set; }
    public int Population => _profileIdV1.Population;
    public int FlightMastering => _profileIdV1.FlightMastering;
    public int TruckMastering => _profileIdV1.TruckMastering;

    /// <summary>
    /// Stored 0 and 1 are translated only on reading; the container keeps them. Other values are
    /// returned as they are.
    /// </summary>
    public int UserIconId => _profileIdV1.UserIcon switch
    {
        0 => GameConst.AVATAR_MALE,
        1 => GameConst.AVATAR_FEMALE,
        int icon => icon,
    };

    public void SetUserId(string userId)
    {
        // The id goes into the settings as well, and is saved there before the container changes.
        _settings.Set(GameConst.PLAYERPREFS_USER_ID_KEY, userId);
        _settings.Save();
        Change(ref _profileIdV1.ExtID, userId);
    }

    public void SetName(string userName) => Change(ref _profileIdV1.UserName, userName);

    public void SetIconId(int iconEntityId) => Change(ref _profileIdV1.UserIcon, iconEntityId);

    public void SetStatus(int status) => Change(ref _profileIdV1.UserStatus, status);

    public void SetPopulation(int population)
    {
        // An equal value is skipped here, whereas SetName, SetIconId and SetStatus raise OnChange
        // even then.
        if (population != Population) Change(ref _profileIdV1.Population, population);
    }

    public void SetFlightMastering(int mastering)
    {
        if (mastering != FlightMastering) Change(ref _profileIdV1.FlightMastering, mastering);
    }

    public void SetTruckMastering(int mastering)
    {
        if (mastering != TruckMastering) Change(ref _profileIdV1.TruckMastering, mastering);
    }

    /// <summary>
    /// The reference makes the write land in the container's own field. The event comes last, so
    /// handlers already read the new value.
    /// </summary>
    void Change<T>(ref T field, T value)
    {
        field = value;
        _profileIdV1.SetDirty();
        OnChange.CallEach();
    }

    string GetDefaultName()
    {
        if (UserId == "") return NoName;
        // An id starting with 3fa8 gives "Mayor 3fa8".
        if (UserId == _profileIdV1.GUID) return $"{NoName} {UserId[..4]}";
        // An id of 20 characters becomes its first 14 and two dots, 16 in all.
        return UserId.Length <= LongestName ? UserId : $"{UserId[..(LongestName - 2)]}..";
    }
}

public static class PlayerDataRegister
{
    public static void AddPlayerData(this ServicesSystem services) => services.Add<IPlayerData, PlayerData>();
}
