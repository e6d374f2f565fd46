/*
 * Plays the bank with simulated taps in a game that each test starts for itself. A test opens a
 * page by message, taps a button found through its card, and compares inventory counts from before
 * and after. Open and Tap both let the game settle, so assertions read a state at rest. Offers
 * have to be started with Run first; since Run also hands out banknotes, a test that compares
 * balances reads the first one after it.
 */
namespace Ostrevia.Game.Tests;

public sealed class BankTests : IDisposable
{
    readonly PlayedGame _game = PlayedGame.Start();

    BankWindow Bank => _game.View<BankWindow>();
    IReadOnlyList<BankCardModel> Cards => Bank.Cards.List.Items;
    int PageId => _game.Get<IWindowQueueController>().GetWindowModel<BankWindowModel>()!.PageId;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ThePlusLeadsToAPackThatCostsWhatItsButtonSays()
    {
        int coins = _game.Count("coins"), banknotes = _game.Count("banknotes");
        Tap(_game.View<HUDView>().ResourcesWidget.Soft.Plus);
        var button = ViewOf("handful-of-coins-product").Buy.Button;
        Assert.Equal("5", button.Text2);
        Tap(button);

        Assert.IsType<AnimatedRewardWindow>(_game.TopWindow);
        // The counts come from the restarted game, so the purchase must have been saved and not
        // merely shown in the running one.
        using var later = _game.Restart();
        Assert.Equal((coins + 7500, banknotes - 5), (later.Count("coins"), later.Count("banknotes")));
    }

    [Fact]
    public void APackThatIsTooDearTakesNothingAndLeadsToItsCurrency()
    {
        int coins = _game.Count("coins"), banknotes = _game.Count("banknotes");
        Open(BankPageType.Banknotes);
        // Relies on a new game holding fewer coins than this pack costs. The refused tap turns the
        // open bank to the page that sells coins.
        Tap(ViewOf("one-banknote-product").Buy.Button);

        Assert.Equal((int)BankPageType.Coins, PageId);
        Assert.Equal((coins, banknotes), (_game.Count("coins"), _game.Count("banknotes")));
    }

    [Fact]
    public void NoRoundOfPurchasesMakesAProfit()
    {
        var sales = _game.Get<IDb>().GetEntities().SelectMany(GetSales).ToList();
        double mostCoins = sales.Where(sale => sale.Product.Currency.Id == GameConst.HARD_ID).Max(sale => Yield(sale, GameConst.SOFT_ID));
        double mostBanknotes = sales.Where(sale => sale.Product.Currency.Id == GameConst.SOFT_ID).Max(sale => Yield(sale, GameConst.HARD_ID));
        // Multiplies the best coins per banknote by the best banknotes per coin, which is what one
        // round trip leaves of a single banknote. If 7500 coins for 5 banknotes were the best
        // rate, 1500 each, no pack could give more than one banknote per 1500 coins. The lower
        // bound fails when either direction yields nothing, which would make the upper bound
        // meaningless.
        Assert.InRange(mostCoins * mostBanknotes, 0.001, 1);
        // A pack may contain some of the currency it is paid in, but not more than its price.
        Assert.All(sales, sale => Assert.InRange(Yield(sale, sale.Product.Currency.Id), 0, 1));

        // The cast applies to the sum before the division, so rates below one are not cut down to
        // zero.
        static double Yield((BankProduct Product, Entity Pack) sale, int item) =>
            (double)sale.Pack.Get<Drop>()!.Items.Where(line => line.GameItem.Id == item).Sum(line => line.Count) / sale.Product.Price;
    }

