namespace Ostrevia.Game;

public interface ICityEditorLocker
{
    /// <summary>Whether the construction mode is open.</summary>
    bool Lock { get; }
}

public sealed class CityEditorOfferPopupWindowLocker : IOfferPopupWindowLocker, ICityEditorLocker
{
    public CityEditorOfferPopupWindowLocker(ICityEditorController editor)
    {
        editor.OnStartEdit += () => Lock = true;
        editor.OnFinishEdit += () => Lock = false;
    }

    public bool Lock { get; private set; }

    public bool CanShowWindow() => !Lock;
}
