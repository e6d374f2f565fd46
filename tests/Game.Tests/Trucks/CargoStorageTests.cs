/*
 * Fills the storage to a chosen amount and then sells from it or asks the ICargoStorageController
 * whether more cargo fits. The controller either returns true at once, or returns false, shows a
 * question and runs the given callback if the player goes on. The tests follow both ways and
 * compare goods, coins and open windows.
 */
namespace Ostrevia.Game.Tests;

// Tests the cargo storage. In a new city it has room for 80 goods.
public sealed class CargoStorageTests
{
    [Fact]
    public void GoodsAreSoldForACoinEachAndLeaveTheWindow()
    {
        using var game = PlayedGame.Start();
        var goods = FirstTender(game).RewardEntity;
        game.Give(goods, 40);
        game.Send(new OpenCargoStorageWindowMessage());
        game.Press("btn_sell");
        game.Settle();

        // Counted just before the sale, so the difference is only what the 40 goods bring.
        int coins = game.Count("coins");
        game.Do(game.View<CargoStorageSalePopup>().SaleButton.Press);
        Assert.Equal(coins + 40, game.Count("coins"));
        Assert.Equal(0, game.Count(goods));
        game.Settle();
        Assert.True(game.Sees("text_empty_storage_info"));
    }

    [Theory]
    [InlineData(0, null, null)]
    [InlineData(1, "text_not_enough_cargo_space", "btn_ok")]
    [InlineData(80, "text_cargo_storage_full", "btn_sell")]
    public void ATripWhoseCargoWouldNotFitIsQuestioned(int tooMany, string? question, string? answer)
    {
        using var game = PlayedGame.Start();
        // This truck never joins the fleet; it only serves to work out the size of the reward.
        var truck = new Transport(new(9000, 0, game.Get<IDb>().GetEntitiesByTagId(GameConst.TRUCK_TAG_ID)[0], null));
        var tender = FirstTender(game);
        // If the reward is 10, say, 0 too many leaves 70 goods and an exact fit, 1 leaves 71 and a
        // total of 81, and 80 leaves 150, which is full before the trip.
        game.Give(tender.RewardEntity, 80 - tender.GetRewardCount(truck) + tooMany);
        var controller = game.Get<ICargoStorageController>();
        bool hasStarted = false;

        // Both ways to start end up in one flag: true is returned when the cargo fits, and the
        // callback sets it after the question is answered.
        game.Do(() => hasStarted = controller.CheckCargoStorageEnoughPlaceOnStartContract(truck, tender, null, () => hasStarted = true));
        Assert.Equal(question is null, hasStarted);
        if (question is null) return;

        game.Settle();
        Assert.True(game.Sees(question));
        game.Press(answer!);
        game.Settle();
        Assert.Equal(answer == "btn_ok", hasStarted);
        // Choosing to sell leads to the storage window and leaves the trip unstarted.
        Assert.Equal(answer == "btn_sell", game.TopWindow is CargoStorageWindow);
    }

    [Fact]
    public void ACollectionNamesWhatWouldBeLostBeyondTheRoomThatABoostAdds()
    {
        using var game = PlayedGame.Start();
        var goods = FirstTender(game).RewardEntity;
        game.StartBoost("stacking-lesson");
        // 99 goods and 8 more make 107. The loss of 3 shown below means that the boost has raised
        // the room from 80 to 104.
        game.Give(goods, 99);
        bool isCollected = false;

        game.Do(() => game.Get<ICargoStorageController>().CheckCargoStorageEnoughPlace(goods, 8, null, () => isCollected = true));
        game.Settle();
        Assert.Contains(game.Hands.Texts(), text => text.Contains("x3"));
        game.Press("btn_continue_anyway");
        Assert.True(isCollected);
    }

    [Fact]
    public void TripsForWasteNeedNoRoomInAFullStorage()
    {
        using var game = PlayedGame.Start();
        game.RunRecyclingDays();
        // Fills all 80 places, so any cargo that needed room would be questioned.
        game.Give("tomatoes", 80);
        var truck = game.GiveVehicle(TruckErrand.TRUCK_ID);
        var controller = game.Get<ICargoStorageController>();
        var tender = game.Tender(RecyclingCamp.Waste);
        // No callback is passed, so the answer has to be an immediate true, here before the start
        // and below before the finish.
        game.Do(() => Assert.True(controller.CheckCargoStorageEnoughPlaceOnStartContract(truck, tender, null, null)));
        game.StartTender(truck, RecyclingCamp.Waste);
        game.Do(() => Assert.True(controller.CheckCargoStorageEnoughPlaceOnFinishContract(truck, tender, null, null)));
    }

    static TruckTender FirstTender(PlayedGame game) => new(game.Get<IDb>().GetEntities().First(entity => entity.HasBehaviour<Tender>()));
}
