/*
 * Builds a still picture of the game's overlay on a canvas of 1920 by 1080, all in the
 * constructor. A city picture and two veils come first, then the instruments, and after them loops
 * that go through the festive colours, the sign colours and the teaser scenes.
 */
namespace Ostrevia.Gallery;

/// <summary>Shows what lies over the city: instruments, offers, and signs in all colours.</summary>
sealed class HudSheet : Sheet
{
    public HudSheet()
    {
        Put(Assets.Picture("big_i48"), 0, 0, 1920, 1080);
        Put(Backdrops.TopVeil, 0, 0, 1920, 170);
        Put(Backdrops.BottomVeil, 0, 910, 1920, 170);
        Put(Backgrounds.Plate(Backgrounds.Pill), 92, 28, 330, 66);
        Put(Instruments.Dial, 26, 26, 124, 124);
        // The ring shares the dial's rectangle, so the two must be moved together.
        Put(Instruments.DialRing, 26, 26, 124, 124).Fill = Fill.Ring(0.62f);
        Put(Thing("c4_full_512"), 50, 48, 76, 76);
        Put(Backgrounds.Amber(12), 58, 128, 60, 36);
        Put("12", Centred with { Size = 26, Colour = Palette.InkOnAmber }, 58, 128, 60, 36);
        Put(Instruments.Radar, 24, 912, 144, 144);
        Put(Instruments.RadarBeam, 24, 912, 144, 144).Turn(50);
        Put(Thing("symbol_flying"), 108, 944, 28, 28);

        foreach (var colour in Enum.GetValues<FestiveColour>())
        {
            // The enum's value sets the position, so a new colour needs free space at its place in
            // the row.
            int i = (int)colour;
            Put(Festive.Card(colour), 500 + i * 110, 60, 92, 92);
            Put(Thing("Ico_Gift"), 512 + i * 110, 70, 68, 68);
            Put(Festive.Border(colour), 480 + i * 200, 840, 180, 200);
        }

        foreach (var colour in Enum.GetValues<SignColour>())
        {
            float x = 400 + (int)colour * 110;
            Put(Signs.Of(colour), x, 240, Signs.Disc, Signs.Disc + Signs.Pointer);
            Put(Thing("Icon_Currency_Soft"), x + 18, 258, 56, 56);
            // The second row pairs a white sign with a coloured core, which leaves out the height
            // of the pointer.
            Put(Signs.Of(SignColour.White), x, 380, Signs.Disc, Signs.Disc + Signs.Pointer);
            Put(Signs.Core(colour), x, 380, Signs.Disc, Signs.Disc);
            Put(Thing("symbol_upgrade"), x + 20, 400, 52, 52);
            Put(Signs.Of(colour), x, 520, Signs.Disc, Signs.Disc + Signs.Pointer);
            // The ring's share grows with the colour's value: value 2 gives 0.45.
            Put(Signs.Progress, x, 520, Signs.Disc, Signs.Disc).Fill = Fill.Ring(0.15f + 0.15f * (int)colour);
            Put(Thing("thing_site"), x + 24, 544, 44, 44);
        }

        string[] scenes =
        [
            "Back_Teaser_BP_Simple",
            "Back_Teaser_BP_Triple",
            "Back_Teaser_Newbie",
            "Back_Teaser_Science",
            "Back_Teaser_Season",
        ];
        // Three scenes to a row: the last, number 4, lands at x = 1350, y = 380.
        for (int i = 0; i < scenes.Length; i++) Put(Thing(scenes[i]), 1080 + i % 3 * 270, 230 + i / 3 * 150, 250, 140);
    }
}