    [Fact]
    public void AVideoPaysOnceAndLeavesTheRowWhereItWas()
    {
        int diesel = _game.Count("diesel");
        _game.Wait(4);
        Open(BankPageType.Resources);
        // Scrolls the row away from its start, so that a row rebuilt by the payout would show up
        // as an offset other than 200.
        _game.Do(() => Bank.Cards.Scroll.Offset = new(200, 0));
        _game.Settle();
        Tap(ViewOf(Cards[1]).Video.Button);
        _game.WaitUntil(() => _game.TopWindow is AnimatedRewardWindow, 10);
        _game.Do(_game.Get<IWindowQueueController>().TopWindow!.GetModel().CloseWindow);
        _game.Settle();

        Assert.Equal(diesel + _game.Entity("gift-of-diesel").GetDropLines().Single().Count, _game.Count("diesel"));
        Assert.Equal(200, Bank.Cards.Scroll.Offset.X);
        // The second tap on the same card must bring up a notice in place of another reward.
        Tap(ViewOf(Cards[1]).Video.Button);
        Assert.IsType<NewAttentionPopup>(_game.TopWindow);
    }

    [Theory]
    [InlineData("lost-luggage")]
    [InlineData("full-tanks")]
    [InlineData("town-festival")]
    [InlineData("new-quarter")]
    public void AnOfferGivesAllThatItsCardShows(string name)
    {
        Run(name);
        Open(BankPageType.Action);
        var card = Assert.Single(Cards);
        var gained = new List<string>();
        int banknotes = _game.Count("banknotes");
        // Subscribes after Run, and counts gains from bank purchases alone: the price arrives as a
        // negative change and is left out. The counts become text because the card shows its goods
        // as text, and both sides are sorted since the order of delivery does not matter.
        _game.Get<IInventoryEventsDispatcher>().OnItemChanged += (_, count, context) =>
        {
            if (context is BankPurchaseContext && count > 0) gained.Add($"{count}");
        };
        Tap(ViewOf(card).Buy.Button);

        Assert.Equal(card.Goods.Select(goods => goods.Count).Order(), gained.Order());
        Assert.Equal(banknotes - card.Product!.Price, _game.Count("banknotes"));
    }

    [Fact]
    public void AnOfferThatIsOverLeavesTheOpenBankAndTakesNothing()
    {
        // 0.01 hours are 36 seconds, so the wait of 40 outlasts the offer while the bank stays
        // open.
        Run("lost-luggage", hours: 0.01f);
        Open(BankPageType.Action);
        var product = Assert.Single(Cards).Product!;
        _game.Wait(40);
        Assert.True(_game.Sees("text_no_offers"));

        int banknotes = _game.Count("banknotes");
        // Goes straight to the till with the product remembered from the offer's lifetime, as
        // there is no longer a button to tap.
        _game.Do(() => Assert.False(_game.Get<BankTill>().Buy(product.Entity)));
        Assert.Equal(banknotes, _game.Count("banknotes"));
    }

    [Fact]
    public void EachPartOfAnOfferIsSoldOnceAndTheLastEndsIt()
    {
        Run("hangar-sale");
        for (int left = 3; left > 0; left--)
        {
            Open(BankPageType.Action);
            // This list is read again after the tap, so the check relies on a purchase not
            // changing it in place. Otherwise parts[0] would then be the next part, which is still
            // on sale.
            var parts = Assert.Single(Cards).Parts;
            Assert.Equal(left, parts.Count);
            Tap(ViewOf(parts[0]).Buy.Button);
            Assert.False(_game.Get<BankTill>().IsOnSale(parts[0].Product!.Entity));
            _game.CloseWindows();
        }

        Assert.Null(_game.Offer("hangar-sale"));
    }

    [Fact]
    public void TheRaysOfAnOfferShineBehindItsPacks()
    {
        List<View> parts = [];
        new MultiOfferCardView(2).FindAll(parts);
        // Takes a lower index in the collected views as lying further back.
        Assert.True(parts.FindIndex(part => part is Spinner) < parts.FindIndex(part => part is PackCardView));
    }

