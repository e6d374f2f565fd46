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

    /// <summary>The player starts anew: nothing is saved any more.</summary>
    void ResetGame();
}
