using System.Runtime.InteropServices;
using System.Text;

namespace Ostrevia.Engine;

/// <summary>
/// A letter and its place: the point on the baseline where the letter begins. The point is measured from the top left corner of the text, and y
/// points up.
/// </summary>
record struct TextGlyph(FontFace Face, ushort Id, int Character, bool RightToLeft, float X, float Y, float Advance, float Size, Colour? Colour);

/// <summary>A line of text. Its glyphs begin at <paramref name="Start"/> and end before <paramref name="End"/>.</summary>
record struct TextLine(int Start, int End, float X, float Baseline, float Width, float Size, bool RightToLeft);

/// <summary>
/// Shapes a text and breaks it into lines. Each piece of one style, font and direction is shaped as a whole and cut into lines afterwards, so
/// that letters keep their forms.
/// </summary>
sealed class TextLayout
{
    /// <summary>
    /// The distance between the middle of a line and its baseline, as a share of the font size: half the height of the capitals.
    /// </summary>
    public const float HalfCapital = 0.355f;

    const float TallerLines = 1.4f / 1.3f, BalanceTolerance = 4;

    [ThreadStatic] static TextLayout? _shared;

    readonly record struct Run(int Start, int End, byte Level, FontFace Face, TextSpan Look, int FirstGlyph, int LastGlyph);

    readonly List<TextSpan> _spans = [];
    readonly List<Run> _runs = [];
    readonly List<(int Run, int Start, int End)> _order = [];
    readonly List<TextGlyph> _shaped = [];
    byte[] _levels = [];
    float[] _advances = [];
    string _text = "";
    bool _isJapanese;
    float _scale;

    /// <summary>The layout of this thread. Several tests may lay out texts at the same time, so each thread has its own.</summary>
    public static TextLayout Shared => _shared ??= new();

    /// <summary>Whether a word of the last text was longer than a line.</summary>
    public bool HasCutWord { get; private set; }

    /// <summary>
    /// Lays out a text, and fills the lists with its glyphs and lines. Returns the width of the longest line and the height of all lines.
    /// </summary>
    /// <param name="isJapanese">see <see cref="Display.IsJapanese"/>; a text with kana is Japanese in any case</param>
    public (float Width, float Height) LayOut(
        string text, TextStyle style, bool isJapanese, float scale, float maxWidth, List<TextGlyph> glyphs, List<TextLine> lines)
    {
        _scale = scale;
        HasCutWord = false;
        glyphs.Clear();
        lines.Clear();
        _text = TextTags.Read(text, style, _spans);
        _isJapanese = isJapanese || _text.AsSpan().ContainsAnyInRange('\u3040', '\u30FF');
        if (_levels.Length < _text.Length) (_levels, _advances) = (new byte[_text.Length * 2], new float[_text.Length * 2]);

        float height = 0, breakAt = style.Wraps ? maxWidth : float.PositiveInfinity;
        for (int start = 0; start <= _text.Length;)
        {
            int end = _text.IndexOf('\n', start);
            if (end < 0) end = _text.Length;
            bool rightToLeft = Bidi.SetLevels(_text.AsSpan(start, end - start), _levels.AsSpan(start));
            Shape(start, end);
            float lineWidth = style.Align is TextAlign.Centre ? Balance(start, end, breakAt) : breakAt;
            int from = start;
            do
            {
                int to = FindLineEnd(from, end, lineWidth);
                height += PlaceLine(from, to, -height, rightToLeft, style, glyphs, lines);
                from = to;
            }
            while (from < end);
            start = end + 1;
        }

        float width = 0;
        foreach (var line in lines) width = Math.Max(width, line.Width);
        Align(style.Align, float.IsFinite(maxWidth) ? maxWidth : width, glyphs, lines);
        return (width, height);
    }

    void Shape(int start, int end)
    {
        _runs.Clear();
        _shaped.Clear();
        Array.Clear(_advances, start, end - start);
        int span = 0;
        for (int at = start; at < end;)
        {
            while (_spans[span].End <= at) span++;
            var look = _spans[span];
            int limit = Math.Min(end, look.End), to = at;
            byte level = _levels[at];
            FontFace? face = null;
            while (to < limit && _levels[to] == level)
            {
                Rune.DecodeFromUtf16(_text.AsSpan(to, limit - to), out var letter, out int length);
                if (!Joins(_text[to]) || face is null)
                {
                    var next = Fonts.For(letter.Value, look.Weight, _isJapanese);
                    if (next is null) return;
                    if (face is not null && next != face) break;
                    face = next;
                }

                to += length;
            }

            to = Math.Min(to, limit);
            AddRun(at, to, level, face!, look);
            at = to;
        }
    }

    /// <summary>Whether a character stays with the letter before it, whatever its font: joiners and marks do.</summary>
    static bool Joins(char c) => c is >= '\u200B' and <= '\u200F' or >= '\uFE00' and <= '\uFE0F' or >= '\u0300' and <= '\u036F' or '\u2060';

