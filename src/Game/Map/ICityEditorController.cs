namespace Ostrevia.Game;

/// <summary>The mode in which the player builds and moves things.</summary>
public interface ICityEditorController
{
    /// <summary>Raised when the player begins to edit something. This also happens while the editor is already open.</summary>
    event Action OnStartEdit;

    event Action OnFinishEdit;

    bool IsActive { get; }

    /// <summary>Cancels all changes and closes the editor.</summary>
    void CloseWindow();
}
