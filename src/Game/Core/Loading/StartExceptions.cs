namespace Ostrevia.Game;

/// <summary>Says why the game cannot start. The text key leads to a sentence that tells the player what to do.</summary>
public class StartException(string textKey, Exception? inner = null) : Exception(textKey, inner);

public sealed class GameTooOldException() : StartException("text_need_to_update");
