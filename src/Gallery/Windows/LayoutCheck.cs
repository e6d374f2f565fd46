using System.Numerics;
using System.Text.RegularExpressions;

namespace Ostrevia.Gallery;

/// <summary>Checks the layout of a window: every text must be readable, and nothing may be missing, covered or beyond the edge.</summary>
public sealed partial class LayoutCheck(View window, Hands hands)
{
    const float SmallestText = 14;

    /// <summary>The size below which nobody notices a fault, in points.</summary>
    const float Tolerance = 2;

    /// <summary>The share by which the longest languages are longer than English.</summary>
    const float LongLanguage = 0.4f;

    const string MoreWords = " und noch mehr Worte für alle, die gern ein wenig länger lesen als andere Leute in dieser Stadt";

    /// <summary>Describes each fault of the window as it is now, in one sentence.</summary>
    public List<string> FindFaults()
    {
        var labels = Seen<Label>().FindAll(label => label.Text != "");
        if (labels.Count == 0) return ["There is no text to be seen."];
        return
        [
            .. labels.SelectMany(label => FaultsOf(label, labels)),
            .. Seen<Button>().SelectMany(button => FaultsOf(button, labels)),
            .. Seen<Image>().Where(IsEmpty).Select(image => $"A picture in {Describe(image.Parent!)} is empty, at {Place(image)}."),
        ];
    }

    /// <summary>Makes all words of the window as long as another language would need. Numbers and times stay.</summary>
    public void LengthenTexts()
    {
        foreach (var label in All<Label>().Where(label => Word.IsMatch(label.PlainText)))
            label.Text += MoreWords[..Math.Min(MoreWords.Length, (int)(label.PlainText.Length * LongLanguage))];
        window.LayOutNow();
    }

    [GeneratedRegex(@"\p{L}{3}")]
    private static partial Regex Word { get; }

    /// <summary>
    /// Finds what no player should read: the key of a text, such as "btn_ok", the key of an entity's name or description, such as "n5001", and
    /// placeholders that nobody filled.
    /// </summary>
    // The pattern passes over the name of a new player: "Mayor" and four random hexadecimal digits, which may look like the key of a
    // description.
    [GeneratedRegex(@"\b[a-z0-9]+_[a-z0-9_]+\b|(?<!Mayor )\b[nd]\d+\b|\{\d+\}")]
    private static partial Regex RawKey { get; }

    IEnumerable<string> FaultsOf(Label label, List<Label> labels)
    {
        if (RawKey.IsMatch(label.PlainText)) yield return $"\"{label.Text}\" is a key or a placeholder, not a text.";
        if (label.SeenTextSize < SmallestText) yield return $"\"{label.Text}\" is only {label.SeenTextSize} high.";
        if (!Scrolls(label) && !IsWhole(label)) yield return $"\"{label.Text}\" is cut off at {Place(label)}.";
        foreach (var other in labels.SkipWhile(other => other != label).Skip(1))
            if (Overlap(label, other)) yield return $"\"{label.Text}\" lies over \"{other.Text}\".";
    }

    IEnumerable<string> FaultsOf(Button button, List<Label> labels)
    {
        bool isBackground = Vector2.Distance(button.ScreenBounds.Size, window.ScreenBounds.Size) < Tolerance;
        if (isBackground) yield break;
        if (!Scrolls(button) && !IsWhole(button)) yield return $"{Describe(button)} is cut off at {Place(button)}.";
        if (IsWhole(button) && !hands.CanTap(button)) yield return $"{Describe(button)} cannot be reached at {Place(button)}.";
        foreach (var label in labels)
            if (Overlap(label, button) && !IsAsWide(button, label)) yield return $"\"{label.Text}\" runs into {Describe(button)} at {Place(button)}.";
    }

    List<T> All<T>() where T : View
    {
        var views = new List<T>();
        window.FindAll(views);
        return views;
    }

    List<T> Seen<T>() where T : View => All<T>().FindAll(hands.Sees);

    bool IsWhole(View view) => Vector2.Distance(hands.SeenOf(view).Size, view.ScreenBounds.Size) < Tolerance;

    bool Overlap(View a, View b)
    {
        if (a.ScreenBounds.Intersect(b.ScreenBounds).IsEmpty) return false;
        var shared = hands.SeenOf(a).Intersect(hands.SeenOf(b));
        return Math.Min(shared.Width, shared.Height) >= Tolerance;
    }

    /// <summary>
    /// Whether an image shows nothing, which is a fault. A part that has nothing to show must be switched off instead: see
    /// <see cref="OptionalParts"/>.
    /// </summary>
    static bool IsEmpty(Image image) => image is { Picture: null, Surface: null, Children.Count: 0, Parent: not Bar };

    static bool Scrolls(Node? node) => node is not null && (node is ScrollView || Scrolls(node.Parent));

    /// <summary>
    /// Whether the second view lies between the left and the right side of the first. A tag may stand half above the edge of a button, but no
    /// text may stick out at the button's sides.
    /// </summary>
    static bool IsAsWide(View view, View other) =>
        other.ScreenBounds.Left > view.ScreenBounds.Left - Tolerance && other.ScreenBounds.Right < view.ScreenBounds.Right + Tolerance;

    /// <summary>Returns the place of a view, in points from the lower left corner.</summary>
    static string Place(View view) => $"{view.ScreenBounds.Centre:0}";

    static string Describe(Node part) => $"{part.GetType().Name} \"{part.Find<Label>()?.Text}\"";
}
