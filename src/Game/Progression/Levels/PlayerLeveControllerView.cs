namespace Ostrevia.Game;

/// <summary>Celebrates a level whose reward the player has got already.</summary>
public sealed record LevelWindowMessage(int Level, List<DropItem> Drop);