    void AddRun(int start, int end, byte level, FontFace face, TextSpan look)
    {
        bool rightToLeft = level % 2 == 1;
        var buffer = face.Shape(_text, start, end - start, rightToLeft);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        int first = _shaped.Count;
        float size = look.Size * _scale, unit = face.Unit * size;
        for (int i = 0; i < infos.Length; i++)
        {
            int character = (int)infos[i].Cluster;
            float advance = places[i].XAdvance * unit;
            _advances[character] += advance;
            _shaped.Add(new(
                face,
                (ushort)infos[i].Codepoint,
                character,
                rightToLeft,
                places[i].XOffset * unit,
                places[i].YOffset * unit,
                advance,
                size,
                look.Colour));
        }

        _runs.Add(new(start, end, level, face, look, first, _shaped.Count));
    }

    /// <summary>
    /// Finds the width at which a centred paragraph has all its lines about equally long, so that no last word stands alone. The number of
    /// lines stays the same.
    /// </summary>
    float Balance(int start, int end, float maxWidth)
    {
        int count = CountLines(start, end, maxWidth);
        if (count < 2 || HasCutWord) return maxWidth;
        float tooNarrow = 0, wide = maxWidth;
        while (wide - tooNarrow > BalanceTolerance)
        {
            float middle = (tooNarrow + wide) / 2;
            if (CountLines(start, end, middle) > count || HasCutWord) tooNarrow = middle;
            else wide = middle;
            HasCutWord = false;
        }

        return wide;
    }

    int CountLines(int start, int end, float maxWidth)
    {
        int count = 0;
        for (int from = start; from < end; count++) from = FindLineEnd(from, end, maxWidth);
        return count;
    }

    int FindLineEnd(int start, int end, float maxWidth)
    {
        float width = 0;
        int last = start;
        for (int i = start; i < end; i++)
        {
            if (LineBreaks.CanBreakBefore(_text, i)) last = i;
            width += _advances[i];
            if (width <= maxWidth + 0.01f || _text[i] == ' ') continue;
            if (last > start) return last;

            // A word that is longer than a line is cut between two letters.
            HasCutWord = true;
            while (i > start + 1 && _advances[i] == 0) i--;
            return Math.Max(i, start + 1);
        }

        return end;
    }

    /// <summary>Places the glyphs of a line. Returns its height.</summary>
    float PlaceLine(int start, int end, float top, bool rightToLeft, TextStyle style, List<TextGlyph> glyphs, List<TextLine> lines)
    {
        int visible = end;
        while (visible > start && _text[visible - 1] == ' ' && end < _text.Length) visible--;
        SetOrder(start, visible);

        float size = 0, x = 0, tall = 1;
        foreach (var (run, _, _) in _order)
        {
            size = Math.Max(size, _runs[run].Look.Size);
            if (_runs[run].Face.IsTall) tall = TallerLines;
        }

        size = (size == 0 ? style.Size : size) * _scale;
        float height = size * style.LineHeight * tall, baseline = top - height / 2 - size * HalfCapital;
        int first = glyphs.Count;
        foreach (var (run, from, to) in _order)
        {
            for (int i = _runs[run].FirstGlyph; i < _runs[run].LastGlyph; i++)
            {
                var glyph = _shaped[i];
                if (glyph.Character < from || glyph.Character >= to) continue;
                glyphs.Add(glyph with { X = x + glyph.X, Y = baseline + glyph.Y });
                x += glyph.Advance;
            }
        }

        lines.Add(new(first, glyphs.Count, 0, baseline, x, size, rightToLeft));
        return height;
    }

    /// <summary>Sorts the pieces of a line in the order in which they stand from left to right.</summary>
    void SetOrder(int start, int end)
    {
        _order.Clear();
        int highest = 0;
        for (int i = 0; i < _runs.Count; i++)
        {
            int from = Math.Max(start, _runs[i].Start), to = Math.Min(end, _runs[i].End);
            if (from >= to) continue;
            _order.Add((i, from, to));
            highest = Math.Max(highest, _runs[i].Level);
        }

        for (int level = highest; level > 0; level--)
        {
            for (int i = 0; i < _order.Count; i++)
            {
                int from = i;
                while (i < _order.Count && _runs[_order[i].Run].Level >= level) i++;
                if (i > from + 1) _order.Reverse(from, i - from);
            }
        }
    }

    static void Align(TextAlign align, float width, List<TextGlyph> glyphs, List<TextLine> lines)
    {
        bool paragraph = lines.Count > 1;
        foreach (ref var line in CollectionsMarshal.AsSpan(lines))
        {
            var side = align is TextAlign.Left && paragraph && line.RightToLeft ? TextAlign.Right : align;
            line.X = side switch
            {
                TextAlign.Centre => (width - line.Width) / 2,
                TextAlign.Right => width - line.Width,
                _ => 0,
            };
            if (line.X == 0) continue;
            for (int i = line.Start; i < line.End; i++) glyphs[i] = glyphs[i] with { X = glyphs[i].X + line.X };
        }
    }
}
