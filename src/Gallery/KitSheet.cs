/*
 * Lays out a catalogue of interface parts at fixed coordinates, in groups that reach 1896 across
 * and 1060 down. The constructor runs one method per group, and these share small helpers such as
 * Bar, Tab and Badge, which turn one call into several pictures. Put adds a picture or a text at a
 * left, a top, a width and a height, and hands back what it added, so that a tint, a turn or a
 * fill can follow. Grounds are put before what lies on them, so keep that order when you add
 * parts.
 */
namespace Ostrevia.Gallery;

/// <summary>Shows buttons, a window, progress bars, controls, cards and messages, many of them in several states.</summary>
sealed class KitSheet : Sheet
{
    /// <summary>
    /// Other sizes and alignments come from "with", which makes a changed copy and leaves this
    /// shared style as it is.
    /// </summary>
    static readonly TextStyle White = new(23, TextWeight.Black) { Colour = Colour.White, Wraps = false };

    public KitSheet()
    {
        ShowButtons();
        ShowWindow();
        ShowProgress();
        ShowControls();
        ShowCards();
        ShowMessages();
    }

    void ShowButtons()
    {
        Group("Buttons", 24, 20, 700, 500);
        string[] texts = ["Start", "1 200", "Collect", "Level 8", "Cancel", "Sell"];
        // States make columns and colours make rows. A button is 152 wide in a step of 164, so 12
        // stay free between columns: state 1 starts at 220, right after state 0 has ended at 208.
        for (int state = 0; state < 4; state++)
        {
            float x = 56 + state * 164;
            Put(((ControlState)state).ToString(), Small with { Align = TextAlign.Centre }, x, 70, 152, 26);
            for (int colour = 0; colour < 6; colour++)
            {
                float y = 102 + colour * 68;
                var kind = (ButtonColour)colour;
                // Moves the text and the icon against the face: 3 up in states 0 and 1, 2 down in
                // state 2, and level in state 3. Both must use it, or they drift apart.
                float sink = state == 2 ? 2 : state == 3 ? 0 : -3;
                Put(ButtonFaces.Of(kind).For((ControlState)state), x, y, 152, 57);
                var text = Put(texts[colour], ButtonFaces.Text(kind, 23, state < 3), x, y + sink, 152, 57);
                string? icon = colour switch { 1 => "Icon_Currency_Soft", 3 => "symbol_locked", _ => null };
                // Only colours 1 and 3 have an icon. The others stop here, so their text keeps the
                // middle of the button.
                if (icon is null) continue;
                text.Position += new System.Numerics.Vector2(16, 0);
                // The offsets centre both icon sizes in the height of 57 before the sink is added:
                // 11 + 35 + 11 and 15 + 27 + 15.
                var image = Put(Thing(icon), x + (colour == 1 ? 20 : 18), y + sink + (colour == 1 ? 11 : 15), colour == 1 ? 35 : 27, colour == 1 ? 35 : 27);
                if (state == 3) (image.Effect, image.Opacity) = (Effect.Grey, 0.55f);
            }
        }
    }

