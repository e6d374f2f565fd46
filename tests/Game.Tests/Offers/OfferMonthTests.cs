/*
 * Runs the whole set of offers against the calendar for 28 days, at a level that opens them. Each
 * day checks that the city editor stays undisturbed, declines popups, and meets each active offer
 * whose run is new. Meet sends offers with a trigger through a matching shortage and the others
 * through their card on the main screen. The days end by leaving or restarting, so _game may be
 * another object the next day. At the end _met tells which offers came at least twice.
 */
namespace Ostrevia.Game.Tests;

/// <summary>A player comes each noon for four weeks of the real calendar, looks at every offer, and buys in every other fortnight.</summary>
public sealed class OfferMonthTests : IDisposable
{
    const int Days = 28, Fortnight = 14, HighestOpening = 22;

    static readonly DateTimeOffset Monday = new(2030, 1, 14, 12, 0, 0, TimeSpan.Zero);

    /// <summary>
    /// One entry for each run that was met. Add returns false for a run seen on an earlier day, so
    /// a run is met once, and the number of entries for an entity is its number of runs.
    /// </summary>
    readonly HashSet<(int Entity, int Run)> _met = [];
    PlayedGame _game = PlayedGame.Start(new() { Offers = true, Now = Monday }).AtLevel(HighestOpening);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EveryOfferComesIsBoughtOrDeclinedEndsAndComesAgain()
    {
        Shortages.Prepare(_game);
        for (int day = 0; day < Days; day++)
        {
            BuildRoadsUndisturbed();
            DeclinePopups();
            foreach (var offer in _game.Get<IOfferService>().GetActiveOffers().Cast<Offer>())
            {
                // An offer that is still listed must have time left, also right after a restart
                // that led past the end of its run.
                Assert.True(offer.LeftTime.Value > 0, $"{offer.OfferEntity} has outlived its run.");
                if (_met.Add((offer.OfferEntity.Id, offer.SaveData.StartId))) Meet(offer, buys: day < Fortnight);
                else Assert.False(offer.IsPurchased && offer.GetComponent<OfferGoodsComponent>() is not null, $"{offer.OfferEntity} is sold twice.");
                _game.CloseWindows();
            }

            // Playing takes game time too, so the pause is measured up to the next noon and is a
            // little shorter than 24 hours. Otherwise the visits would drift.
            var untilNoon = Monday.AddDays(day + 1) - _game.Now;
            if (day % 3 == 0) _game.Leave(untilNoon);
            else _game = _game.Restart(untilNoon);
        }

        var runs = _met.ToLookup(met => met.Entity);
        // These two sizes of the coins offer give way to the larger one at level 22, so they
        // cannot be expected here.
        string[] outgrown = ["coins-offer", "town-coins-offer"];
        var offers = _game.Get<IDb>().GetEntitiesByTagId(GameConst.TARGET_ACTION_TAG_ID).ExceptBy(outgrown.Select(name => ((Thing)name).Id), offer => offer.Id);
        // Offers with a chain are not asked to return, because a finished chain does not start
        // anew. An offer that never came counts as zero, since a lookup gives an empty group for
        // an unknown key.
        var returning = offers.Where(offer => !offer.HasBehaviour<RewardsChainTimeBehavior>());
        Assert.All(returning, offer => Assert.True(runs[offer.Id].Count() >= 2, $"{offer} has not come twice."));
    }

    void BuildRoadsUndisturbed()
    {
        _game.CloseWindows();
        _game.Send(new StartCityEditorRoadBuilding(null));
        _game.Wait(8);
        Assert.Null(_game.TopWindow);
        _game.Hands.Tap(_game.View<BuildingHUDView>().Back);
    }

    void DeclinePopups()
    {
        // Popups can follow one another, so this ends only when eight seconds pass without a
        // window.
        for (_game.Wait(8); _game.TopWindow is not null; _game.Wait(8)) _game.CloseWindows();
    }

    void Meet(Offer offer, bool buys)
    {
        // Runs from the second fortnight also pass here, so a purchase in an earlier run must not
        // cling to a later one.
        Assert.False(offer.IsPurchased, $"{offer.OfferEntity} begins a run as bought.");
        _game.Hold("banknotes", 5000);
        _game.Hold("coins", 5_000_000);
        if (offer.OfferEntity.Get<TriggerMetaBeh>() is { } trigger) MeetInShortage(offer, trigger.TriggerType, buys);
        else MeetOnMainScreen(offer, buys);
    }

