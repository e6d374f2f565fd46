/*
 * Checks what the shop window shows and where it opens: remembered page and scroll offset, arrows,
 * locked cards, promised gains and offers added by providers. The tests run at level 8 unless they
 * raise it, and reach cards through the shared shop helpers. Scroll looks the window up at each
 * use, so it also works after the shop was closed and opened again.
 */
namespace Ostrevia.Game.Tests;

public sealed class ShopWindowTests : IDisposable
{
    readonly PlayedGame _game = PlayedGame.Start().AtLevel(8);

    ScrollView Scroll => _game.View<ShopWindow>().Cards.Scroll;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheShopOpensWhereItWasLeft()
    {
        Open();
        Assert.Equal((int)StorePageType.Residential, _game.OpenPageId());
        _game.Hands.Tap("Shops");
        _game.Hands.Wheel(Scroll, -3);
        _game.Settle();
        float offset = Scroll.Offset.X;
        Assert.True(offset > 100);
        _game.CloseWindows();

        _game.Send(new OpenWarehouseWindowMessage(WarehousePageType.None));
        _game.Settle();
        Open();
        // Opening twice must neither reset the page and offset nor stack a second shop.
        Open();
        Assert.Equal((int)StorePageType.Commercial, _game.OpenPageId());
        Assert.Equal(offset, Scroll.Offset.X, tolerance: 1);
        Assert.Null(_game.Get<IWindowQueueController>().SecondWindow);
    }

    [Fact]
    public void AWantedCardIsShownOnceAndNotAgainAfterADetour()
    {
        var arrows = _game.Hear<ShowArrowOnButtonMessage>();
        _game.Send(new ShowShopEntityMessage(_game.Entity("corner-tower"), UseArrow: true));
        _game.Settle();
        Assert.True(_game.Hands.Sees(Assert.Single(arrows).RectTransformProvider.View!));

        // Clears the arrow and then makes the detour: another page, the warehouse on top, and
        // Escape back to the shop. The count of arrows must stay at one.
        _game.Send(new CancelArrowMessage());
        _game.Send(new OpenShopWindowMessage(StorePageType.Chest));
        _game.Send(new OpenWarehouseOverTopWindowMessage());
        _game.Settle();
        _game.Hands.PressKey(Key.Escape);
        _game.Settle();
        Assert.Equal((int)StorePageType.Chest, _game.OpenPageId());
        Assert.Single(arrows);
    }

    [Fact]
    public void OfTheStandsOnlyTheNextIsOnSale()
    {
        var filter = _game.Services.New<ShopCardsFilter>();
        // Leaves out the stands of level zero before filtering. What remains must be just the
        // second stand, not the later ones too.
        var listed = _game.Get<IDb>().GetEntitiesByTagId(GameConst.AIRCRAFT_PARKING_TAG_ID).Where(stand => !stand.HasTag(GameConst.LVL0)).Where(filter.Filter);
        Assert.Equal([_game.Entity("aircraft-stand-2")], listed);
    }

    [Fact]
    public void ALockedCardLeadsToTheBuildingThatItNeeds()
    {
        _game.PressButtonOf(_game.ShowInShop("aircraft-stand-2"));

        Assert.True(_game.Hands.Sees(_game.Card("control-tower-2")));
    }

    [Fact]
    public void AnAircraftIsSoldOnceEitherRunwayAdmitsIt()
    {
        _game.AtLevel(13);
        var card = _game.ShowInShop("coast-albatross");
        Assert.Equal("Needs Left runway level 3", card.Content!.LockedText);

        // The runway's second level comes first.
        _game.PressButtonOf(card);
        Assert.True(_game.Hands.Sees(_game.Card("left-runway-2")));

        _game.CloseWindows();
        // Each call returns the upgraded building for the next one, so the site rises three steps,
        // from the inside out. The left runway named on the card stays untouched.
        _game.Upgrade(_game.Upgrade(_game.Upgrade(_game.Building("right-runway-site"))));
        _game.CloseWindows();
        Assert.False(_game.ShowInShop("coast-albatross").Content!.IsLocked);
    }

    [Theory]
    [InlineData("oil-refinery-2", "text_param_max_kerosene", "+50")]
    [InlineData("city-hall-2", "text_param_electricity", "-1")]
    [InlineData("terminal-section-2", "text_param_max_passengers", "+45")]
    public void ACardPromisesOnlyWhatTheCityGains(string name, string key, string gain)
    {
        _game.Upgrade(_game.Building("terminal"));
        _game.CloseWindows();
        var card = _game.ShowInShop(name);
        // The values are signed differences to the present city, so a level that uses more
        // electricity shows a minus.
        Assert.Equal(gain, card.Content!.Parameters.Single(line => line.Name == _game.Text(key)).Value);
    }

    [Fact]
    public void IncomeLeavesTheCardsAndTheirPlaceAlone()
    {
        var card = _game.ShowInShop("corner-tower");
        var picture = card.Picture.Picture;
        var offset = Scroll.Offset;
        _game.Give(GameConst.SOFT_ID, 50);
        _game.Settle();

        // Same compares references: cards that were rebuilt with equal content would fail here.
        Assert.Same(card, _game.Card("corner-tower"));
        Assert.Same(picture, card.Picture.Picture);
        Assert.Equal(offset, Scroll.Offset);
    }

    [Fact]
    public void WhatAProviderAddsGoesWithIt()
    {
        var shops = _game.Get<IShopService>();
        var provider = new SellsTwice();
        int usual = Houses();

        shops.AddShopProvider(provider);
        // Adding the same provider again must have no effect, so one offer is added, not two, and
        // a single removal takes it away.
        shops.AddShopProvider(provider);
        Assert.Equal(usual + 1, Houses());
        shops.RemoveShopProvider(provider);
        Assert.Equal(usual, Houses());

        // Asks for the shop anew at each call, since a list kept from earlier might miss the
        // change of providers.
        int Houses() => shops.GetShop(GameConst.MAIN_STORE_ID)!.Pages.First().Items.Count;
    }

    void Open()
    {
        _game.Send(new OpenShopWindowMessage());
        _game.Settle();
    }

    /// <summary>
    /// Repeats the first offer of the first page, so the effect can be read from the number of
    /// items.
    /// </summary>
    sealed class SellsTwice : IShopProvider
    {
        public void UpdateShops(List<Shop> shops)
        {
            var offers = shops[0].Pages.First().Items;
            offers.Add(offers[0]);
        }
    }
}
