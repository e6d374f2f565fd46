/*
 * Tests contracts, which run for a set time for an owner, and the price of hurrying them. Two
 * tests start contracts through IContractService in a played game and let its clock complete them,
 * to check the payout, saving and removal. The last one drives a TimeContract by hand with Start
 * and UpdateTime and needs no game.
 */
namespace Ostrevia.Game.Tests;

public sealed class ContractServiceTests
{
    [Fact]
    public void ATripPaysItsSavedCargoOnceAndOnlyWhenItIsOver()
    {
        using var game = PlayedGame.Start();
        var contracts = game.Get<IContractService>();
        var db = game.Get<IDb>();
        var truck = new Transport(new(9000, 0, db.GetEntitiesByTagId(GameConst.TRUCK_TAG_ID)[0], null));
        var tender = new TruckTender(db.GetEntities().First(entity => entity.HasBehaviour<Tender>()));
        var first = contracts.CreateTenderContract(truck, tender);
        first.GetContractComponent<ITenderRewardComponent>()!.SetTenderRewardCount(12);
        contracts.StartContract(first);
        contracts.RemoveAllContracts(truck.KeyObject);

        var trip = contracts.CreateTenderContract(truck, tender);
        // No reward was set on this contract, so the 12 can reach it only through the saved data
        // of the first.
        trip.Deserialize(first.Serialize());
        contracts.LoadContract(trip);
        game.Do(() => contracts.ClaimDropWorld(trip, new ClaimDropTender()));
        Assert.Equal(0, game.Count(tender.RewardEntity));

        game.Skip(trip.DurationSeconds);
        // The removed contract is no longer moved on by the service, so it still counts as running
        // although its time has passed.
        Assert.True(first.IsRunning());
        game.Do(() => contracts.ClaimDropWorld(trip, new ClaimDropTender()));
        // The second claim must add nothing, or the count below would be 24.
        game.Do(() => contracts.ClaimDropWorld(trip, new ClaimDropTender()));
        Assert.Equal(12, game.Count(tender.RewardEntity));
    }

    [Fact]
    public void AContractThatCompletesMayRemoveOthers()
    {
        using var game = PlayedGame.Start();
        var contracts = game.Get<IContractService>();
        var owner = new KeyObject(9000, 0, game.Entity("coins"), null);
        var other = new TimeContract(new(9001, 0, owner.Entity, null), 5);
        TimeContract[] own = [new(owner, 5), new(owner, 5), new(owner, 5)];
        contracts.StartContract(other);
        Array.ForEach(own, contracts.StartContract);
        // All the contracts end at the same moment, and this handler removes its owner's while the
        // service is still completing them. Only one of the three completes, so the other two are
        // gone before their turn, while the contract of the other owner is not disturbed.
        own[^1].OnCompleted += (_, _) => contracts.RemoveAllContracts(owner);

        game.Skip(5);

        Assert.True(other.IsCompleted());
        Assert.Single(own, contract => contract.IsCompleted());
    }

    /// <summary>
    /// Half of the time costs half of the price, 5. One second more makes 10 * 1801 / 3600, a
    /// little over 5, and is rounded up to 6. A duration of zero costs nothing instead of dividing
    /// by zero.
    /// </summary>
    [Theory]
    [InlineData(10, 3600, 1800, 5)]
    [InlineData(10, 3600, 1801, 6)]
    [InlineData(10, 3600, 1, 1)]
    [InlineData(10, 3600, 0, 0)]
    [InlineData(10, 0, 0, 0)]
    public void HurryingCostsTheShareThatIsLeftRoundedUp(int fullPrice, int duration, int left, int price)
    {
        var contract = new TimeContract(new(1, 0, new(), null), duration);
        contract.Start(0);
        contract.UpdateTime(duration - left);
        Assert.Equal(price, contract.GetAccelerationCost(fullPrice));
    }
}