    void MeetInShortage(Offer offer, TriggerTypes kind, bool buys)
    {
        Shortages.RunInto(_game, kind);
        Assert.True(_game.TopWindow is OfferPopupV2Window, $"{kind} has brought {_game.TopWindow?.GetType().Name ?? "nothing"}.");
        // Exactly one page may be offered and it must belong to this offer, so two offers
        // answering the same shortage would fail here.
        var card = Assert.Single(_game.View<OfferPopupV2Window>().Cards.Cards);
        Assert.Same(offer, card.Page!.Offer);
        if (buys) Buy(card.Buy, card.Page!.Card, offer);
    }

    void MeetOnMainScreen(Offer offer, bool buys)
    {
        TapCardOf(offer);
        if (offer.GetComponent<OfferGiftComponent>() is { } gift)
        {
            // Gifts are looked at but not collected. A chain and a single gift open different
            // windows, and IsType accepts no derived type.
            Assert.IsType(gift is OfferRewardsChainComponent ? typeof(RetentionBoxWindow) : typeof(OfferRetentionWindow), _game.TopWindow);
            return;
        }

        Assert.IsType<BankWindow>(_game.TopWindow);
        if (!buys) return;
        if (offer.OfferEntity.HasBehaviour<OfferArtCardMetaBeh>())
        {
            _game.Press("text_item_info_get_now");
            _game.Settle();
            Assert.IsType<ExpansionWindow>(_game.TopWindow);
            return;
        }

        // Several packs are sold one by one, and doubled coins are sold without an end.
        bool isEndless = offer.OfferEntity.HasBehaviour<OfferBankPageReplacementMetaBeh>();
        // Each round buys one pack that the offer still sells and whose button can be reached,
        // then clears what the purchase has put over the bank. Buying the last pack ends the offer
        // and the loop. An endless offer would go on running, so it is bought once.
        do
        {
            var card = BankCards().First(view => offer.CanBuy(view.Card?.Product?.Entity) && _game.Hands.CanTap(view.Buy.Button));
            Buy(card.Buy, card.Card!, offer);
            while (_game.TopWindow is not (BankWindow or null)) CloseTopWindow();
        }
        while (offer.IsRunning && !isEndless);
    }

    void TapCardOf(Offer offer)
    {
        var cards = _game.View<HUDView>().SimpleOfferWidget.Offers.Cards;
        _game.Hands.Tap(cards.Single(card => card.Widget == offer.GetComponent<IWidget>()).Button);
        _game.Settle();
    }

    List<BankCardView> BankCards()
    {
        List<BankCardView> cards = [];
        _game.TopWindow!.FindAll(cards);
        return cards;
    }

    /// <summary>
    /// Compares the inventory before and after the tap, with nothing in between, so the purchase
    /// has to be booked at once. The currency must fall by exactly the price: a price of 18 needs a
    /// change of -18.
    /// </summary>
    void Buy(BankButtonView button, BankCardModel card, Offer offer)
    {
        var product = Assert.IsType<BankProduct>(card.Product);
        _game.Settle(); // the button may have appeared under the pointer, and takes no click at once then
        var before = _game.Get<IInventoryService>().Items.ToDictionary(line => line.Key, line => line.Value.Count);
        _game.Hands.Tap(button.Button);
        var changes = _game.Get<IInventoryService>().Items.ToDictionary(line => line.Key, line => line.Value.Count - before.GetValueOrDefault(line.Key));

        Assert.True(offer.IsPurchased, $"The button of {offer.OfferEntity} is dead.");
        Assert.Equal(-product.Price, changes[product.Currency]);
        // The card holds its amounts as text, so the gains are put into the same form before they
        // are compared. This checks the amounts but not which item each belongs to.
        var received = changes.Values.Where(change => change > 0).Select(count => _game.Get<ILocalizationService>().LocalizeCount(count)).ToList();
        Assert.All(card.Goods, goods => Assert.Contains(goods.Count, received));
    }

    /// <summary>
    /// Takes away one window, whereas CloseWindows would also close the bank in which the next pack
    /// is bought.
    /// </summary>
    void CloseTopWindow()
    {
        _game.Do(_game.Get<IWindowQueueController>().CloseTopWindow);
        _game.Settle();
    }
}
