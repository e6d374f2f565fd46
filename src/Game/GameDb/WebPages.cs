namespace Ostrevia.Game;

/// <summary>Shows pages in the player's browser. The methods for the game's own pages return the file that they have opened.</summary>
public sealed class WebPages(Action<string> open)
{
    /// <summary>The language of the pages. It is English until the start has chosen the language of the game.</summary>
    public Locale Language { get; set; } = Locale.English;

    public static string FolderOf(Locale language) => Path.Combine("pages", language.Name);

    /// <summary>Tells the player in which file a page lies. The game cannot see whether a browser has opened.</summary>
    public static string TellFile(string file, ILocalizationService texts) => $"{texts.Localize("text_page_lies_at")}\n{file}";

    public string OpenTermsOfUse() => Open("terms-of-use.html");

    public string OpenPrivacyPolicy() => Open("privacy-policy.html");

    public string OpenNewVersion() => Open("new-version.html");

    public string OpenSupport() => Open("support.html");

    /// <summary>
    /// Opens a web page whose address begins with "https". Any other address is ignored, since the system would run a file if the address names
    /// one.
    /// </summary>
    public void OpenAddress(string? address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme == Uri.UriSchemeHttps) open(page.AbsoluteUri);
    }

    string Open(string page)
    {
        string file = Path.Combine(AssetFolder.Path ?? "", FolderOf(Language), page);
        open(file);
        return file;
    }
}
