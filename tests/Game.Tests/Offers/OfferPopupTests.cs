/*
 * Tests when the offer popup comes by itself, when it must hold back, and where its buttons and a
 * shortage lead. Most tests schedule an offer and use WaitForPopup, after which Popup and Captions
 * read the open window. To show that nothing pops up, a test waits a while, then removes the
 * obstacle and expects the popup after all. That second half proves that the offer was ready and
 * only held back.
 */
namespace Ostrevia.Game.Tests;

public sealed class OfferPopupTests : IDisposable
{
    readonly PlayedGame _game = PlayedGame.Start().AtLevel(6);

    /// <summary>
    /// Fails the test at once if another window or none is on top, so reading it is a check as
    /// well.
    /// </summary>
    OfferPopupV2Window Popup => Assert.IsType<OfferPopupV2Window>(_game.TopWindow);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AnOfferPopsUpByItselfOnceInARunAndIsBoughtThere()
    {
        _game.Schedule("lost-luggage");
        WaitForPopup();
        _game.Give("banknotes", 50);
        int banknotes = _game.Count("banknotes");
        _game.Hands.Tap(Popup.Cards.Cards.Single().Buy.Button);
        _game.Settle();
        Assert.Equal((3, banknotes - 18), (_game.Count("travel-trunk"), _game.Count("banknotes")));
        // Looks for the popup's model in the queue, because a popup still waiting there would not
        // be seen on top.
        Assert.Null(_game.Get<IWindowQueueController>().GetWindowModel<BaseOfferPopupV2WindowModel>());
    }

    [Fact]
    public void TheAnswerToALackOfCoinsGrowsWithTheCity()
    {
        string[] sizes = ["coins-offer", "town-coins-offer", "city-coins-offer"];
        foreach (string size in sizes) _game.Schedule(size);
        // All three offers are scheduled from the start and the level alone decides: 13 brings
        // coins-offer, 14 town-coins-offer and 22 city-coins-offer. The smaller one has to end
        // when the larger begins.
        foreach (var (level, size) in ((int[])[13, 14, 22]).Zip(sizes))
        {
            _game.AtLevel(level).Settle();
            var running = Assert.Single(_game.Get<IOfferService>().GetActiveOffers());
            Assert.Same(_game.Offer(size), running);
        }
    }

    [Fact]
    public void EvenWhoeverLacksFewCoinsIsOfferedSome()
    {
        _game.Schedule("coins-offer");
        _game.Hold("coins", 100);
        _game.PressButtonOf(_game.ShowInShop("lilac-house"));
        _game.Settle();
        Assert.IsType<OfferPopupV2Window>(_game.TopWindow);
    }

    [Fact]
    public void ADeclinedOfferDoesNotPopUpAgainAfterARestart()
    {
        _game.Schedule("lost-luggage");
        WaitForPopup();
        _game.Hands.Tap(Popup.CloseButton);
        using var later = _game.Restart(TimeSpan.FromHours(1));
        later.Wait(10);
        // The offer must still be there, or the missing popup would prove nothing.
        Assert.NotNull(later.Offer("lost-luggage"));
        Assert.Null(later.TopWindow);
    }

    [Fact]
    public void PagesFollowTheOffersAndThoseSeenDoNotPopUpAgain()
    {
        _game.Schedule("lost-luggage", hours: 1);
        WaitForPopup();
        _game.Schedule("hangar-sale");
        _game.Schedule("town-festival");
        Assert.Equal(["Lost luggage", "Hangar sale", "Town festival"], Captions());

        // Turns to the second page. When the first offer ends, its page goes and the page being
        // read moves from index 1 to 0, so the player keeps seeing the same offer.
        _game.Hands.PressKey(Key.Right);
        _game.Settle();
        _game.Skip(hours: 1);
        _game.Settle();
        Assert.Equal(["Hangar sale", "Town festival"], Captions());
        Assert.Equal(0, Popup.Pages.Page);

        _game.Hands.Tap(Popup.CloseButton);
        // Hangar sale was on screen and counts as seen. Town festival was a page never turned to,
        // so it pops up again, alone.
        WaitForPopup();
        Assert.Equal(["Town festival"], Captions());

        _game.Skip(hours: 24);
        _game.Settle();
        Assert.Null(_game.TopWindow);
    }

    [Fact]
    public void ATapOnThePriceOfAHalfSeenCardOnlyTurnsThePage()
    {
        _game.Schedule("lost-luggage");
        WaitForPopup();
        _game.Schedule("hangar-sale");
        int banknotes = _game.Count("banknotes");
        // Aims at the middle of the visible part of the button, since the next card lies partly
        // out of view. The page must turn to index 1 with no banknotes spent.
        _game.Hands.Tap(_game.Hands.SeenOf(Popup.Cards.Cards[1].Packs[0].Buy).Centre);
        _game.Settle();
        Assert.Equal((1, banknotes), (Popup.Pages.Page, _game.Count("banknotes")));
    }

    [Theory]
    [InlineData("bricks", true)]
    [InlineData("control-panels", false)]
    public void AShortageBringsOnlyAnOfferThatHoldsTheItem(string item, bool isAnswered)
    {
        _game.Schedule("materials-offer");
        // Sends the shortage directly, with no button pressed. An amount of 999 is asked for in
        // both cases, so the kind of item alone makes the difference.
        _game.Send(new ItemShortageMessage([new InventoryItem(_game.Entity(item), 999)]));
        _game.Settle();
        Assert.Equal(isAnswered, _game.TopWindow is OfferPopupV2Window);
    }

