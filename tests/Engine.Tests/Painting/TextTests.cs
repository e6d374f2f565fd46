/*
 * Lays out short texts in several scripts and checks where lines break, which font, size and
 * colour each glyph takes, and where glyphs and carets stand. A test builds a TextBlock, sets a
 * width if it needs one, and reads Size before it looks at lines or places. Glyphs carry the index
 * of their character in the text, and the tests use it to get from a place on the screen back to
 * the text. One test leaves layout aside and opens a damaged font file.
 */
namespace Ostrevia.Engine.Tests;

public class TextTests
{
    static readonly TextStyle Body = new(24);

    /// <summary>
    /// Gives each line as text. Glyphs are sorted by character index, so the result follows the
    /// order of the text and not that of the glyph list. A line without glyphs gives an empty
    /// string, as between the two line feeds of "one\n\ntwo".
    /// </summary>
    static string[] Lines(TextBlock block)
    {
        _ = block.Size;
        return [.. block.Lines.Select(line =>
            string.Concat(block.Glyphs[line.Start..line.End].OrderBy(glyph => glyph.Character).Select(glyph => block.Text[glyph.Character])))];
    }

    /// <summary>
    /// A bar in the expected text marks a break, and the space at a break belongs to neither line.
    /// The cases hold that a word too long for the width is split, that a comma or full stop does
    /// not begin a line, that an opening bracket does not end one, and that amounts such as "30 /
    /// 500" stay whole despite their plain spaces.
    /// </summary>
    [Theory]
    [InlineData("Build the next house", 150, "Build the|next house")]
    [InlineData("Supercalifragilistic", 120, "Supercalif|ragilistic")]
    [InlineData("欢迎来到我们的城市，请建造房子。", 130, "欢迎来到我|们的城市，|请建造房|子。")]
    [InlineData("両親と「東京」へ行った。", 100, "両親と|「東京」|へ行っ|た。")]
    [InlineData("街のターミナルへ", 150, "街の|ターミナルへ")]
    [InlineData("飛行機を20機", 135, "飛行機を|20機")]
    [InlineData("우리 도시에 오신 것을", 130, "우리 도시에|오신 것을")]
    [InlineData("You have 1\u00A0234\u00A0567", 150, "You have|1\u00A0234\u00A0567")]
    [InlineData("You have 30 / 500", 160, "You have|30 / 500")]
    [InlineData("You have 2h 15m", 160, "You have|2h 15m")]
    [InlineData("one\n\ntwo", 200, "one||two")]
    public void LinesBreakWhereTheScriptAllowsIt(string text, float width, string expected)
    {
        var block = new TextBlock(text, Body) { MaxWidth = width };
        Assert.Equal(expected, string.Join("|", Lines(block)));
        Assert.InRange(block.Size.X, 1, width);
    }

    /// <summary>
    /// Text and width are the same in both cases. Aligned left, the first line takes all that fits
    /// and "does." is left over; centred, "everybody" moves down to join it.
    /// </summary>
    [Theory]
    [InlineData(TextAlign.Left, "Collect one pebble, everybody|does.")]
    [InlineData(TextAlign.Centre, "Collect one pebble,|everybody does.")]
    public void NoLastWordOfACentredTextStandsAlone(TextAlign align, string expected)
    {
        var block = new TextBlock("Collect one pebble, everybody does.", Body with { Align = align }) { MaxWidth = 380 };
        Assert.Equal(expected, string.Join("|", Lines(block)));
    }

    [Fact]
    public void ThaiBreaksOnlyBetweenItsWords()
    {
        var block = new TextBlock("ไป\u200Bประเทศ", Body);
        // Two less than the width of the unbroken text forces one break, and the zero-width space
        // is where it has to fall.
        block.MaxWidth = block.Size.X - 2;
        Assert.Equal("ประเทศ", Lines(block)[^1]);
    }

    [Fact]
    public void KanjiAloneTakeTheJapaneseFontInAJapaneseGame()
    {
        // A kana settles the Japanese face by itself. Kanji need IsJapanese for it, and Same
        // compares references, so blocks have to share one face object.
        var japanese = new TextBlock("の", Body).Glyphs[0].Face;
        Assert.NotSame(japanese, new TextBlock("直角", Body).Glyphs[0].Face);
        Assert.Same(japanese, new TextBlock("直角", Body) { IsJapanese = true }.Glyphs[0].Face);
    }

