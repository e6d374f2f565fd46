namespace Ostrevia.Game;

/// <summary>The construction mode.</summary>
public interface ICityEditorController
{
    /// <summary>Also when it is open already and begins with something else.</summary>
    event Action OnStartEdit;

    event Action OnFinishEdit;

    bool IsActive { get; }

    /// <summary>Cancels everything and leaves.</summary>
    void CloseWindow();
}