    void ShowWindow()
    {
        Put(Backgrounds.Paper(34), 764, 76, 560, 444);
        Put(Boards.Popup, 748, 20, 592, 92);
        Put("Window title", Boards.Title, 748, 16, 592, 92);
        RoundButton(ButtonColour.White, "symbol_close", 1266, 34, 56);
        string[] tabs = ["Mine", "Friends", "World"];
        for (int i = 0; i < 3; i++)
        {
            // The first tab is the selected one. The remainder gives the second tab state 1 and
            // the third state 0, so three tabs show three looks.
            Put(i == 0 ? Controls.SelectedTab.Normal : Controls.Tab.For((ControlState)(i % 2)), 784 + i * 162, 124, 150, 54);
            Put(tabs[i], Controls.TabText(i == 0), 784 + i * 162, 124, 150, 54);
        }

        Badge("3", 1244, 112);
        // The share and the count are separate arguments that nothing compares, so change them
        // together: 18 / 30 is 0.6. Rows are 76 high in a step of 86, and the scroll track beside
        // them runs from 194 to 442, where the third row ends.
        ListRow(194, "i5001", "Bricks", 0.6f, "18 / 30", ButtonColour.Green, "Load", hovered: false);
        ListRow(280, "i5002", "Wood", 0.3f, "9 / 30", ButtonColour.Orange, "Find", hovered: true);
        ListRow(366, "i5003", "Bolts", 0.4f, "4 / 10", ButtonColour.Blue, "Buy", hovered: false);
        Put(Controls.ScrollTrack, 1290, 194, 14, 248);
        Put(Controls.ScrollThumb, 1290, 194, 14, 110);
        Input(Controls.Input, "Search", "symbol_search", 784, Palette.SecondInk);
        Input(Controls.FocusedInput, "Orlena", "symbol_person", 960, Palette.Ink);
        Input(Controls.WrongInput, "Nobody", "symbol_person", 1136, Palette.Ink);
    }

    /// <summary>
    /// Draws one row from its top edge; the horizontal places are fixed. The button's text is put 2
    /// higher than its face, as on the cards below.
    /// </summary>
    void ListRow(float y, string icon, string name, float part, string count, ButtonColour colour, string text, bool hovered)
    {
        Put(hovered ? Backgrounds.HoveredRow() : Backgrounds.Row(), 784, y, 492, 76);
        Put(Backgrounds.Well(), 792, y + 8, 60, 60);
        Put(Thing(icon), 797, y + 13, 50, 50);
        Put(name, Bold, 866, y + 8, 200, 34);
        Bar(BarColour.Green, part, 866, y + 44, 170, 20);
        Put(count, new(20) { Colour = Palette.SecondInk }, 1048, y + 40, 100, 28);
        Put(ButtonFaces.Of(colour).Normal, 1144, y + 11, 120, 54);
        Put(text, ButtonFaces.Text(colour, 22), 1144, y + 9, 120, 54);
    }

    void Input(Picture ground, string text, string icon, float x, Colour ink)
    {
        Put(ground, x, 454, 164, 52);
        // The tint is set on the image that Put returns, with the ink of the text, so both change
        // colour together.
        Put(Thing(icon), x + 14, 466, 28, 28).Tint = ink;
        Put(text, new(23) { Colour = ink, Wraps = false }, x + 50, 454, 110, 52);
    }

    void ShowProgress()
    {
        Group("Progress", 1364, 20, 532, 238);
        Bar(BarColour.Green, 0.6f, 1386, 70, 300, 34);
        Put("18 / 30", Bars.Text(25), 1386, 70, 300, 34);
        Bar(BarColour.Amber, 0.55f, 1386, 118, 300, 34);
        // Sits by hand on the end of the bar's fill: 0.55 of 300 is 165, which ends near 1551, and
        // the middle of the aircraft is 1518 + 35 = 1553. Another share needs another place here.
        Put(Thing("thing_aircraft"), 1518, 100, 70, 70).Turn(-45);
        Bar(BarColour.Blue, 0.8f, 1386, 166, 300, 24);
        Bar(BarColour.Red, 0.25f, 1386, 202, 300, 18);
        Bar(BarColour.Green, 0.5f, 1386, 232, 300, 10);
        Put(Signs.Of(SignColour.Amber), 1704, 60, Signs.Disc, Signs.Disc + Signs.Pointer);
        // Covers the disc alone, without the pointer that the sign below has in its height, and
        // the ring fill then shows 0.62 of it.
        Put(Signs.Progress, 1704, 60, Signs.Disc, Signs.Disc).Fill = Fill.Ring(0.62f);
        Put(Thing("thing_site"), 1727, 83, 46, 46);
        Put(Backgrounds.Plate(Backgrounds.Pill), 1704, 42, 92, 30);
        Put("2m 40s", White with { Size = 20, Align = TextAlign.Centre }, 1704, 42, 92, 30);
        Put(Signs.Command(SignColour.Green), 1800, 60, Signs.Disc, Signs.Disc + Signs.Pointer);
        Put(Thing("symbol_upgrade"), 1820, 80, 52, 52);
        for (int i = 0; i < 5; i++)
        {
            var star = Put(Thing("thing_star"), 1704 + i * 34, 196, 34, 34);
            // Stars 3 and 4 become flat shapes in one colour, which shows a rating of three out of
            // five.
            if (i >= 3) (star.Effect, star.Tint) = (Effect.Silhouette, new("BFCDDD"));
        }
    }

