namespace Ostrevia.Game;

/// <summary>Decides when the game is saved. The listeners of <see cref="OnGameSave"/> do the saving.</summary>
public interface IGameLogic
{
    event Action OnGameSave;
    event Action OnResetGame;

    /// <summary>Starts the automatic saves: at regular times, at each pause, and when the game ends.</summary>
    void Start();

    bool HaveInternetConnection();
    void SaveGame();

    // Nothing in the game uses the method below.

    /// <summary>Deletes the saved game. Until the next start, nothing is saved any more.</summary>
    void ResetGame();
}

public sealed class GameLogic(ITimeService timeService, GameState state) : IGameLogic
{
    const int SAVE_DELAY_SECOND = 10;

    long _nextSaveTime;
    bool _blockSave;

    public event Action? OnGameSave;
    public event Action? OnResetGame;

    public void Start()
    {
        _nextSaveTime = timeService.NowUtcUnixTime + SAVE_DELAY_SECOND;
        timeService.OnUtcUnixTimeUpdate += SaveInTime;
        timeService.OnApplicationPauseEvent += SaveOnPause;
        timeService.OnApplicationQuitEvent += SaveOnQuit;
    }

    // The answer is always true, because the servers run within the game. A request to a real server that cannot be reached fails by itself.
    public bool HaveInternetConnection() => true;

    public void SaveGame()
    {
        if (_blockSave || state.AccountIsRemoved) return;
        Log.Info("Save Game");
        OnGameSave.CallEach();
    }

    public void ResetGame()
    {
        _blockSave = true;
        OnResetGame.CallEach();
    }

    void SaveInTime(long now)
    {
        if (state.TutorialLeads || now < _nextSaveTime) return;
        _nextSaveTime = now + SAVE_DELAY_SECOND;
        SaveGame();
    }

    void SaveOnQuit()
    {
        // Frames still pass while the game ends. A save that began in one of these frames would be cut off.
        timeService.OnUtcUnixTimeUpdate -= SaveInTime;
        SaveOnPause(true);
    }

    void SaveOnPause(bool pause)
    {
        if (state.TutorialLeads) return;
        if (pause) timeService.UpdatePauseStartTime();
        SaveGame();
    }
}

public static class GameSystemExtension
{
    public static void AddGameSystem(this ServicesSystem services) =>
        services.Add<IGameLogic, GameLogic>();
}
