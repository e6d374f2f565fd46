namespace Ostrevia.Game;

/// <summary>What every part of the game may ask about the running game as a whole.</summary>
public sealed class GameState
{
    /// <summary>Whether the start has succeeded. From then on the player sees the city.</summary>
    public bool Loaded { get; set; }

    /// <summary>Whether a live event is being restored from the save, which may happen a while after the start.</summary>
    public bool RestartsEvent { get; set; }

    /// <summary>
    /// Whether old deeds are being repeated for those who listen, so that tasks complete and levels are reached again. Badges follow, but
    /// nothing is announced as news.
    /// </summary>
    public bool IsRestoring => !Loaded || RestartsEvent;

    /// <summary>Whether tutorials start. They do not when a program plays the game without following their arrows.</summary>
    public bool HasTutorials { get; set; }

    /// <summary>Whether a tutorial leads the player. Much else waits meanwhile.</summary>
    public bool TutorialIsActive { get; set; }

    /// <summary>The tutorial that leads the player; null when there is none.</summary>
    public TutorialType? CurrentTutorial { get; set; }

    /// <summary>Whether the running tutorial has no time for the landing of an aircraft.</summary>
    public bool TutorialSkipsLanding { get; set; }

    /// <summary>Whether the running tutorial waits until the player is back in the city. Until then the player may do anything.</summary>
    public bool TutorialWaitsForWindows { get; set; }

    /// <summary>Whether a tutorial runs and has taken over the screen.</summary>
    public bool TutorialLeads => TutorialIsActive && !TutorialWaitsForWindows;

    /// <summary>Whether the keys and windows for developers are available.</summary>
    public bool IsDeveloper { get; set; }

    /// <summary>The number of the latest save that the server knows.</summary>
    public int SaveNumber { get; set; }

    /// <summary>Whether the player had the account removed. Nothing is saved any more then.</summary>
    public bool AccountIsRemoved { get; set; }
}
