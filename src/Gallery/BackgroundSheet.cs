/*
 * Lays out a sample screen of 1920 by 1080 once, in the constructor. The sky that fills the screen
 * is put first, then the title bar, four tickets, a scroll bar and the other backdrops.
 */
namespace Ostrevia.Gallery;

/// <summary>Shows the sky behind full-screen windows and the veil behind popups, with tickets in all their states.</summary>
sealed class BackgroundSheet : Sheet
{
    /// <summary>
    /// One number for each ticket; 18 leads to the picture "i18".
    /// </summary>
    static readonly int[] Buildings = [18, 119, 5303, 5561];

    public BackgroundSheet()
    {
        Put(Backdrops.Sky, 0, 0, 1920, 1080);
        Put(Boards.FullScreen, 0, 0, 1920, 104);
        Put(ButtonFaces.Of(ButtonColour.White).Normal, 36, 16, 64, 64);
        Put(Thing("symbol_back"), 52, 29, 32, 32).Tint = Palette.Ink;
        Put("Choose a flight", Boards.FullScreenTitle, 122, 0, 500, 96);
        Put(Backgrounds.SunkCounter, 1640, 22, 240, 52);
        Put(Thing("Icon_Currency_Soft"), 1628, 16, 63, 63);
        Put("12 480", new(28, TextWeight.Black) { Colour = Colour.White, Shadow = Palette.Shade.Fade(0.6f) }, 1700, 22, 140, 52);
        for (int i = 0; i < 4; i++)
        {
            // Tickets are 412 wide and start 440 apart, which leaves gaps of 28. The second sits 8
            // units off the others, and its contents follow because they are placed relative to x
            // and y.
            float x = 48 + i * 440, y = i == 1 ? 232 : 240;
            // The loop index serves as both ticket state and sky colour.
            Put(Tickets.Of((TicketState)i, 222), x, y, 412, 770);
            Put(Scenery.Of(Thing($"i{Buildings[i]}")!, (SkyColour)i), x + 10, y + 10, 392, 240);
            Put(((TicketState)i).ToString(), Centred with { Size = 30 }, x, y + 250, 412, 50);
            Put(ButtonFaces.Of(i == 3 ? ButtonColour.Orange : ButtonColour.Green).Normal, x + 26, y + 676, 360, 70);
            Put(i == 3 ? "Show me" : "Board", ButtonFaces.Text(i == 3 ? ButtonColour.Orange : ButtonColour.Green, 29), x + 26, y + 673, 360, 70);
        }

        Put(Controls.ScrollTrackOnSky, 660, 1040, 600, 14);
        Put(Controls.ScrollThumbOnSky, 660, 1040, 250, 14);
        Put(Backdrops.ShopSky, 1790, 130, 120, 68);
        Put(Backdrops.Dusk, 1500, 200, 420, 880);
        Put(Backdrops.DuskCorners, 1500, 200, 420, 880);
    }
}
