namespace Ostrevia.Game;

/// <summary>Derives the player's level from the experience in the inventory. <see cref="IPlayerLevelDispatcher"/> announces each level.</summary>
public interface IPlayerLevelController
{
    /// <summary>Raised after the levels that the experience has brought were announced.</summary>
    event Action OnExpChanged;

    /// <summary>1 until the inventory has loaded.</summary>
    int CurrentLevel { get; }

    int TotalReceivedExperience { get; }

    /// <summary>Counted from the start of the current level.</summary>
    int CurrentLevelReceivedExperience { get; }

    /// <summary>From the start of the current level to the next one.</summary>
    int CurrentLevelTargetExperience { get; }

    /// <summary>The total at which the last level would end; experience stops one below it.</summary>
    int MaximumExperience { get; }

    /// <summary>The last level that was gained since the game started.</summary>
    ContextLevelWindow? ContextLevelWindow { get; }
}

/// <summary>A level that the player has gained, and the reward that was paid for it.</summary>
public sealed record ContextLevelWindow(int Level, List<DropItem> List);
