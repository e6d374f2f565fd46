/*
 * Buys buildings, upgrades, vehicles, chests and boosts through their shop cards and checks that
 * money goes only when goods come. Tests set the purse to an exact amount with Hold, show a card
 * and press its button. A new building needs a second step, because the press only opens the city
 * editor and PutDown completes the purchase. OfferOf supplies the price, and GiveMaterialsFor
 * removes the other obstacle, missing materials.
 */
namespace Ostrevia.Game.Tests;

public sealed class BuyingTests : IDisposable
{
    const int Coins = GameConst.SOFT_ID;

    readonly PlayedGame _game = PlayedGame.Start().AtLevel(8);

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("lilac-house")]
    [InlineData("city-hall-2")]
    [InlineData("dragonfly")]
    [InlineData("travel-trunk")]
    [InlineData("market-day")]
    public void OneTooLittleBuysNothingAndExactlyEnoughBuysOnce(string name)
    {
        var goods = _game.Entity(name);
        var offer = OfferOf(goods);
        // Materials come first, so that the currency is the one thing that can be lacking.
        GiveMaterialsFor(goods);
        // Both lists fill from here on, so they have to exist before the first press.
        var shortages = _game.Hear<NotEnoughCurrencyMessage>();
        var chests = _game.Hear<ChestOpenWindow>();

        // For a price of 500 the purse holds 499 here and 500 in the second round.
        _game.Hold(offer.CurrencyGameItem, offer.Count - 1);
        _game.PressButtonOf(_game.ShowInShop(goods));
        Assert.Equal(offer.CurrencyGameItem, Assert.Single(shortages).Entity);
        Assert.False(IsDelivered());

        _game.CloseWindows();
        _game.Hold(offer.CurrencyGameItem, offer.Count);
        int spent = 0;
        // Adds up losses of the price's currency alone: a change of -500 raises spent by 500, a
        // gain of 20 by nothing. Comparing balances would mix in coins that the goods themselves
        // bring. It subscribes after Hold, whose own change must not count.
        _game.Get<IInventoryEventsDispatcher>().OnItemChanged += (item, change, _) => spent -= item == offer.CurrencyGameItem ? Math.Min(change, 0) : 0;
        _game.PressButtonOf(_game.ShowInShop(goods));
        // Goods other than new buildings are delivered by the press itself and do not open the
        // editor.
        if (_game.Get<ICityEditorController>().IsActive) _game.PutDown();
        Assert.True(IsDelivered());
        Assert.Equal(offer.Count, spent);

        // Serves all five kinds of goods. The sum must be exactly one, so a building, vehicle or
        // chest delivered twice fails as well. A boost shows as a running buff, a new level as an
        // active upgrade of the city hall.
        bool IsDelivered() =>
            _game.Buildings(goods).Count + _game.Fleet.Count + chests.Count == 1
            || _game.Get<IBuffSystem>().TryGetBuff(goods, out _)
            || _game.Component<UpgradeBuildingComponent>(_game.Building("city-hall")).Active;
    }

    [Fact]
    public void ABuildingIsNotPlacedWhenItsPriceHasGoneMeanwhile()
    {
        var shortages = _game.Hear<NotEnoughCurrencyMessage>();
        _game.PressButtonOf(_game.ShowInShop("lilac-house"));
        // The building is in the editor but not yet paid for. Taking the coins away now shows that
        // the price is checked again when it is put down.
        _game.Hold(Coins, 5);
        _game.PutDown();

        Assert.Empty(_game.Buildings("lilac-house"));
        Assert.Single(shortages);
    }

    [Fact]
    public void EachUpgradeMakesRoomForAnotherBuildingAndAllCanBePutUpAgain()
    {
        _game.Build("wind-turbine");
        var schools = Enumerable.Range(0, 2).Select(_ => _game.Build("travel-school")).ToList();
        Assert.False(_game.ShowInShop("travel-school").BuyButton.Active);
        Assert.True(_game.Sees("text_max_building_level"));

        // Two schools of the first level reach the limit. Raising both to the second level frees
        // the places of the first.
        schools.ForEach(school => _game.Upgrade(school));
        _game.CloseWindows();
        Assert.True(_game.ShowInShop("travel-school").BuyButton.Active);

        _game.CloseWindows();
        _game.Upgrade(_game.Build("travel-school"));
        _game.CloseWindows();
        _game.Store(_game.Building("travel-school-2"));
        _game.PressButtonOf(_game.ShowInWarehouse("travel-school-2"));
        _game.PutDown();
        Assert.Equal(3, _game.Buildings("travel-school-2").Count);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public void OnlyAnEventsBuildingIsCountedTogetherWithItsOtherLevels(bool isOfEvent, int count)
    {
        var school = _game.Entity("travel-school");
        _game.Upgrade(_game.Build(school));
        _game.Build(school);
        // The city has one school of each level. Without the tag only the first level counts,
        // which gives 1; with it both do, which gives 2.
        if (isOfEvent) school.Tags.Add(new() { Id = GameConst.EVENT_BUILDING_TAG });

        Assert.Equal(new BuildingLimits(count, Most: 2), _game.Get<BuildingDelivery>().GetLimits(school));
    }

    [Fact]
    public void TooLittleElectricityLeadsToThePowerPlantsOfTheOpenShop()
    {
        // Builds houses until the city cannot supply one more, so the test does not depend on the
        // size of the power supply.
        var house = _game.Entity("garden-flats");
        while (_game.Get<ICityParamsConsumptionLimit>().FindLack(house) is null) _game.Build(house);
        _game.Hold(Coins, 100_000);
        _game.PressButtonOf(_game.ShowInShop(house));
        Assert.False(_game.Get<ICityEditorController>().IsActive);

        _game.Press("btn_show_me");
        _game.Settle();
        Assert.Equal((int)StorePageType.Electricity, _game.OpenPageId());
        // The open shop must turn its page, not put a second window on top.
        Assert.Null(_game.Get<IWindowQueueController>().SecondWindow);
    }

    [Fact]
    public void AnUpgradeLeadsToItsSiteAndThenGivesWayToTheNextLevel()
    {
        var (second, third) = (_game.Entity("city-hall-2"), _game.Entity("city-hall-3"));
        GiveMaterialsFor(second);
        _game.PressButtonOf(_game.ShowInShop(second));
        Assert.Null(_game.TopWindow);

        Assert.Equal(_game.Text("btn_show_me"), _game.ShowInShop(second).BuyButton.Text);
        Assert.DoesNotContain(third, _game.Listed());

        // Eleven minutes outlast the building work. The shop stays open meanwhile, so its list has
        // to replace the level without being opened again.
        _game.Skip(minutes: 11);
        _game.Settle();
        var shop = _game.Get<IWindowQueueController>().GetWindowModel<MainShopModel>()!;
        Assert.False(shop.HasCardWithItemId(second.Id));
        Assert.True(shop.HasCardWithItemId(third.Id));
    }

    [Fact]
    public void ThePriceOfALevelWithoutItsMaterialsOpensTheWindowThatListsThemAndSellsIt()
    {
        var level = _game.Entity("city-hall-2");
        _game.Hold("bricks", 0);
        _game.PressButtonOf(_game.ShowInShop(level));
        Assert.IsType<BuildingInfoWindow>(_game.TopWindow);

        GiveMaterialsFor(level);
        _game.Settle();
        // Taps the price by its written form, since the window that lists the materials now sells
        // the level itself.
        _game.Hands.Tap(_game.Get<ILocalizationService>().LocalizeCount(OfferOf(level).Count));
        _game.Settle();
        Assert.True(_game.Component<UpgradeBuildingComponent>(_game.Building("city-hall")).Active);
        Assert.Null(_game.TopWindow);
    }

    [Fact]
    public void AnUpgradeWithoutItsBuildingCostsNothing()
    {
        // The city hall is still at its first level, so the third has nothing to build on. Coins
        // and materials are plentiful, which leaves that as the reason for the refusal.
        var level = _game.Entity("city-hall-3");
        GiveMaterialsFor(level);
        _game.Hold(Coins, 100_000);
        _game.Do(() => Assert.False(_game.Get<IStoreCardBuildingUpgradeService>().TryBuy(OfferOf(level), GameConst.MAIN_STORE_ID)));

        Assert.Equal(100_000, _game.Count(Coins));
        _game.Settle();
        Assert.True(_game.Sees("text_cannot_complete_action"));
    }

    [Fact]
    public void AVehicleWithoutAStandCostsNothing()
    {
        _game.PressButtonOf(_game.ShowInShop("dragonfly"));
        // The first vehicle has taken the stand. Ample coins rule out a lack of money as the
        // reason why the second is refused.
        _game.Hold(Coins, 10_000);
        _game.PressButtonOf(_game.ShowInShop("dragonfly"));

        Assert.Single(_game.Fleet);
        Assert.Equal(10_000, _game.Count(Coins));
        Assert.Null(_game.Get<IWindowQueueController>().GetWindowModel<MainShopModel>());
    }

    [Fact]
    public void ARunningBoostCannotBeBoughtAgainUntilItEnds()
    {
        var card = _game.ShowInShop("market-day");
        string price = card.BuyButton.Text;
        // This tap is not followed by Settle, so the next press falls on the same button before
        // the first purchase has come to rest.
        _game.Hands.Tap(card.BuyButton);
        _game.PressButtonOf(card);
        Assert.IsType<ShopWindow>(_game.TopWindow);
        Assert.Equal(_game.Text("btn_info"), card.BuyButton.Text);
        Assert.True(_game.Sees("text_buff_time_left"));

        _game.Skip(hours: 5);
        _game.Settle();
        Assert.Equal(price, card.BuyButton.Text);
    }

    [Fact]
    public void AVideoPaysForItsBoost()
    {
        var boost = _game.Entity(GameConst.CITIZEN_PRODUCTION_BUFF_ADV);
        var card = (ShopCardBigView)_game.ShowInShop(boost);
        // The button offers the video only after a while, so the test waits for its text before
        // tapping.
        _game.WaitUntil(() => card.Video.Button.Text == _game.Text("btn_watch"), atMostSeconds: 30);
        _game.Hands.Tap(card.Video.Button);
        _game.WaitUntil(() => _game.Get<IBuffSystem>().TryGetBuff(boost, out _), atMostSeconds: 10);
        _game.Settle();
        Assert.IsType<ShopWindow>(_game.TopWindow);
    }

    /// <summary>
    /// Works only for goods on a page of the main store; others give null.
    /// </summary>
    StorePage.StorePageItem OfferOf(Entity goods) => _game.Get<IDb>().GetMainStorePageItem(goods.Id)!;

    void GiveMaterialsFor(Entity goods)
    {
        foreach (var material in goods.Get<ConstructionRequirements>()?.Items ?? []) _game.Give(material.GameItem, material.Count);
    }
}
