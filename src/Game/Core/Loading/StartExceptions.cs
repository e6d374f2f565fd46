namespace Ostrevia.Game;

/// <summary>Why the game cannot start: the key of a sentence that tells the player what to do.</summary>
public class StartException(string textKey, Exception? inner = null) : Exception(textKey, inner);

public sealed class GameTooOldException() : StartException("text_need_to_update");
