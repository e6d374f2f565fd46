namespace Ostrevia.Game;

/// <summary>The look that the parts of the main screen have in common.</summary>
public static class HudLook
{
    public const float Margin = 24, PillHeight = 46, DialSize = 124;

    static readonly TextStyle OnAmber = new(26, TextWeight.Black) { Colour = Palette.InkOnAmber, Wraps = false };

    /// <summary>Creates a style for white text on a dark plate.</summary>
    public static TextStyle Text(float size) => new(size, TextWeight.Black) { Colour = Colour.White, Shadow = Palette.Shade.Fade(0.6f), Wraps = false };

    public static Image Icon(string key, float size) => new(Assets.Picture(key)) { Size = new(size) };

    public static Label LevelNumber() => new("", OnAmber);

    /// <summary>Creates a tag with the level, for the lower edge of a portrait.</summary>
    public static Row LevelTag(Label number) => new(new KeyLabel("text_hud_lvl", OnAmber with { Size = 18 }), number)
    {
        Surface = Backgrounds.Amber(14), At = Corner.Bottom, Position = new(0, -16), Height = 36, Padding = new(12, 0), Spacing = 5,
    };

    /// <summary>Creates a small dark button.</summary>
    public static Button Pill(params ReadOnlySpan<View> parts) =>
        new(new Row(parts) { Spacing = 6 }) { Surface = Backgrounds.Plate(Backgrounds.Pill), Height = PillHeight, Padding = new(6, 0, 12, 0) };

    /// <summary>Sets the symbol of a round button.</summary>
    public static void SetSymbol(this Button button, string key) => button.Find<Image>()!.Picture = Assets.Picture(key);
}
