namespace Ostrevia.Game;

/// <summary>The game's own pages, which the player's browser shows. Each method returns the file that it has opened.</summary>
public sealed class WebPages(Action<string> open)
{
    public string OpenTermsOfUse() => Open("terms-of-use.html");

    public string OpenPrivacyPolicy() => Open("privacy-policy.html");

    public string OpenNewVersion() => Open("new-version.html");

    string Open(string page)
    {
        string file = Path.Combine(AssetFolder.Path ?? "", page);
        open(file);
        return file;
    }
}
