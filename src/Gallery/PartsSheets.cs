/*
 * Builds three windows from the parts that the game's own windows use, filled with made-up
 * content. Each sheet adds one nested window, whose constructor hands a frame to the base class
 * and then fills Body. Rows and columns nested in each other set the places here, with spacing and
 * growth instead of coordinates.
 */
using Ostrevia.Game;

namespace Ostrevia.Gallery;

/// <summary>Shows the parts of a full-screen window: header with counters, tabs, pages and tickets.</summary>
sealed class ShopSheet : Sheet
{
    public ShopSheet() => Add(new Window { Active = true });

    sealed class Window : WindowView
    {
        public Window() : base(
            Frames.FullScreen("Shop", Backdrops.ShopSky, new CurrencyPanelView("i12") { Limit = { Text = "/200" } }, new CurrencyPanelView("i15"),
                new CurrencyPanelView("i35")))
        {
            var tabs = new Row { Spacing = 14 };
            string[] names = ["Buildings", "Airport", "Aircraft", "Trucks", "Boosts", "Decor"];
            // Selection compares the name with a literal, so renaming "Buildings" in the list
            // alone would leave no tab selected. The page tabs below work the same way with
            // "Popular".
            foreach (string name in names) tabs.Add(new TabButton(name, "thing_aircraft") { IsSelected = name == "Buildings" });

            var pages = new Column { Surface = Backgrounds.Paper(30), Width = 264, Padding = new(14, 18), Stretch = true, Spacing = 6 };
            string[] kinds = ["Popular", "Homes", "Food", "Factories", "Services", "Leisure", "Parks"];
            foreach (string kind in kinds)
                pages.Add(new TabButton(kind, "thing_site", isLine: true) { IsSelected = kind == "Popular" });

            var cards = new Row { Spacing = 24 };
            for (int i = 0; i < 8; i++) cards.Add(Card(i));
            // The pages keep their width of 264, and the column beside them grows into what is
            // left, with the tabs above the cards.
            Body.Add(new Row(pages, new Column(tabs, new CardRow(cards)) { Grow = 1, Stretch = true, Spacing = 14 })
            {
                Spacing = 28,
                Stretch = true,
                Grow = 1,
            });
        }

        /// <summary>
        /// Makes one ticket, whose number picks its look and its sky. The remainders by 4 and by 5
        /// run apart, so looks repeat on other skies: ticket 0 has look 0 and sky 0, ticket 4 look
        /// 0 and sky 4, and ticket 5 look 1 and sky 0.
        /// </summary>
        static Ticket Card(int i)
        {
            var ticket = new Ticket(new(356, 784), 300, 130) { Look = (TicketState)(i % 4) };
            ticket.Picture.Picture = Scenery.Of(Thing("thing_site")!, (SkyColour)(i % 5));
            ticket.Face.Add(Labels.Heading("Harbour Café", TextAlign.Centre));
            ticket.Face.Add(Labels.Second("Level 1  ·  2 × 2 tiles", TextAlign.Centre));
            // The cast gives the list in brackets a type, which foreach needs. Only the last fact
            // of the second ticket is marked as short, so one sheet shows both forms.
            foreach (string fact in (string[])["Income", "Every", "Builds in", "Bonus"])
                ticket.Face.Add(new Fact("thing_time", fact) { Value = { Text = "120" }, IsShort = i == 1 && fact == "Bonus" });
            ticket.Stub.Add(new TextButton(ButtonColour.Blue) { Text = "1 800", Icon = Thing("Icon_Currency_Soft") });
            return ticket;
        }
    }
}

/// <summary>Shows the parts of a popup with a question: texts, items, stars, tags and buttons.</summary>
sealed class QuestionSheet : Sheet
{
    public QuestionSheet() => Add(new Window { Active = true });

    sealed class Window : WindowView
    {
        public Window() : base(Frames.Popup("Sell this building?"))
        {
            // With the proportions released, the scene takes exactly 250 by 236.
            var picture = new Image(Scenery.Of(Thing("thing_bus")!, SkyColour.Blue)) { KeepsProportions = false, Size = new(250, 236) };
            var texts = new Column(
                Labels.Heading("Harbour Café"),
                Labels.Value("Level 3"),
                Labels.Second("It leaves the city for good. In storage it waits for you and costs nothing.")) { Spacing = 6, Grow = 1, Stretch = true };
            var items = new Row { Spacing = 12 };
            // The number picks the rarity, the icon and the count together: cell 0 shows i5001
            // with 1, cell 4 shows i5005 with 29.
            for (int i = 0; i < 5; i++)
                items.Add(new ItemCell { Rarity = (RarityType)i, Icon = Thing($"i500{i + 1}"), Caption = "Bricks", Count = $"{i * 7 + 1}" });
            Body.Add(new Row(picture, texts) { Spacing = 32, Align = Corner.TopLeft });
            Body.Add(items);
            Body.Add(new Row(
                new Stars { Count = 3 },
                new LuggageTag(TagColour.Red, "-20%"),
                new LuggageTag(TagColour.Green, "New"),
                new LuggageTag(TagColour.Amber, "1 200")) { Spacing = 20 });
            // Equal growth shares the width evenly between the buttons, whatever the length of
            // their texts. The tags above have none and keep their own widths.
            Body.Add(new Row(
                new TextButton(ButtonColour.White, "Keep it") { Grow = 1 },
                new TextButton(ButtonColour.Blue, "Store") { LeftIcon = Thing("symbol_store"), Grow = 1 },
                new TextButton(ButtonColour.Red, "Sell") { Icon = Thing("Icon_Currency_Soft"), Grow = 1 }) { Spacing = 20 });
        }
    }
}

/// <summary>Shows the parts of a popup with a list: progress, long lists and pages.</summary>
sealed class ListSheet : Sheet
{
    public ListSheet() => Add(new Window { Active = true });

    sealed class Window : WindowView
    {
        public Window() : base(Frames.Popup("Deliveries"))
        {
            var done = new ProgressBar { Grow = 1 };
            // Gives the bar a count and a total, while the bar below gets its share directly. Both
            // stand at the same point, as 18 / 30 is 0.6.
            done.Show(18, 30);
            var trip = new ProgressBar(BarColour.Amber) { Grow = 1, Part = 0.6f, Head = { Picture = Thing("thing_aircraft") } };
            var rows = new Column { Spacing = 8, Stretch = true };
            for (int i = 1; i <= 9; i++) rows.Add(new Fact("thing_time", $"Delivery {i}") { Value = { Text = $"{i}h" } });
            // Kept in a variable because the dots below must be given the very view that is added
            // to the body, to follow its pages.
            var pages = new PagedScrollView(new Row(
                [.. ((string[])["Bricks are red.", "Wood grows.", "Glass breaks."]).Select(text => new Box(Labels.Body(text)) { Size = new(720, 60) })]));
            // The cap of 260 keeps the nine rows from pushing the pages and dots down.
            Body.Add(new Row(done, trip) { Spacing = 20 }, new RowList(rows, mostHeight: 260), pages, new Box(new PageDots(pages)));
        }
    }
}
