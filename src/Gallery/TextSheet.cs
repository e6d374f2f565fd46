/*
 * Lays out its whole picture in the constructor, as fixed blocks that make faults in text drawing
 * easy to see. The left half holds the languages, large and small, and narrow boxes that force
 * line breaks. The right half holds sizes, tags, alignment, scaling and rotation. Coordinates are
 * worked out by hand, so a longer list or a larger size can run into its neighbour.
 */
using System.Numerics;

namespace Ostrevia.Gallery;

/// <summary>Shows texts in all languages and in many sizes, and what styles and tags can do to a text.</summary>
sealed class TextSheet : Sheet
{
    /// <summary>
    /// There is room for these 15: a sixteenth large line would end at 40 + 16 * 44 = 744, below
    /// the small ones that begin at 712.
    /// </summary>
    static readonly string[] Languages =
    [
        "Welcome to your city, Mayor!",
        "Willkommen in Ihrer Stadt, Bürgermeister!",
        "Добро пожаловать в ваш город, мэр!",
        "Bienvenue dans votre ville, monsieur le maire !",
        "¡Te damos la bienvenida a tu ciudad!", "Benvenuto nella tua città, sindaco!", "Boas-vindas à sua cidade, prefeito!", "시장님의 도시에 오신 것을 환영합니다!",
        "欢迎来到您的城市，市长！", "市長、あなたの街へようこそ！", "ยินดีต้อนรับสู่เมืองของคุณ ท่านนายกเทศมนตรี!", "Selamat datang ke bandar anda, Datuk Bandar!",
        "Witaj w swoim mieście, burmistrzu!", "Selamat datang di kota Anda, Wali Kota!", "مرحبًا بك في مدينتك، أيها العمدة! لديك 120 عملة.",
    ];

    public TextSheet()
    {
        Put(Backgrounds.Paper(), 30, 20, 880, 1030);
        for (int i = 0; i < Languages.Length; i++)
        {
            Put(Languages[i], new(28), 60, 40 + i * 44, 820, 44);
            // Whole-number division starts a new column after eight texts: index 9 gives x = 60 +
            // 200 = 260 and y = 712 + 40 = 752.
            Put(Languages[i], new(18) { Wraps = false }, 60 + i / 8 * 200, 712 + i % 8 * 40, 190, 40);
        }

        Put("Ein langer Satz auf Deutsch, der in einen schmalen Kasten passen muss, ohne dass ein Buchstabe verloren geht.", new(24), 480, 712, 200, 140);
        // Thai and Chinese put few or no spaces between words, so these boxes test breaks that
        // can't rely on them, and the Arabic one tests text from right to left.
        Put("ยินดีต้อนรับสู่เมืองของคุณ สร้างบ้านหลังแรกแล้วเก็บเหรียญ", new(22), 480, 860, 200, 170);
        Put("مرحبًا بك في مدينتك. ابنِ المنزل الأول ثم اجمع العملات.", new(22), 690, 712, 200, 140);
        Put("欢迎来到您的城市，请先建造第一栋房子，然后收取金币。", new(22), 690, 860, 200, 170);

        Put(Backgrounds.Plate(), 940, 20, 950, 500);
        float y = 40;
        foreach (float size in (float[])[18, 20, 22, 24, 28, 31, 36, 42])
        {
            Put(
                $"{size}: 1 240 / 2 000 coins, level 12",
                new(size, TextWeight.Black) { Colour = Colour.White, Shadow = Palette.Shade.Fade(0.6f) },
                970,
                y,
                620,
                size * 1.5f);
            Put(
                $"{size}: Palm Cove",
                new(size, TextWeight.Black) { Colour = Colour.White, Outline = Palette.Deep, OutlineWidth = 9, Wraps = false },
                1600,
                y,
                280,
                size * 1.5f);
            // The step grows with the size: 18 moves y by 39.4, past a box 27 high.
            y += size * 1.3f + 16;
        }

        Put(Backgrounds.Paper(), 940, 550, 950, 500);
        // The lone < in "1 < 2" opens no tag and has to survive as plain text.
        Put(
            "A <color=#3B7D00>good</color> word, a <b>bold</b> one, a <size=36>large</size>, <size=+10>larger</size> and "
            + "<size=-6>smaller</size> one, <color=#DA1E1E>a <b>nested</b> pair</color> and 1 < 2.",
            new(24, TextWeight.Bold),
            970,
            570,
            560,
            140);
        // With ReadsTags off, the tags must appear as they were typed.
        Put("<b>Typed by somebody</b>", new(24) { ReadsTags = false }, 970, 710, 560, 40);
        Put("35", new(30, TextWeight.Black) { Struck = true, Colour = Palette.SecondInk }, 970, 760, 100, 40);
        string[] aligned = ["Left, and then\na line", "Centre, and then\na line", "Right, and then\na line"];
        for (int i = 0; i < 3; i++)
        {
            Put(Backgrounds.Well(), 970 + i * 210, 810, 200, 80);
            // The index is cast to TextAlign, so the order of the texts must match the order of
            // that enum.
            Put(aligned[i], new(22, TextWeight.Bold) { Align = (TextAlign)i }, 980 + i * 210, 810, 180, 80);
        }

        for (int i = 0; i < 6; i++)
        {
            var scaled = Put("Opening window", new(28, TextWeight.Black), 970 + i * 150, 910 + i % 2 * 60, 220, 40);
            // Scales run from 0.25 to 1 in steps of 0.15. Neighbours are 150 apart but 220 wide,
            // so they alternate between two rows.
            scaled.Scale = new Vector2(0.25f + i * 0.15f);
        }

        Put("Turned", new(36, TextWeight.Black), 1640, 640, 200, 60).Turn(20);
    }
}