    void ShowControls()
    {
        Group("Controls", 1364, 272, 532, 248);
        Put(Controls.ToggleOn, 1386, 322, 84, 46);
        Put(Controls.ToggleOff, 1486, 322, 84, 46);
        Put(Thing("symbol_sound"), 1586, 329, 32, 32).Tint = Palette.Ink;
        Bar(BarColour.Blue, 0.6f, 1634, 336, 232, 18);
        // The knob is placed by hand at the bar's share: 1634 + 0.6 * 232 is about 1773, and 1753
        // + 20 is 1773 too.
        Put(Controls.SliderKnob, 1753, 325, 40, 40);
        Badge("3", 1524, 408);
        Badge("12", 1574, 408);
        Badge("!", 1626, 408);
        // From here to the round buttons, the tops are chosen so that all middles lie at 408, as
        // for the badges before: 398 + 10, 391 + 17 and 380 + 28.
        Put(Marks.Badge, 1662, 398, 20, 20);
        Put(Marks.GreenBadge, 1698, 391, 34, 34);
        Put("4", Marks.BadgeText, 1698, 391, 34, 34);
        RoundButton(ButtonColour.White, "symbol_close", 1752, 380, 56);
        RoundButton(ButtonColour.Green, "symbol_plus", 1818, 380, 56);
        Tag(TagColour.Red, "−20%", 1386, 118);
        Tag(TagColour.Green, "New", 1516, 108);
        Tag(TagColour.Amber, "1 200", 1636, 126);
        Put(Backgrounds.SunkCounter, 1772, 452, 110, 50);
        Put("148", White, 1800, 452, 80, 50);
    }

    void ShowCards()
    {
        Group("Cards: small, medium, large, five rarities", 24, 536, 1316, 524);
        string[] things = ["i5001", "i5011", "i5021", "i5101", "i5135"];
        for (int i = 0; i < 5; i++)
        {
            float x = 48 + i * 146;
            var rarity = (Rarity)i;
            // Takes the same rectangle as the frame and must come before it, so that the frame
            // covers its inside.
            if (i == 1) Put(Backgrounds.Ring(22), x, 586, 132, 160);
            Put(Cards.Frame(rarity), x, 586, 132, 160);
            Put(Cards.Back(rarity, rays: false), x + 8, 594, 116, 110);
            Put(Thing(things[i]), x + 24, 606, 84, 84);
            Put(rarity.ToString(), Centred with { Size = 19 }, x, 706, 132, 32);
            Tab(rarity, x, 586, 132, 15);
            Put(Marks.Count, x + 84, 672, 40, 30);
            Put($"{i * 7 + 3}", White with { Size = 22, Align = TextAlign.Centre }, x + 84, 672, 40, 30);
        }

        // Medium cards start at 786 and are 254 high, large ones start at 586 and are 454 high, so
        // both end at 1040. The tops are fixed inside the helpers; only x is given here.
        Medium(Rarity.Rare, 48, "Cargo crate", "Ico_Cargo", ButtonColour.Green, "Open", locked: false);
        Medium(Rarity.Unusual, 292, "Travel trunk", "Ico_Items", ButtonColour.White, "Chosen", locked: false);
        Medium(Rarity.Usual, 536, "Backpack", "i5021", ButtonColour.Grey, "Level 9", locked: true);
        Large(Rarity.Unique, 792, "Firefly 8", "thing_aircraft", ButtonColour.Green, "42");
        Large(Rarity.Epic, 1064, "Gala case", "Ico_rank_10", ButtonColour.Orange, "Open");
    }

