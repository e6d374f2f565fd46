namespace Ostrevia.Game;

/// <summary>The mode in which the player builds and moves things.</summary>
public interface ICityEditorController
{
    /// <summary>Raised when editing begins, also when the editor is already open and turns to something else.</summary>
    event Action OnStartEdit;

    event Action OnFinishEdit;

    bool IsActive { get; }

    /// <summary>Cancels all changes and closes the editor.</summary>
    void CloseWindow();
}
