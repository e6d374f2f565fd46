using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Ostrevia.Engine;

/// <summary>One weight of one font, with which texts are shaped, measured and painted. Its file is opened once for the whole run.</summary>
sealed class FontFace
{
    [ThreadStatic] static Buffer? _buffer;
    readonly Font _font;

    FontFace(SKTypeface typeface, SKData file)
    {
        using var blob = new Blob(file.Data, (int)file.Size, MemoryMode.ReadOnly, file.Dispose);
        blob.MakeImmutable();
        using var face = new Face(blob, 0);
        face.MakeImmutable();
        _font = new Font(face);
        _font.SetFunctionsOpenType();
        _font.GetScale(out int scale, out _);
        Unit = 1f / scale;
        Typeface = typeface;
    }

    /// <summary>The factor that turns the lengths in a shaped text into shares of the font size.</summary>
    public float Unit { get; }

    public SKTypeface Typeface { get; }

    /// <summary>Whether the script stands taller than Latin letters, and so needs more room between its lines.</summary>
    public bool IsTall { get; private init; }

    public static FontFace? Open(string name, bool tall)
    {
        if (AssetFolder.Path is not { } assets) return null;
        string file = Path.Combine(assets, "fonts", name + ".ttf");

        // HarfBuzz gets no path, because on Windows it cannot open one with letters that the system's code page lacks.
        var data = SKData.Create(file);
        if (data is not null && SKTypeface.FromData(data) is { } typeface) return new(typeface, data) { IsTall = tall };
        Log.Error($"{file} is no font that can be read.");
        return null;
    }

    public bool Has(int character) => _font.TryGetNominalGlyph(character, out _);

    /// <summary>
    /// Turns a piece of text into glyphs. The glyphs are listed from left to right, even if the text is read from right to left. The text
    /// around the piece decides how its ends join.
    /// </summary>
    public Buffer Shape(string text, int start, int length, bool rightToLeft)
    {
        var buffer = _buffer ??= new Buffer();
        buffer.ClearContents();
        buffer.AddUtf16(text.AsSpan(), start, length);
        buffer.Direction = rightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        buffer.GuessSegmentProperties();
        _font.Shape(buffer);
        return buffer;
    }
}

/// <summary>Finds the font for a character: the game's own for Latin and Cyrillic, and one font for each other script.</summary>
static class Fonts
{
    static readonly Lazy<FontFace?> Bold = Own("Nunito-700"), ExtraBold = Own("Nunito-800"), Black = Own("Nunito-900");
    static readonly Lazy<FontFace?> Arabic = Other("Arabic"), Thai = Other("Thai"), Chinese = Other("SC"), Japanese = Other("JP"), Korean = Other("KR");
    static readonly Lazy<FontFace?>[] Common = [Arabic, Thai, Chinese, Japanese, Korean];
    static readonly Lazy<FontFace?>[] InJapanese = [Japanese, Chinese, Korean, Arabic, Thai];

    public static FontFace? Of(TextWeight weight) => (weight switch
    {
        TextWeight.Bold => Bold,
        TextWeight.ExtraBold => ExtraBold,
        _ => Black,
    }).Value;

    /// <summary>
    /// Finds the font for a character. Chinese and Japanese share many characters but write them differently, so the language of the game or
    /// the text around decides.
    /// </summary>
    public static FontFace? For(int character, TextWeight weight, bool inJapanese)
    {
        var own = Of(weight);
        if (character < 0x590 || own is null || own.Has(character)) return own;
        if (character is >= 0xAC00 and < 0xD7B0) return Korean.Value ?? own;
        foreach (var other in inJapanese ? InJapanese : Common)
            if (other.Value is { } face && face.Has(character)) return face;
        return own;
    }

    static Lazy<FontFace?> Own(string name) => new(() => FontFace.Open(name, tall: false));

    static Lazy<FontFace?> Other(string script) => new(() => FontFace.Open("NotoSans" + script + "-800", tall: true));
}