    [Fact]
    public void AReplacedPageKeepsItsGiftPaysOnceAndComesBack()
    {
        Run("double-coins", hours: 0.01f);
        Open(BankPageType.Coins);
        Assert.NotNull(Cards[0].Video);
        Assert.False(_game.Get<BankTill>().IsOnSale(_game.Entity("handful-of-coins-product")));
        int coins = _game.Count("coins");
        Tap(ViewOf("double-handful-product").Buy.Button);
        Assert.Equal(coins + 15000, _game.Count("coins"));

        _game.CloseWindows();
        Open(BankPageType.Coins);
        _game.Wait(40);
        // The page was open when the offer ran out, so it must bring the usual pack back by
        // itself. Index 0 belongs to the gift.
        Assert.Equal(_game.Entity("handful-of-coins-product"), Cards[1].Product!.Entity);
    }

    [Fact]
    public void TheBankOpensOnAnOfferAndReportsEachShownOneOnce()
    {
        string[] offers = ["full-tanks", "town-festival", "new-quarter", "room-to-grow"];
        foreach (string name in offers) Run(name);
        List<int> reported = [];
        _game.Get<IEconomicsAnalyticEventDispatcher>().OfferShowed += shown => reported.Add(shown.OfferId);
        _game.Send(new OpenBankWindowMessage(BankPageType.Action, _game.Entity("room-to-grow").Id));
        _game.Settle();
        _game.Press("text_item_info_get_now");
        _game.Settle();
        Assert.Null(_game.Get<IWindowQueueController>().GetWindowModel<BankWindowModel>());
        Assert.NotNull(_game.TopWindow);

        // A refresh of the pages must not report the offers again. The comparison below covers
        // order and repetition alike.
        _game.Do(_game.Get<IBankCardService>().RequestUpdatePages);
        _game.Settle();
        Assert.Equal(offers.Select(name => _game.Entity(name).Id), reported);
    }

    [Fact]
    public void ABankBelowAnotherWindowStillAnswersAndRemembersItsPlace()
    {
        Open(BankPageType.Coins);
        // Puts a popup above the bank, so that the next message has to bring a covered bank to the
        // top.
        _game.Send(new OkPopupKeyMessage("text_no_offers", "test"));
        Open(BankPageType.Resources);
        Assert.IsType<BankWindow>(_game.TopWindow);
        _game.Do(() => Bank.Cards.Scroll.Offset = new(300, 0));
        _game.Settle();
        _game.CloseWindows();

        _game.Do(_game.Get<IBankWindowController>().ShowBank);
        _game.Settle();
        Assert.Equal(((int)BankPageType.Resources, 300f), (PageId, Bank.Cards.Scroll.Offset.X));
    }

    /// <summary>
    /// Lists what a seller offers, either as lines of a store page or as an offer card. An entity
    /// that is neither yields nothing, which lets the caller pass the whole database.
    /// </summary>
    IEnumerable<(BankProduct Product, Entity Pack)> GetSales(Entity seller)
    {
        var catalog = _game.Get<BankProductCatalog>();
        foreach (var pack in seller.Get<BankStorePageMetaBeh>()?.Items ?? []) yield return (catalog.Find(pack.InappEntity)!, pack.GoodsGameItem);
        if (seller.Get<OfferCardMetaBeh>() is { } card) yield return (catalog.Find(seller.Get<InnapEntityMetaBeh>()!.InnapEntity)!, card.GoodsGameItem!);
    }

    void Run(string offer, float hours = 24)
    {
        _game.AtLevel(6).Give("banknotes", 100);
        _game.Schedule(offer, hours);
    }

    void Open(BankPageType page)
    {
        _game.Send(new OpenBankWindowMessage(page));
        _game.Settle();
    }

    void Tap(View button)
    {
        _game.Hands.Tap(button);
        _game.Settle();
    }

    BankCardView ViewOf(string product) => ViewOf(Cards.Single(card => card.Product?.Entity == _game.Entity(product)));

    /// <summary>
    /// Compares by reference, so an equal but different card does not match. Single fails if the
    /// card has no view or several.
    /// </summary>
    BankCardView ViewOf(BankCardModel card)
    {
        List<BankCardView> views = [];
        Bank.FindAll(views);
        return views.Single(view => ReferenceEquals(view.Card, card));
    }
}
