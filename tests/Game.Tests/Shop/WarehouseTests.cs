/*
 * Follows goods into and out of the warehouse: placing, selling, using and unpacking them, and the
 * badges that mark new items. Most tests give an item, show its card and press its button, then
 * check that the count falls only when the item was really used. Buildings leave in two steps,
 * through the city editor and PutDown. The game starts at its lowest state here, with no level
 * set, so a test that needs one raises it itself.
 */
namespace Ostrevia.Game.Tests;

public sealed class WarehouseTests : IDisposable
{
    readonly PlayedGame _game = PlayedGame.Start();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EverythingThatCanBeStoredHasAPage()
    {
        var db = _game.Get<IDb>();
        var pages = Shop.Of(db.GetEntitiesById(GameConst.WAREHOUSE_ID)!).Pages.Select(page => page.Entity.Id).ToList();
        var storable = db.GetEntities().Where(thing => thing.Get<Building>() is { CanBeStored: true } || thing.HasBehaviour<BuffMetaBeh>());

        // An item without a page counts as page 0 and so fails the check, as long as the warehouse
        // has no page of that id.
        Assert.All(storable, thing => Assert.Contains(_game.Get<WarehouseSettings>().PageOf(thing)?.PageId ?? 0, pages));
    }

    [Fact]
    public void ABuildingLeavesOnlyWhenItIsPutDown()
    {
        _game.Give("lilac-house");
        _game.PressButtonOf(_game.ShowInWarehouse("lilac-house"));
        // The press only opens the editor. Cancelling there must leave the count at 1, as the item
        // is taken when the building is put down.
        _game.Hands.Tap(_game.View<BuildingHUDView>().Cancel);
        _game.Settle();
        Assert.Equal(1, _game.Count("lilac-house"));

        _game.PressButtonOf(_game.ShowInWarehouse("lilac-house"));
        _game.PutDown();
        Assert.Equal(0, _game.Count("lilac-house"));
        Assert.Single(_game.Buildings("lilac-house"));
    }

    [Fact]
    public void ABuildingIsPutDownInTheCityAlsoWhenTheWarehouseCoversOtherWindows()
    {
        _game.Give("lilac-house");
        // Lays a window beneath the warehouse. Both must be gone after the press, or the building
        // could not be placed in the city.
        _game.Send(new OpenBattlePassWindowMessage(GameConst.CARGO_BATTLE_PASS));
        _game.Settle();
        _game.Send(new OpenWarehouseOverTopWindowMessage());
        _game.Settle();
        _game.Hands.Tap("Buildings");
        _game.Settle();
        _game.Press("btn_build");
        _game.Settle();
        Assert.Null(_game.TopWindow);
        _game.PutDown();
        Assert.Single(_game.Buildings("lilac-house"));
    }

    [Fact]
    public void ABuildingWithoutElectricityStaysStoredAndCancelLeadsToTheFirstPage()
    {
        // Uses up the electricity with other houses until a bakery lacks it, whatever the city's
        // supply may be.
        var bakery = _game.Entity("bakery");
        while (_game.Get<ICityParamsConsumptionLimit>().FindLack(bakery) is null) _game.Build("garden-flats");
        _game.Give(bakery);
        _game.PressButtonOf(_game.ShowInWarehouse(bakery));
        _game.Press("btn_cancel");
        _game.Settle();

        Assert.Equal((int)WarehousePageType.CommonItem, _game.OpenPageId());
        Assert.Equal(1, _game.Count(bakery));
    }

    [Fact]
    public void ASaleAsksFirstAndTakesTheCardAway()
    {
        _game.Give("lilac-house");
        // Empties the purse, so that the balance after the sale is the refund itself.
        _game.Hold(GameConst.SOFT_ID, 0);
        _game.ShowInWarehouse("lilac-house");
        _game.Press("btn_sell");
        _game.Settle();
        Assert.Equal(1, _game.Count("lilac-house"));

        // The first press only asked for confirmation; this one falls on the button of the
        // question and completes the sale.
        _game.Press("btn_sell");
        _game.Settle();
        Assert.Equal(_game.Entity("lilac-house").Get<Building>()!.CoinRefund, _game.Count(GameConst.SOFT_ID));
        Assert.True(_game.Sees("text_empty_storage"));
    }

    [Fact]
    public void AVehicleWithoutAStandStaysStoredAndIsNoNews()
    {
        _game.Give("dragonfly", 3);
        _game.PressButtonOf(_game.ShowInWarehouse("dragonfly"));
        // One of three vehicles is on the stand. The second press finds none free, so two stay
        // stored, and the returned vehicle must not count as new.
        _game.PressButtonOf(_game.ShowInWarehouse("dragonfly"));

        Assert.Single(_game.Fleet);
        Assert.Equal(2, _game.Count("dragonfly"));
        Assert.False(_game.Get<IIndicatorSystem>().Get(IndicatorID.Warehouse).IsShown(IndicatorType.DefaultIndicator));
    }