    [Fact]
    public void TheCertificatesOfTheLandWindowBringTheirOfferOnceADay()
    {
        _game.Schedule("certificates-offer");
        _game.Send(new BuyExpansionMessage(_game.Get<IExpansionsSystem>().GetPurchasableExpansions()[0].Min));
        _game.Settle();
        var land = Assert.IsType<ExpansionWindow>(_game.TopWindow);
        _game.Hands.Tap(land.Item);
        _game.Settle();
        _game.Hands.Tap(Popup.CloseButton);
        _game.Settle();
        _game.Hands.Tap(land.Item);
        _game.Settle();
        // The second tap must open some third window: neither the offer again, nor the land window
        // left as it was, nor nothing.
        Assert.False(_game.TopWindow is OfferPopupV2Window or ExpansionWindow or null);
    }

    [Fact]
    public void APriceBeyondThePlayersMeansLeadsToTheBankAlthoughAnOfferAnswersThatShortage()
    {
        _game.Schedule("banknotes-offer");
        _game.Schedule("lost-luggage");
        WaitForPopup();
        _game.Give("banknotes");
        // The popup is already open when the banknotes go. Although banknotes-offer answers such a
        // lack elsewhere, a tap on a price inside the popup has to lead to the bank.
        _game.Hold("banknotes", 0);
        _game.Hands.Tap(Popup.Cards.Cards.Single().Buy.Button);
        _game.Settle();
        Assert.IsType<BankWindow>(_game.TopWindow);
        Assert.Equal(0, _game.Count("travel-trunk"));
    }

    [Fact]
    public void TwiceAsMuchLeadsToTheBank()
    {
        _game.Schedule("double-coins");
        WaitForPopup();
        _game.Press("btn_show_me");
        _game.Settle();
        Assert.IsType<BankWindow>(_game.TopWindow);
    }

    [Fact]
    public void NothingPopsUpWhileTheButtonIsHeldOrJustAfterIt()
    {
        _game.Stage.Device.Buttons = PointerButtons.Left;
        _game.Schedule("lost-luggage");
        _game.Wait(15);
        _game.Stage.Device.Buttons = PointerButtons.None;
        _game.Wait(2);
        // Another window may have come up meanwhile, so only the offer popup is ruled out.
        // CloseWindows then clears the way for it.
        Assert.Null(_game.TopWindow as OfferPopupV2Window);
        _game.CloseWindows();
        WaitForPopup();
    }

    [Fact]
    public void NothingPopsUpInTheCityEditor()
    {
        _game.Send(new StartCityEditorRoadBuilding(null));
        _game.Schedule("lost-luggage");
        _game.Wait(15);
        Assert.Null(_game.TopWindow);
        // Confirms that the editor is still open after the wait, so it is what kept the popup
        // back.
        Assert.True(_game.Get<ICityEditorLocker>().Lock);

        _game.Hands.Tap(_game.View<BuildingHUDView>().Back);
        WaitForPopup();
    }

    [Fact]
    public void NothingPopsUpOverThePanelOfTheFleet()
    {
        // The panel is no window, so TopWindow stays null while it is open and its own flag has to
        // be asked. The same button opens and closes it.
        var radar = _game.View<RadarWidgetView>();
        _game.Hands.Tap(radar.RadarButton);
        _game.Schedule("lost-luggage");
        _game.Wait(15);
        Assert.Null(_game.TopWindow);
        Assert.True(_game.Get<IHUDController>().TransportTrackingPanelIsVisible);

        _game.Hands.Tap(radar.RadarButton);
        WaitForPopup();
    }

    [Fact]
    public void ALevelWhoseWindowNeverComesDoesNotLockForEver()
    {
        var locker = _game.Get<IPlayerLevelLocker>();
        // Sends the event for a new level without the window that would normally follow. The lock
        // still holds after 8 seconds and must have let go by 12.
        _game.Do(() => _game.Get<IPlayerLevelDispatcher>().DispatchPlayerLevelNew(6));
        _game.Wait(8);
        Assert.True(locker.Lock);
        _game.Wait(4);
        Assert.False(locker.Lock);
    }

    [Fact]
    public void TheControllerShowsEachProvidersOfferOnceAndOneAtATime()
    {
        var controller = _game.Get<IOfferPopupWindowController>();
        foreach (string offer in (string[])["full-tanks", "room-to-grow"])
        {
            _game.Schedule(offer);
            controller.AddOfferProvider(_game.Offer(offer)!.GetComponent<IOfferPopupWindowProvider>()!);
        }

        // One call is enough for both offers. The second comes by itself once the first is closed,
        // and each popup holds a single page.
        controller.TryToShow();
        foreach (string caption in (string[])["Full tanks", "Room to grow"])
        {
            WaitForPopup();
            Assert.Equal([caption], Captions());
            _game.Hands.Tap(Popup.CloseButton);
        }

        _game.Wait(5);
        Assert.False(controller.WaitToShow);
    }

    /// <summary>
    /// Returns at once if a popup is already open, so close the old one before waiting for the
    /// next.
    /// </summary>
    void WaitForPopup()
    {
        _game.WaitUntil(() => _game.TopWindow is OfferPopupV2Window, atMostSeconds: 90);
        _game.Settle();
    }

    IEnumerable<string> Captions() => Popup.Cards.Cards.Select(card => card.Page!.Card.Caption);
}
