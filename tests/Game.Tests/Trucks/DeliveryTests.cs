/*
 * Follows the delivery trucks that shops send to the unloading station, where each trip leaves a
 * container with a gift to claim. Tests build shops, let the trucks drive, and read the station's
 * slots, the plates over the containers and the coins that are paid. A free slot is needed for a
 * truck to set out, so filling, claiming and upgrading all decide how many are busy. Other tests
 * leave and reload the city, close the game with a gift waiting, or crowd the yard.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

public sealed class DeliveryTests
{
    [Fact]
    public void ATruckLeavesAContainerWhosePlatePaysOnce()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        var deliveries = game.Get<IIdleTruckSystem>();
        game.Build("italian-restaurant");
        // The pattern needs exactly one truck, and that one unloading.
        game.WaitUntil(() => deliveries.Trucks is [{ State: IdleTruckState.Unloading }], atMostSeconds: 120);
        game.CloseWindows();
        game.Tap(deliveries.Trucks[0].KeyObject);
        Assert.True(game.Sees("text_commercial_truck_drop"));

        game.WaitUntil(() => deliveries.HasGift(game.Entity("blue-delivery-truck")), atMostSeconds: 5);
        game.CloseWindows();
        var container = deliveries.Station.GetContainer(0)!;
        // The container has to be in view before its plate can be tapped.
        game.LookAt(container.MapObject!.Transform.Position);
        game.Settle();

        int paid = 0;
        // Counts only coins with the context of a delivery truck, so other income during the test
        // doesn't disturb the sum.
        game.Get<IInventoryEventsDispatcher>().OnItemChanged += (item, count, reason) =>
            paid += reason is IdleTruckContext && item == game.Entity("coins") ? count : 0;
        game.Hands.Tap(game.Plates(container)[0]);
        // Claims the container again right after the tap; the sum must still be that of one gift.
        game.Do(() => deliveries.Claim(container));
        game.Settle();
        Assert.Equal(game.CoinsFrom("blue-delivery-truck"), paid);
        Assert.Equal(0, deliveries.Station.CountFilled);
        Assert.Empty(game.Plates(container));
    }

    [Fact]
    public void AFullStationStopsTheTrucksUntilASlotIsFreeAndKeepsItsGiftsThroughAnUpgrade()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        var deliveries = game.Get<IIdleTruckSystem>();
        var station = deliveries.Station;
        game.Settle();
        // Takes all four slots, so the two shops built next have nowhere to send their trucks.
        for (int slot = 0; slot < 4; slot++) game.Do(() => station.AddGift(game.Entity("red-delivery-truck")));
        game.Build("italian-restaurant");
        game.Build("furniture-shop");
        game.Wait(3);
        Assert.Equal(0, Busy());

        game.Tap(station.GetContainer(1)!);
        game.Wait(3);
        Assert.Equal(1, Busy());

        game.Upgrade(game.Building("unloading-station"));
        game.Wait(3);
        // Eight slots leave room for more, but there are only two shops with a truck each.
        Assert.Equal(2, Busy());
        Assert.Equal(8, station.Count);
        // Three of the four gifts were left after the tap. There may be more by now, since a truck
        // can have unloaded meanwhile.
        Assert.True(station.CountFilled >= 3);

        int Busy() => deliveries.Trucks.Count(truck => truck.IsBusy);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGiftThatWaitsWhenTheGameEndsIsPaidOnce(bool isCrash)
    {
        using var game = PlayedGame.Start().AtLevel(6);
        // With the diners stored away no shop adds income that would blur the comparison of coins.
        foreach (var shop in game.Buildings("diner")) game.Store(shop);
        game.WaitForAutosave();
        // Added after the autosave, so in the crash case the gift is newer than that save and must
        // still be paid.
        game.Do(() => game.Get<IIdleTruckSystem>().Station.AddGift(game.Entity("blue-delivery-truck")));
        // Includes the money in the tax car, because the next start pays that out along with the
        // gift.
        int coins = game.Count("coins") + game.Get<ITaxCollectorSystem>().GetFirstCar()!.Money;

        using var later = isCrash ? game.RestartAfterCrash() : game.Restart();
        Assert.Equal(coins + later.CoinsFrom("blue-delivery-truck"), later.Count("coins"));
        // A second restart shows that the gift isn't paid again.
        using var last = later.Restart();
        Assert.Equal(later.Count("coins"), last.Count("coins"));
    }

    [Fact]
    public void NeighboursGetTheirPlatesInTurn()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        var station = game.Get<IIdleTruckSystem>().Station;
        game.Settle();
        for (int slot = 0; slot < 4; slot++) game.Do(() => station.AddGift(game.Entity("red-delivery-truck")));
        game.LookAt(station.GetContainer(1)!.MapObject!.Transform.Position);
        game.Settle();
        // All four containers are filled, but a plate keeps its neighbours from showing theirs.
        Assert.Equal([0, 2], WithPlate());

        game.Do(() => station.Claim(2));
        game.Settle();
        // With slot 2 empty, slot 3 has no neighbour with a plate any more, while slot 1 still
        // lies beside slot 0.
        Assert.Equal([0, 3], WithPlate());

        IEnumerable<int> WithPlate() => Enumerable.Range(0, 4).Where(slot => station.GetContainer(slot) is { } container && game.Plates(container).Any());
    }

    [Fact]
    public void DuringAVisitATripGoesOnUnseenAndNoneStarts()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        var deliveries = game.Get<IIdleTruckSystem>();
        var ownCity = (IOnOwnProfileSystem)deliveries;
        game.Build("italian-restaurant");
        game.Settle();
        var truck = Assert.Single(deliveries.Trucks);
        Assert.True(truck.IsBusy);

        // Unloading the systems of the own city is what a visit to another one does; the truck is
        // hidden but its trip runs on.
        game.Do(() => ownCity.Unload(game.Get<ILoadingQueue>()));
        Assert.False(truck.KeyObject.MapObject!.Transform.Active);
        game.WaitUntil(() => !truck.IsBusy, atMostSeconds: 240);
        game.Settle();
        var container = deliveries.Station.GetContainer(0)!.MapObject!.Transform;
        // The shop would normally send its truck again after a trip, so an idle truck shows that
        // no new trip starts during the visit.
        Assert.False(truck.IsBusy || container.Active);

        game.Do(() => ownCity.Load(game.Get<ILoadingQueue>()));
        game.Settle();
        Assert.True(truck.IsBusy && container.Active);
    }

    [Fact]
    public void AShopWithoutAWayStopsNoOtherAndOneThatLeavesMidTripKeepsNoSlot()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        var deliveries = game.Get<IIdleTruckSystem>();
        // Stops the deliveries while the road graph is changed, so that no truck sets out before
        // the shop is cut off.
        deliveries.Deactivate();
        var cutOff = game.Build("italian-restaurant");
        var shop = game.Build("furniture-shop");
        // A road point without links, right at the shop, becomes the nearest one, and no route
        // leads on from it.
        game.Get<IGraphSystem>().GraphRoad.Add(new() { Id = int.MaxValue, Position = cutOff.MapObject!.GetVisualCenter() });
        deliveries.Activate();
        game.Settle();
        var truck = Assert.Single(deliveries.Trucks, truck => truck.IsBusy);

        // The shop goes while its truck is driving. The trip still ends with one gift, and no slot
        // stays reserved for it.
        game.Store(shop);
        game.WaitUntil(() => !truck.IsBusy, atMostSeconds: 240);
        Assert.Equal(1, deliveries.Station.CountFilled);

        game.Build("furniture-shop");
        game.WaitUntil(() => deliveries.Station.CountFilled == 2, atMostSeconds: 120);
        // One truck for each of the two shops now standing; the stored shop's truck is gone.
        Assert.Equal(2, deliveries.Trucks.Count);
    }

    [Fact]
    public void InABusyYardTrucksNeitherJamNorMeet()
    {
        using var game = PlayedGame.Start().AtLevel(20);
        var deliveries = game.Get<IIdleTruckSystem>();
        game.Upgrade(game.Building("unloading-station"));
        for (int i = 0; i < 8; i++) game.Build("italian-restaurant");
        for (int i = 0; i < 4; i++) game.StartTender(game.GiveVehicle("husky-pup"), "tomatoes");
        int gifts = 0;
        // Subscribed after the upgrade, so the gifts are counted on the station that is in use.
        deliveries.Station.OnGiftAdded += _ => gifts++;

        for (int second = 0; second < 300; second++)
        {
            game.Settle();
            // Empties each slot in each pass, so that a full station never holds the trucks back.
            for (int slot = 0; slot < deliveries.Station.Count; slot++) game.Do(() => deliveries.Station.Claim(slot));
            var trucks = deliveries.Trucks.Select(truck => truck.KeyObject).Concat(game.Fleet.Select(truck => truck.KeyObject));
            // Parked trucks are left out, since only those with a running sequence can meet on the
            // way.
            var driving = trucks.Where(game.Get<ITripAnimator>().HasSequence);
            var places = driving.Select(truck => truck.MapObject!.Transform.Position).Where(place => place.Z < 0).ToList();
            // Each place finds itself at distance 0, so a single match means that no other truck
            // is within 2 units.
            Assert.All(places, place => Assert.Single(places, other => Vector3.Distance(place, other) < 2));
        }

        // Too few gifts would mean that the trucks got stuck somewhere without touching.
        Assert.InRange(gifts, 20, 60);
    }
}
