namespace Ostrevia.Game;

/// <summary>The game's own pages, which the player's browser shows.</summary>
public sealed class WebPages(Action<string> open)
{
    public void OpenTermsOfUse() => Open("terms-of-use.html");

    public void OpenPrivacyPolicy() => Open("privacy-policy.html");

    public void OpenNewVersion() => Open("new-version.html");

    void Open(string page) => open(Path.Combine(AssetFolder.Path ?? "", page));
}
