namespace Ostrevia.Game;

/// <summary>
/// Calculates the player's level from the experience in the inventory. <see cref="IPlayerLevelDispatcher"/> announces each level.
/// </summary>
public interface IPlayerLevelController
{
    /// <summary>Raised when the experience has changed. New levels that come with the experience were announced before.</summary>
    event Action OnExpChanged;

    /// <summary>The player's level. 1 until the inventory has loaded.</summary>
    int CurrentLevel { get; }

    int TotalReceivedExperience { get; }

    /// <summary>The experience that the player has earned since the present level began.</summary>
    int CurrentLevelReceivedExperience { get; }

    /// <summary>The experience between the present level and the next one.</summary>
    int CurrentLevelTargetExperience { get; }

    /// <summary>The experience at which the last level would end. The player's experience always stays below this value.</summary>
    int MaximumExperience { get; }

    /// <summary>
    /// The last level that the player has gained since the game started, or before that if he has not seen its window yet. Null when there is
    /// none.
    /// </summary>
    ContextLevelWindow? ContextLevelWindow { get; }
}

/// <summary>A level that the player has gained, and the reward that was paid for it.</summary>
public sealed record ContextLevelWindow(int Level, List<DropItem> List);
