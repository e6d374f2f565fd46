namespace Ostrevia.Game;

/// <summary>The construction mode, in which the player places and moves buildings and lays roads.</summary>
public interface ICityEditorController
{
    /// <summary>Raised when the construction mode opens. The event may be raised again before the mode closes.</summary>
    event Action OnStartEdit;

    event Action OnFinishEdit;

    bool IsActive { get; }

    /// <summary>
    /// Closes the construction mode. A building that the player is moving returns to its old place, and one that he is placing disappears.
    /// </summary>
    void CloseWindow();
}
