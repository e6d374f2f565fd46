namespace Ostrevia.Game;

/// <summary>Runs one tutorial at a time. <see cref="GameState"/> tells whether one is running, and which.</summary>
public interface ITutorialSystem
{
    /// <summary>
    /// Starts a tutorial together with the game, if it is time for one. Returns true when a tutorial has started. That tutorial then hides the
    /// loading screen itself.
    /// </summary>
    bool TryStartWithTutorial();

    /// <param name="delayedMasteringWindowCall">
    /// opens the window that congratulates the player on his new star; called when the tutorial needs the window, or at once if no tutorial
    /// starts
    /// </param>
    void CreateMasteringTutorial(Action delayedMasteringWindowCall);

    bool TryCreateContractTutorialForOldPlayers();
}
