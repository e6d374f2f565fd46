/*
 * Keeps the player's profile on the server in step with the game by scheduling commands on the
 * network system. Construction restores the save number, subscribes to level and player data
 * changes, and asks the server to set up the profile as soon as the session is active.
 * SaveProfileToServer sends full saves, and their replies can set the server time and update the
 * technical messages.
 */
using System.Globalization;

namespace Ostrevia.Game;

public sealed class NetworkObserverSystem : INetworkObserverSystem
{
    readonly INetworkSystem _networkSystem;
    readonly IProfileService _profileService;
    readonly ITimeService _timeService;
    readonly IPlayerData _playerData;
    readonly ITechnicalMessagesController _technicalMessages;
    readonly SettingsStore _settings;
    readonly GameState _state;

    public NetworkObserverSystem(
        INetworkSystem networkSystem,
        IProfileService profileService,
        ITimeService timeService,
        IPlayerData playerData,
        IPlayerLevelDispatcher levels,
        ITechnicalMessagesController technicalMessages,
        SettingsStore settings,
        GameState state)
    {
        _networkSystem = networkSystem;
        _profileService = profileService;
        _timeService = timeService;
        _playerData = playerData;
        _technicalMessages = technicalMessages;
        _settings = settings;
        _state = state;
        // Zero means that the state has no save number yet, so the one kept in the settings is
        // taken over. A number already in the state wins.
        if (state.SaveNumber == 0) state.SaveNumber = (int)settings.GetNumber(GameConst.SAVE_NUMBER);

        levels.OnLevelChanged += level => networkSystem.Schedule(CmdSetLevelProfile.Command(null, level));
        playerData.OnChange += SendPlayerData;
        InitProfileOnServer();
    }

    /// <summary>
    /// Nothing is sent, and the number stays as it is, unless both profiles can be read. The
    /// returned task is already complete: it does not wait for the server, and a failed command is
    /// ignored by the empty handler.
    /// </summary>
    public Task SaveProfileToServer()
    {
        if (_profileService.ReadPrivate() is { } privateProfile && _profileService.ReadPublic() is { } publicProfile)
        {
            // The number grows and is stored before the command is scheduled, so after 7 the save
            // goes out as 8, and 8 stays used even if sending fails.
            _settings.Set(GameConst.SAVE_NUMBER, ++_state.SaveNumber);
            _settings.Save();

            // If an older save is still waiting to be sent, this save replaces it.
            var handler = new NetResultHandler(ProfileSaved, _ => { });
            var command = CmdSetProfile.Command(handler, privateProfile, publicProfile, _state.SaveNumber, GameVersion.Text);
            _networkSystem.Schedule(command, type: CommandExecuteType.OnlyLast);
        }

        return Task.CompletedTask;
    }

    /// <summary>
    /// A reply without a result is ignored, and the clock is set only if the result has a "ts"
    /// entry.
    /// </summary>
    void ProfileSaved(Dictionary<string, object?>? reply)
    {
        if (reply.GetDictionary("result") is not { } result) return;
        if (result.ContainsKey("ts")) _timeService.SetServerTime(result.GetInt("ts"));
        _technicalMessages.UpdateMessages(result);
    }

    /// <summary>
    /// Runs both as a direct call and as the session's handler. It removes itself first, so
    /// repeated state changes cannot subscribe it twice, and once the session is active it
    /// schedules the command and no longer listens.
    /// </summary>
    void InitProfileOnServer()
    {
        var session = _networkSystem.GetSession();
        session.OnChangeState -= InitProfileOnServer;
        if (session.IsActive) _networkSystem.Schedule(CmdInitProfile.Command(new NetResultHandler(ProfileReady, _ => { })));
        else session.OnChangeState += InitProfileOnServer;
    }

    /// <summary>
    /// An id of 0 counts as no id and leaves the player's id unchanged.
    /// </summary>
    void ProfileReady(Dictionary<string, object?>? reply)
    {
        int userId = reply.GetDictionary("result").GetInt("user_id");
        if (userId != 0) _playerData.SetUserId(userId.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Each change sends all six values together, so a newer command can take the place of a
    /// waiting one without losing anything.
    /// </summary>
    void SendPlayerData()
    {
        var data = new ProfileData(
            _playerData.UserName,
            _playerData.UserIconId,
            _playerData.UserStatus,
            _playerData.Population,
            _playerData.FlightMastering,
            _playerData.TruckMastering);
        _networkSystem.Schedule(CmdSetInfoProfile.Command(null, data), type: CommandExecuteType.OnlyLast);
    }
}

public static class NetworkObserverInstaller
{
    public static void AddNetworkObserverSystem(this ServicesSystem services) => services.Add<INetworkObserverSystem, NetworkObserverSystem>();
}
