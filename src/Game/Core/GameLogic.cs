namespace Ostrevia.Game;

/// <summary>Decides when the game is saved; whoever saves listens to <see cref="OnGameSave"/>.</summary>
public interface IGameLogic
{
    event Action OnGameSave;
    event Action OnResetGame;

    /// <summary>From now on the game saves by itself.</summary>
    void Start();

    bool HaveInternetConnection();
    void SaveGame();

    /// <summary>The player starts anew: nothing of this run is saved any more.</summary>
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

    // The servers' side runs within the game; the address of a real server that is out of reach fails on its own.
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
        // Frames still pass while the game ends, and nobody would wait for a save that began in one of them.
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