    [Theory]
    [InlineData("1\u00A0234\u00A0567")]
    [InlineData("3 / 5")]
    [InlineData("2 × 1")]
    [InlineData("+10%")]
    [InlineData("2h 5m")]
    public void ArabicRunsFromRightToLeftAndItsNumbersDoNot(string number)
    {
        var block = new TextBlock($"لديك {number} عملة", Body);
        _ = block.Size;
        // Character indices from left to right on the screen. In Arabic the leftmost glyph comes
        // from later in the text than the rightmost.
        var byPlace = block.Glyphs.OrderBy(glyph => glyph.X).Select(glyph => glyph.Character).ToList();

        Assert.True(byPlace[0] > byPlace[^1]);
        int first = block.Text.IndexOf(number, StringComparison.Ordinal);
        // For "3 / 5" the number begins at index 5, so 5, 6, 7, 8, 9 must appear in rising order
        // from left to right, with one glyph for each character, spaces included.
        Assert.Equal(Enumerable.Range(first, number.Length), byPlace.Where(at => at >= first && at < first + number.Length));
    }

    [Fact]
    public void AnArabicAmountStandsBeforeItsTime()
    {
        const string Text = "يصل 20 / 10د";
        var block = new TextBlock(Text, Body);
        _ = block.Size;
        // Finds the glyph of the part's first character. A greater X is further right, so it is
        // read earlier in Arabic.
        float PlaceOf(string part) => block.Glyphs.First(glyph => glyph.Character == Text.IndexOf(part, StringComparison.Ordinal)).X;
        Assert.True(PlaceOf("20") > PlaceOf("10"));
    }

    [Fact]
    public void ArabicLettersJoin()
    {
        float joined = new TextBlock("عملة", Body).Size.X;
        float apart = "عملة".Sum(letter => new TextBlock(letter.ToString(), Body).Size.X);
        // Each letter laid out by itself takes its wider separate form, so the joined word must be
        // at least a tenth narrower than their sum.
        Assert.InRange(joined, 1, apart * 0.9f);
    }

    [Fact]
    public void TagsNestAndWhatIsNoneStays()
    {
        var block = new TextBlock("a<color=#FF0000>b<size=+12>c</size>d</color>e <3", Body);
        _ = block.Size;
        // Eight glyphs remain: a, b, c, d, e, a space, "<" and "3". The "+12" adds to the 24
        // around it, and the closing tag brings 24 back.
        Assert.Equal([24, 24, 36, 24, 24, 24, 24, 24], block.Glyphs.Select(glyph => glyph.Size));
        Assert.Equal([null, new("FF0000"), new("FF0000"), new("FF0000"), null], block.Glyphs.Take(5).Select(glyph => glyph.Colour));
    }

    [Fact]
    public void NamesOfPeopleAreShownAsTyped()
    {
        string name = "<size=99>Mo</size>";
        var block = new TextBlock(name, Body with { ReadsTags = false });
        _ = block.Size;
        Assert.Equal(name.Length, block.Glyphs.Count);
    }

    [Fact]
    public void ALongLineShrinksBeforeItLeavesItsPlace()
    {
        var block = new TextBlock("Weiterentwicklung", Body with { Wraps = false, Align = TextAlign.Centre });
        float whole = block.Size.X;
        // The natural width has to be read before the limit is set. The range then shows that the
        // text was scaled to about the limit, neither cut nor left as it was.
        block.MaxWidth = whole * 0.8f;
        Assert.InRange(block.Size.X, whole * 0.75f, whole * 0.81f);
    }

    [Theory]
    [InlineData("Mayor")]
    [InlineData("عمدة")]
    public void ACaretStandsWhereItsPlaceIsFoundAgain(string text)
    {
        var block = new TextBlock(text, Body with { ReadsTags = false });
        // Includes the place after the last letter, so "Mayor" has six carets, 0 to 5.
        for (int i = 0; i <= text.Length; i++) Assert.Equal(i, block.IndexAt(block.CaretAt(i)));
        Assert.Equal(text[0] == 'M', block.CaretAt(0).X < block.CaretAt(text.Length).X);
    }

    [Fact]
    public void AFontWithoutLettersIsAnError()
    {
        string font = Path.Combine(Directory.CreateTempSubdirectory().FullName, "Damaged"), errors = "";
        // Open gets the path without its ending, while the file on disk has ".ttf".
        File.WriteAllText($"{font}.ttf", "no letters");
        Log.Written += Keep;
        Assert.Null(FontFace.Open(font, tall: false));
        Log.Written -= Keep;
        Assert.Contains(font, errors);

        void Keep(LogEntry entry)
        {
            if (entry is { Kind: LogKind.Error }) errors += entry.Message;
        }
    }
}
