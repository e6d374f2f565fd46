namespace Ostrevia.Game;

/// <summary>Runs one tutorial at a time. <see cref="GameState"/> tells whether one is running, and which.</summary>
public interface ITutorialSystem
{
    /// <summary>
    /// Starts a tutorial together with the game, if one is due. When the answer is true, the tutorial itself hides the loading screen.
    /// </summary>
    bool TryStartWithTutorial();

    /// <param name="delayedMasteringWindowCall">opens the window of the star, when the tutorial has come to it</param>
    void CreateMasteringTutorial(Action delayedMasteringWindowCall);

    bool TryCreateContractTutorialForOldPlayers();
}