    /// <summary>
    /// Draws a medium card. When locked, it leaves out the rays, greys and fades the picture and
    /// puts a lock over it. The button does not follow from this: the caller picks its colour and
    /// text to match.
    /// </summary>
    void Medium(Rarity rarity, float x, string name, string thing, ButtonColour colour, string button, bool locked)
    {
        Put(Cards.Frame(rarity), x, 786, 230, 254);
        Put(Cards.Back(rarity, !locked), x + 12, 798, 206, 126);
        var image = Put(Thing(thing), x + 61, 810, 108, 108);
        if (locked) (image.Effect, image.Opacity) = (Effect.Grey, 0.45f);
        if (locked) Put(Thing("thing_lock"), x + 83, 836, 64, 64);
        Tab(rarity, x, 786, 230, 18);
        Put(name, Centred with { Size = 24 }, x, 930, 230, 36);
        Put(ButtonFaces.Of(colour).Normal, x + 18, 970, 194, 54);
        Put(button, ButtonFaces.Text(colour, 23), x + 18, 968, 194, 54);
    }

    void Large(Rarity rarity, float x, string name, string thing, ButtonColour colour, string button)
    {
        Put(Cards.Frame(rarity), x, 586, 254, 454);
        Put(Cards.Back(rarity), x + 14, 600, 226, 178);
        Put(Thing(thing), x + 48, 614, 158, 158);
        Tab(rarity, x, 586, 254, 18);
        Put(Marks.Info, x + 197, 612, 38, 38);
        Put(name, Centred with { Size = 28 }, x, 784, 254, 40);
        // Five stars of 30 in a step of 29 span 146, which leaves 54 on either side of the 254
        // wide card.
        for (int i = 0; i < 5; i++) Put(Thing("thing_star"), x + 54 + i * 29, 826, 30, 30);
        // The first line shows a value that is met, the second one that falls short, with its own
        // ground and ink.
        for (int i = 0; i < 2; i++)
        {
            float y = 862 + i * 48;
            Put(i == 0 ? Backgrounds.Well(13) : Backgrounds.ShortWell(13), x + 20, y, 214, 42);
            Put(Thing(i == 0 ? "Ico_Passangers_Capacity" : "Ico_Fuel_Oil"), x + 28, y + 5, 32, 32);
            Put(i == 0 ? "Seats" : "Fuel", new(20, TextWeight.Bold) { Colour = Palette.SecondInk }, x + 66, y, 90, 42);
            Put(i == 0 ? "8" : "40", Bold with { Align = TextAlign.Right, Colour = i == 0 ? Palette.Ink : Palette.Short }, x + 142, y, 80, 42);
        }

        Put(ButtonFaces.Of(colour).Normal, x + 20, 958, 214, 64);
        Put(button, ButtonFaces.Text(colour, 27), x + 20, 955, 214, 64);
    }