    [Fact]
    public void ABoostUnlocksWithTheLevelAndIsUsedOnce()
    {
        _game.Give("market-day", 2);
        Assert.False(_game.ShowInWarehouse("market-day").BuyButton.Active);

        _game.AtLevel(4);
        var card = _game.ShowInWarehouse("market-day");
        _game.PressButtonOf(card);
        // Presses the card that was already used. The running boost refuses it, so one of two is
        // left.
        _game.PressButtonOf(card);
        Assert.Equal(1, _game.Count("market-day"));
        Assert.True(_game.Sees("text_buff_already_used"));
    }

    [Fact]
    public void APackGivesItsContentsOnlyWhileOneIsHeld()
    {
        // Builds a pack of its own instead of taking one from the database. Its chance of 1 makes
        // the content certain: three bricks.
        var pack = new Entity
        {
            Id = 99_999,
            Tags = [new() { Id = GameConst.ITEM_PACK }],
            Behaviors = [new Drop { Items = [new() { GameItem = _game.Entity("bricks"), Count = 3, Chance = 1 }] }],
        };
        int bricks = _game.Count("bricks");
        _game.Do(() => _game.Get<IInventoryService>().AddItem(pack, 1, new CheatContext()));
        _game.Send(new OpenWarehouseWindowByEntityMessage(pack));
        _game.Settle();

        // Keeps the button's model and clicks it directly, because the card may vanish once the
        // last pack is used. The second click finds none held, so the gain is 3 and not 6.
        var use = _game.Card(pack).Content!.BuyButton!;
        _game.Do(() => use.OnClick(new()));
        _game.Do(() => use.OnClick(new()));
        Assert.Equal(bricks + 3, _game.Count("bricks"));
    }

    [Fact]
    public void SmallCardsFollowTheirCounts()
    {
        _game.Hold("bricks", 2);
        var card = _game.ShowInWarehouse("bricks");
        // The card is fetched before this gift and must follow from 2 to 7 without being shown
        // again.
        _game.Give("bricks", 5);

        Assert.Equal(7, card.Content!.Count);
    }

    [Fact]
    public void ItOpensAtItsFirstPageAndForgetsWhatIsNewWhenItCloses()
    {
        _game.Give("dragonfly");
        // Holds on to the badge's model, so that it can be read again after the window has closed.
        // Opening alone must not acknowledge it.
        var badge = _game.Get<IIndicatorUISystem>().GetModel(IndicatorID.ForItem(_game.Entity("dragonfly")));
        _game.Send(new OpenWarehouseWindowMessage(WarehousePageType.None));
        _game.Settle();
        Assert.Equal((int)WarehousePageType.CommonItem, _game.OpenPageId());
        Assert.False(badge.Value.Acknowledged);

        _game.CloseWindows();
        Assert.True(badge.Value.Acknowledged);
    }

    [Fact]
    public void WhatFindsNoRoomOrIsUsedAtOnceIsNoNews()
    {
        var (inventory, badges) = (_game.Get<IInventoryService>(), _game.Get<IIndicatorSystem>());
        var (bricks, wool) = (_game.Entity("bricks"), _game.Entity("wool"));
        // Takes each brick away while its arrival is still being reported, which stands for an
        // item that is used at once.
        _game.Get<IInventoryEventsDispatcher>().OnItemCountChanged += item =>
        {
            if (item == bricks) inventory.TryTakeItem(bricks, 1, new CheatContext());
        };
        _game.Hold("bricks", 0);
        inventory.AddItem(bricks, 1, new CheatContext());
        // Fills exactly the room that is left, so the wool after it finds none. The tomatoes also
        // serve as the counter-check that a normal arrival does set a badge.
        _game.Give("tomatoes", inventory.GetCargoRoom());
        inventory.AddItem(wool, 1, new CheatContext());

        Assert.Equal((0, 0), (_game.Count("bricks"), _game.Count("wool")));
        Assert.False(badges.Get(IndicatorID.ForItem(bricks)).IsShown(IndicatorType.DefaultIndicator));
        Assert.False(badges.Get(IndicatorID.ForItem(wool)).IsShown(IndicatorType.DefaultIndicator));
        Assert.True(badges.Get(IndicatorID.ForItem(_game.Entity("tomatoes"))).IsShown(IndicatorType.DefaultIndicator));
    }

    [Fact]
    public void TheWarehouseTakesThePlaceOfTheShop()
    {
        _game.ShowInShop("lilac-house");
        _game.Send(new OpenWarehouseWindowMessage(WarehousePageType.PowerPlants));
        _game.Settle();

        Assert.Equal((int)WarehousePageType.PowerPlants, _game.OpenPageId());
        Assert.Null(_game.Get<IWindowQueueController>().SecondWindow);
    }
}
