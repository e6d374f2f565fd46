namespace Ostrevia.Game;

/// <summary>The state of the running game as a whole, which every part of the game may ask for.</summary>
public sealed class GameState
{
    /// <summary>Whether the start of the game has succeeded.</summary>
    public bool Loaded { get; set; }

    /// <summary>Whether a live event is being restored from the save, which may happen a while after the start.</summary>
    public bool RestartsEvent { get; set; }

    /// <summary>
    /// Whether the game is restoring a saved state. Listeners then hear again of tasks that were completed and levels that were reached before,
    /// but the player gets no news of them.
    /// </summary>
    public bool IsRestoring => !Loaded || RestartsEvent;

    /// <summary>Whether tutorials start. A program that plays the game and cannot follow their arrows switches them off.</summary>
    public bool HasTutorials { get; set; }

    /// <summary>The tutorial that leads the player; null when there is none.</summary>
    public TutorialType? CurrentTutorial { get; set; }

    /// <summary>Whether a tutorial leads the player. Many other parts of the game wait meanwhile.</summary>
    public bool TutorialIsActive => CurrentTutorial is not null;

    /// <summary>
    /// Whether the player's aircraft come home without the full landing, because the running tutorial would have to wait for it.
    /// </summary>
    public bool TutorialSkipsLanding { get; set; }

    /// <summary>
    /// Whether the running tutorial leaves the player free to do what he wants at present, for example until he is back in the city.
    /// </summary>
    public bool TutorialWaitsForWindows { get; set; }

    /// <summary>Whether a tutorial runs and has taken over the screen.</summary>
    public bool TutorialLeads => TutorialIsActive && !TutorialWaitsForWindows;

    /// <summary>Whether the keys and windows for developers are available.</summary>
    public bool IsDeveloper { get; set; }

    /// <summary>The number of the latest save that was meant for the server. The server may not have received it yet.</summary>
    public int SaveNumber { get; set; }

    /// <summary>Whether the player had his account removed. From then on nothing is saved.</summary>
    public bool AccountIsRemoved { get; set; }
}
