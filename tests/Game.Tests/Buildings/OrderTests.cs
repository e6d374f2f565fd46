/*
 * Plays the orders of commercial buildings end to end in a simulated game: how an order appears,
 * survives a restart or lost roads, pays out, adds to mastering and triggers a reminder. Each test
 * starts its own PlayedGame at level 6 and reads the restaurant's slot from IBureauSystem. State
 * changes go through the game helpers, and slots are fetched again after anything that may replace
 * them.
 */
namespace Ostrevia.Game.Tests;

public sealed class OrderTests
{
    [Fact]
    public void AFinishedRestaurantHoldsOneOrderOverARestartUntilItRunsOut()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        var restaurant = game.Place("italian-restaurant");
        Assert.Null(game.Get<IBureauSystem>().GetSlot(restaurant));
        game.Skip(minutes: 3);
        var slot = game.Get<IBureauSystem>().GetSlot(restaurant)!;

        // The restarted game builds its own objects, so the held order is recognised by its entity
        // id and start time rather than by reference.
        using var later = game.RestartAfterCrash(TimeSpan.FromHours(1));
        later.Settle();
        var restored = Slot(later);
        Assert.Equal((slot.Order.Entity.Id, slot.StartTime), (restored.Order.Entity.Id, restored.StartTime));

        later.Skip(hours: 24);
        Assert.True(Slot(later).StartTime > slot.EndTime);
    }

    [Fact]
    public void TheFifthOrderBringsAStarWhichRaisesTheCoinsAndLeavesWithTheRestaurant()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        var restaurant = game.Build("italian-restaurant");
        var bureau = game.Get<IBureauSystem>();
        var mastering = game.Component<BuildingMasteringComponent>(restaurant);
        game.Do(() => Assert.Empty(bureau.CompleteOrder(restaurant)));

        // Rounds 0 to 4 pay the plain reward; round 5 is the first to run with the star and pays
        // 105 percent, cut down by integer division: 130 becomes 13650 / 100 = 136. Completing
        // replaces the order, so the slot is read anew each round.
        for (int done = 0; done < 6; done++)
        {
            var slot = Slot(game);
            int plain = slot.Order.Entity.Get<Drop>()!.Items[0].Count;
            int shown = bureau.GetReward(slot)[0].Count;
            slot.Order.RequiredItems.ForEach(item => game.Give(item.Entity, item.Count));
            game.Do(() => Assert.Equal(shown, bureau.CompleteOrder(restaurant)[0].Count));
            Assert.Equal(done < 5 ? plain : plain * 105 / 100, shown);
        }

        // Five of the six orders went into level 1, which leaves one point towards the ten of the
        // next level.
        Assert.Equal((1, 1, 10), (mastering.MasteringLevel, mastering.CurrentPoints, mastering.PointsToNextLevel));
        Assert.Equal((6, 1), (bureau.TotalOrdersCompleted, game.Count("contract-star")));

        game.Store(restaurant);
        Assert.Equal(0, game.Count("contract-star"));
        Assert.Empty(bureau.GetAllSlots());
    }

    [Fact]
    public void AnOrderOutlastsARoadThatIsLaidAgainWhileTheCityChanges()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        var restaurant = game.Build("italian-restaurant");
        var slot = Slot(game);
        var roads = game.Get<IRoadsService>();
        var cottage = game.Buildings("little-cottage")[0];

        game.Send(new StartCityEditorRoadBuilding(null));
        var around = roads.GetRoadsAroundRect(restaurant.MapObject!.GetGround()!.Value).ConvertAll(road => road.Tile);
        game.Do(() => around.ForEach(roads.RemoveRoad));
        Assert.False(game.Component<CommercialComponent>(restaurant).Active);
        game.Do(() => game.Get<IMapObjectSystem>().Remove(cottage));
        game.Do(() => roads.AddRoads(around));
        game.Do(game.Get<ICityEditorController>().CloseWindow);
        // Assert.Same proves that the slot object itself survived, so removing and laying roads
        // within one editor session must not recreate it. The second session closes with the roads
        // still gone, and then the order is dropped.
        Assert.Same(slot, Slot(game));

        game.Send(new StartCityEditorRoadBuilding(null));
        game.Do(() => around.ForEach(roads.RemoveRoad));
        game.Do(game.Get<ICityEditorController>().CloseWindow);
        Assert.Null(Slot(game));
    }

    [Theory]
    [InlineData(0.5f, 125, 0)]
    [InlineData(0.8f, 125, 1)]
    [InlineData(1, 125, 0)]
    [InlineData(0.8f, 100, 0)]
    public void AnOrderThatIsNearlyInReachIsRememberedTwoMinutesBeforeItsEndAndNotLater(float share, int secondsLeft, int notices)
    {
        using var game = PlayedGame.Start().AtLevel(6);
        game.Build("italian-restaurant");
        var slot = Slot(game);
        slot.Order.RequiredItems.ForEach(item => game.Give(item.Entity, (int)(item.Count * share)));
        int heard = 0;
        game.Get<IBureauOrderServiceObserver>().OnNotify += _ => heard++;

        // Leaves exactly secondsLeft on the order. The ten seconds of waiting then go from 125 to
        // 115 and cross the 120 mark, while a start at 100 is already past it.
        game.Skip(seconds: slot.EndTime - game.Get<ITimeService>().NowUtcUnixTime - secondsLeft);
        game.Wait(10);

        Assert.Equal(notices, heard);
    }

    /// <summary>
    /// The exclamation mark merely silences the compiler: the result can still be null, and the
    /// road test relies on that.
    /// </summary>
    static BureauOrderSlot Slot(PlayedGame game) => game.Get<IBureauSystem>().GetSlot(game.Building("italian-restaurant"))!;
}
