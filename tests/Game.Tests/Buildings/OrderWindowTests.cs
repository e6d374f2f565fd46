/*
 * Drives the order window the way a player does, by taps, buttons and messages, and checks what it
 * shows and when it closes. Tests build a commercial building, open the window, then call Settle
 * so the interface catches up before the next press or assertion. Results are confirmed through
 * the window's view, the top window or the slot that IBureauSystem holds.
 */
namespace Ostrevia.Game.Tests;

public sealed class OrderWindowTests
{
    [Fact]
    public void GoodsThatArriveWhileTheWindowIsOpenCompleteTheOrder()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        var restaurant = game.Build("italian-restaurant");
        var bureau = game.Get<IBureauSystem>();
        game.Tap(restaurant);
        Assert.True(game.Sees("btn_get_items"));
        Assert.False(game.View<CommercialBuildingWithOrderWindow>().LeftButton.Active);

        // The goods come after the window has opened, so btn_complete can appear only if the open
        // window reacts to stock changes.
        bureau.GetSlot(restaurant)!.Order.RequiredItems.ForEach(item => game.Give(item.Entity, item.Count));
        game.Settle();
        game.Press("btn_complete");
        game.Settle();
        Assert.Equal(1, bureau.TotalOrdersCompleted);

        game.Do(game.Get<IWindowQueueController>().CloseTopWindow);
        // One completed order out of the five for the first star; the text may take up to ten
        // seconds to show after the window closes.
        game.WaitUntil(() => game.Hands.Sees("1 / 5"), atMostSeconds: 10);
    }

    [Fact]
    public void TheArrowsGoRoundAndTheWindowLeavesWithItsBuilding()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        var restaurant = game.Build("italian-restaurant");
        var shop = game.Build("furniture-shop");
        // The message carries the id of the order's entity, not of the building, so the window has
        // to find the furniture shop from its order.
        game.Send(new OpenCommercialContractBuildingWithOrderWindowMessage(game.Get<IBureauSystem>().GetSlot(shop)!.Order.Entity.Id));
        var window = game.View<CommercialBuildingWithOrderWindow>();
        Assert.Equal("Furniture shop", window.BuildingName.Text);

        game.Hands.Tap(window.RatingButton);
        game.Settle();
        Assert.True(game.Sees("text_top_contract_empty_desc"));
        // Changing the building must also close the rating page opened before it, hence the check
        // that text_weekly_top is gone.
        game.Hands.Tap(window.LeftButton);
        game.Settle();
        Assert.Equal("Italian restaurant", window.BuildingName.Text);
        Assert.False(game.Sees("text_weekly_top"));

        // The restaurant is the building on show at this moment, so storing it must take the
        // window away too.
        game.Store(restaurant);
        game.Settle();
        Assert.Null(game.TopWindow);
    }

    [Fact]
    public void ThePassOpensAboveTheOrderAndTheRatingNeedsASession()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        game.Tap(game.Build("italian-restaurant"));
        var window = game.View<CommercialBuildingWithOrderWindow>();
        game.Hands.Tap(window.StartsButton);
        game.Settle();
        Assert.IsType<BattlePassWindow>(game.TopWindow);
        game.Hands.PressKey(Key.Escape);
        game.Settle();
        Assert.IsType<CommercialBuildingWithOrderWindow>(game.TopWindow);

        // Without a token the rating button leads to a prompt whose btn_to_settings opens the
        // settings.
        game.Do(game.Get<INetworkSystem>().GetSession().ResetToken);
        game.Hands.Tap(window.RatingButton);
        game.Settle();
        game.Press("btn_to_settings");
        game.Settle();
        Assert.IsType<SettingsWindow>(game.TopWindow);
    }

    [Fact]
    public void AShopForWhichTheBureauHasNoOrdersSaysSoAlsoBeforeItIsBoughtAndGetsOneAfterItsUpgrade()
    {
        using var game = PlayedGame.Start().AtLevel(11);
        Assert.True(game.ShowInShop("coffee-house").BuyButton.Active);
        Assert.True(game.Sees("text_orders_need_better_bureau"));

        game.CloseWindows();
        var shop = game.Build("coffee-house");
        game.Tap(shop);
        Assert.True(game.Sees("text_orders_need_better_bureau"));

        // Upgrading the bureau alone must give the standing coffee house a slot, with no
        // rebuilding.
        game.Upgrade(game.Building("contract-bureau"));
        Assert.NotNull(game.Get<IBureauSystem>().GetSlot(shop));
    }

    [Fact]
    public void ABuildingWithoutAnOrderGetsNoOrderWindow()
    {
        using var game = PlayedGame.Start();
        // Asks for the order window outright; the flower stall has no order, so the plain
        // information window must open instead.
        game.Send(new OpenCommercialContractBuildingWindowMessage(game.Build("flower-stall")));
        Assert.IsType<BuildingInfoWindow>(game.TopWindow);
    }
}