    void ShowMessages()
    {
        Group("Messages and loading", 1364, 536, 532, 524);
        Put(Backgrounds.Plate(Backgrounds.Pill), 1386, 586, 488, 70);
        Put(Thing("Ico_Send_Plane"), 1400, 594, 54, 54);
        Put("Skylark 20 has landed", White, 1462, 586, 290, 70);
        Put(ButtonFaces.Of(ButtonColour.Orange).Normal, 1762, 596, 100, 50);
        Put("Show", ButtonFaces.Text(ButtonColour.Orange, 22), 1762, 594, 100, 50);
        Put(Bubbles.Hint(Side.Bottom, 60), 1386, 680, 262, 122);
        Put("Bricks", White with { Size = 25, Colour = Palette.Amber }, 1410, 692, 220, 36);
        Put("Used for upgrades. Found in the quarry.", new(20, TextWeight.Bold) { Colour = Colour.White, LineHeight = 1.25f }, 1410, 730, 220, 60);
        Put(Bubbles.Arrow, 1690, 716, 72, 80);
        Put(Bubbles.Arrow, 1790, 706, 60, 67).Turn(90);
        Put(new Porthole(Thing("c3_full_512")!), 1386, 838, 104, 135);
        Put(Bubbles.Speech(Side.Left, 52), 1512, 846, 362, 104);
        Put("The propeller is fixed. Ready when you are!", new(23) { }, 1536, 846, 320, 104);
        Put(Controls.LoadingRing, 1391, 984, 66, 66);
        // The middle of the aircraft lies 22 right of and 28 above the middle of the ring, so it
        // rides on the rim.
        Put(Thing("thing_aircraft"), 1425, 968, 42, 42).Turn(-90);
        Bar(BarColour.Amber, 0.7f, 1476, 1000, 236, 32);
        Put(Thing("thing_aircraft"), 1606, 982, 66, 66).Turn(-45);
        Put("70%", Bold, 1740, 998, 80, 36);
    }

    /// <summary>
    /// Draws the track, then a fill that is smaller by the inset on all four sides. The fill keeps
    /// its full size, and the share, from 0 to 1, decides how much of it shows. The height must
    /// exceed two insets.
    /// </summary>
    void Bar(BarColour colour, float part, float x, float y, float width, float height)
    {
        Put(Bars.Track, x, y, width, height);
        Put(Bars.Fill(colour), x + Bars.Inset, y + Bars.Inset, width - 2 * Bars.Inset, height - 2 * Bars.Inset).Fill = Fill.Bar(part);
    }

    /// <summary>
    /// Scales the tab to the given height, keeps its proportions and centres it in the given width.
    /// A picture of 100 by 25 at height 15 becomes 60 wide and starts 36 into a card of 132.
    /// </summary>
    void Tab(Rarity rarity, float x, float y, float width, float height)
    {
        var tab = Cards.Tab(rarity);
        float wide = tab.Size.X * height / tab.Size.Y;
        Put(tab, x + (width - wide) / 2, y, wide, height);
    }

    /// <summary>
    /// Takes the middle of the badge, not its corner. Two or more characters get a width of 42,
    /// however many they are: "12" at 1574, 408 starts at 1553, 391.
    /// </summary>
    void Badge(string text, float x, float y)
    {
        float width = text.Length > 1 ? 42 : 34;
        Put(Marks.Badge, x - width / 2, y - 17, width, 34);
        Put(text, Marks.BadgeText, x - width / 2, y - 17, width, 34);
    }

    /// <summary>
    /// The text starts 24 in and ends 6 before the right edge, so a tag of 118 leaves it 88.
    /// Callers choose a width that suits their text.
    /// </summary>
    void Tag(TagColour colour, string text, float x, float width)
    {
        Put(Marks.Tag(colour), x, 455, width, 46);
        Put(text, Centred with { Size = 25, Colour = Marks.InkOf(colour) }, x + 24, 455, width - 30, 46);
    }

    /// <summary>
    /// The symbol takes 0.44 of the size with 0.28 free on either side, and is raised by 3. At size
    /// 56 it is about 25 wide. The text style is made only for its colour, so its size of 1 has no
    /// effect.
    /// </summary>
    void RoundButton(ButtonColour colour, string symbol, float x, float y, float size)
    {
        Put(ButtonFaces.Round(colour).Normal, x, y, size, size);
        Put(Thing(symbol), x + size * 0.28f, y + size * 0.28f - 3, size * 0.44f, size * 0.44f).Tint = ButtonFaces.Text(colour, 1).Colour;
    }
}
