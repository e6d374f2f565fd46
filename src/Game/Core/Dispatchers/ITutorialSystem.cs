namespace Ostrevia.Game;

/// <summary>Runs one tutorial at a time. Whether one runs, and which, is in <see cref="GameState"/>.</summary>
public interface ITutorialSystem
{
    /// <summary>True when a tutorial has begun; it then hides the loading screen itself.</summary>
    bool TryStartWithTutorial();

    /// <param name="delayedMasteringWindowCall">opens the mastery pass, when the tutorial has come to it</param>
    void CreateMasteringTutorial(Action delayedMasteringWindowCall);

    bool TryCreateContractTutorialForOldPlayers();
}
