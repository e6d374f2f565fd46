namespace Ostrevia.Game;

/// <summary>Translates every <see cref="KeyLabel"/> within this view into the player's language.</summary>
public sealed class TranslatedView(ILocalizationService texts) : View
{
    public ILocalizationService Texts => texts;
}

/// <summary>Shows the translated text that belongs to a key, until the label is given another text.</summary>
public sealed class KeyLabel(string key, TextStyle style) : Label(key, style)
{
    readonly string _key = key;

    protected override void Entered()
    {
        base.Entered();
        Node? above = Parent;
        while (above is not null and not TranslatedView) above = above.Parent;
        if (above is TranslatedView { Texts: var texts } && _key != "" && Text == _key) Text = texts.Localize(_key);
    }
}

/// <summary>Creates labels by their purpose. The text is given by its key, or set later.</summary>
public static class Labels
{
    static readonly TextStyle HeadingStyle = new(28, TextWeight.Black);
    static readonly TextStyle BodyStyle = new(24, TextWeight.Bold);
    static readonly TextStyle SecondStyle = new(22, TextWeight.Bold) { Colour = Palette.SecondInk };
    static readonly TextStyle ValueStyle = new(26, TextWeight.Black) { Wraps = false };
    static readonly TextStyle OnPictureStyle = new(35, TextWeight.Black) { Colour = Colour.White, Outline = Palette.Deep, OutlineWidth = 9, Wraps = false };
    static readonly TextStyle SmallStyle = new(18, TextWeight.Black) { Colour = Palette.SecondInk, Wraps = false };

    /// <summary>Creates a label for the name of a thing.</summary>
    public static Label Heading(string key = "", TextAlign align = TextAlign.Left) => new KeyLabel(key, HeadingStyle with { Align = align });

    /// <summary>Creates a label for whole sentences.</summary>
    public static Label Body(string key = "", TextAlign align = TextAlign.Left) => new KeyLabel(key, BodyStyle with { Align = align });

    /// <summary>Creates a label for less important text.</summary>
    public static Label Second(string key = "", TextAlign align = TextAlign.Left) => new KeyLabel(key, SecondStyle with { Align = align });

    /// <summary>Creates a label for a number or a few words in one line.</summary>
    public static Label Value(string key = "", TextAlign align = TextAlign.Left) => new KeyLabel(key, ValueStyle with { Align = align });

    /// <summary>Creates a label for a name in one line in the middle of a card. A long name gets narrower.</summary>
    public static Label CardName() => new("", ValueStyle with { Align = TextAlign.Centre }) { Narrows = true };

    /// <summary>Creates a label for a name that stands on a picture.</summary>
    public static Label OnPicture(Padding inset) => new("", OnPictureStyle) { Inset = inset, Narrows = true };

    public static Label Small(string key = "", TextAlign align = TextAlign.Left) => new KeyLabel(key, SmallStyle with { Align = align });
}

/// <summary>Hides parts of a view while they have nothing to show, so that they take no room.</summary>
public static class OptionalParts
{
    public static void ShowOrHide(this Label label, string? text)
    {
        label.Text = text ?? "";
        label.Active = !string.IsNullOrEmpty(text);
    }

    public static void ShowOrHide(this Image image, Picture? picture)
    {
        image.Picture = picture;
        image.Active = picture is not null;
    }
}
