namespace Ostrevia.Game;

/// <summary>What every part of the game may ask about the running game as a whole.</summary>
public sealed class GameState
{
    /// <summary>The start has succeeded, and the city belongs to the player.</summary>
    public bool Loaded { get; set; }

    /// <summary>A live event comes back from the save, which may be a while after the start.</summary>
    public bool RestartsEvent { get; set; }

    /// <summary>
    /// What the player has done before is done once more, for those who listen: tasks complete, levels are reached. Badges follow, but
    /// it is no news.
    /// </summary>
    public bool IsRestoring => !Loaded || RestartsEvent;

    /// <summary>Off where the game is played by a program that follows no arrows: no tutorial starts.</summary>
    public bool HasTutorials { get; set; }

    /// <summary>A tutorial leads the player, and much else holds back.</summary>
    public bool TutorialIsActive { get; set; }

    /// <summary>Which tutorial leads the player; none while none does.</summary>
    public TutorialType? CurrentTutorial { get; set; }

    /// <summary>The running tutorial has no time for an aircraft to come down.</summary>
    public bool TutorialSkipsLanding { get; set; }

    /// <summary>The running tutorial begins when the player is back in the city. Until then the game is the player's.</summary>
    public bool TutorialWaitsForWindows { get; set; }

    /// <summary>A tutorial runs, and has taken the screen.</summary>
    public bool TutorialLeads => TutorialIsActive && !TutorialWaitsForWindows;

    /// <summary>Keys and windows for developers are there.</summary>
    public bool IsDeveloper { get; set; }

    /// <summary>The number of the city's last save that the server knows.</summary>
    public int SaveNumber { get; set; }

    /// <summary>The player had the account removed: nothing is saved any more.</summary>
    public bool AccountIsRemoved { get; set; }
}
