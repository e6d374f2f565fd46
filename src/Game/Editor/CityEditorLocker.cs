/*
 * Holds back offer popups while the construction mode is active, asking the editor afresh on each
 * query.
 */
namespace Ostrevia.Game;

public interface ICityEditorLocker
{
    /// <summary>Whether the construction mode is open.</summary>
    bool Lock { get; }
}

public sealed class CityEditorOfferPopupWindowLocker(ICityEditorController editor) : IOfferPopupWindowLocker, ICityEditorLocker
{
    public bool Lock => editor.IsActive;

    public bool CanShowWindow() => !Lock;
}
