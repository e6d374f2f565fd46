/*
 * Builds small self-contained HTML pages from translated texts. For one language, Write goes
 * through the table of pages, looks up title and text by their keys, and puts both into the shared
 * template in that language's folder.
 */
using System.Net;

namespace Ostrevia.ContentBuilder;

/// <summary>Turns texts of the game into the pages that open in the player's browser. Each line of a text becomes a paragraph.</summary>
static class Pages
{
    static readonly (string File, string TitleKey, string TextKey)[] All =
    [
        ("terms-of-use.html", "text_tou", "page_terms_of_use"),
        ("privacy-policy.html", "text_pp", "page_privacy_policy"),
        ("support.html", "btn_support", "page_support"),
        ("new-version.html", "btn_update", "page_new_version"),
    ];

    public static void Write(string assets, Locale language, Func<string, string> textOf)
    {
        string folder = Directory.CreateDirectory(Path.Combine(assets, WebPages.FolderOf(language))).FullName;
        // The encoding must come before Html, which inserts its arguments as they are and adds
        // paragraph tags that must not be encoded.
        foreach (var (file, titleKey, textKey) in All)
            File.WriteAllText(Path.Combine(folder, file), Html(language, WebUtility.HtmlEncode(textOf(titleKey)), WebUtility.HtmlEncode(textOf(textKey))));
    }

    /// <summary>
    /// With two dollar signs only double braces insert values, so the braces of the CSS stay as
    /// they are. A text "a\nb" becomes two paragraphs.
    /// </summary>
    static string Html(Locale language, string title, string text) => $$"""
        <!doctype html>
        <html lang="{{language.SystemLanguage}}" dir="{{(language.IsRtl ? "rtl" : "ltr")}}">
        <meta charset="utf-8">
        <meta name="viewport" content="width=device-width">
        <title>{{title}} - Ostrevia</title>
        <style>body { max-width: 38em; margin: 3em auto; padding: 0 1em; font: 18px/1.6 sans-serif; color: #2F4361 }</style>
        <h1>{{title}}</h1>
        <p>{{text.Replace("\n", "</p>\n<p>")}}</p>
        </html>
        """;
}
