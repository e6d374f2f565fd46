/*
 * Takes contracts of buildings, aircraft and trucks through the contract service, from start over
 * completion to claim or cancellation. Contracts enter by StartContract or LoadContract, game.Skip
 * lets their time run out, and ClaimDropWorld, FinishContract or CancelContract ends them. The
 * tests watch the service's events, the contracts' states and the player's stock. The last test
 * needs no game and works out the price of hurrying on a contract alone.
 */
namespace Ostrevia.Game.Tests;

public sealed class ContractServiceTests
{
    [Theory]
    [InlineData("diner")]
    [InlineData("little-sparrow")]
    [InlineData("husky-pup")]
    public void EveryContractStartsThenItsTimeIsUpAndThenItIsClaimed(string kind)
    {
        using var game = PlayedGame.Start().AtLevel(6);
        var contracts = game.Get<IContractService>();
        List<(string Event, bool HasDestination)> life = [];
        contracts.OnContractStart += (owner, contract) => Note("start", owner, contract);
        contracts.OnContractFinish += (owner, contract) => Note("time is up", owner, contract);
        contracts.OnContractClaim += (owner, contract) => Note("claim", owner, contract);

        // Each kind gets its contract in another way: a building by being placed, a truck by a
        // tender, and any other vehicle by a flight of the last one in the fleet.
        bool isBuilding = game.Entity(kind).IsBuilding();
        if (isBuilding) game.Place(kind);
        else if (game.GiveVehicle(kind) is { TransportType: TransportType.Truck } truck) game.StartTender(truck, "tomatoes");
        else game.StartFlight(game.Fleet[^1]);
        game.Skip(hours: 1);
        // ToList copies the finished contracts first, so a claim may change the service's
        // contracts without disturbing the walk over them.
        game.Do(() => contracts.GetContracts().Where(contract => contract.KeyObject.Entity.Id == game.Entity(kind).Id && contract.IsCompleted()).ToList()
            .ForEach(contract => contracts.ClaimDropWorld(contract, new ClaimDropTender())));

        // A vehicle still has its destination when its time is up, but no longer when the claim is
        // told; a building never has one. Take(3) leaves out whatever follows the first claim.
        Assert.Equal([("start", !isBuilding), ("time is up", !isBuilding), ("claim", false)], life.Take(3));

        // Looks up the destination at the moment of the event, first as a flight and then as a
        // tender. Events of other owners are dropped, and a building has no vehicle, so it notes
        // false.
        void Note(string what, KeyObject owner, IContract contract)
        {
            if (owner.Entity.Id != game.Entity(kind).Id) return;
            var vehicle = game.Get<ITransportSystem>().GetTransport(owner);
            var destination = game.Get<IAircraftFlightService>().GetFlight(vehicle) ?? game.Get<ITruckTenderService>().GetTender(owner)?.TenderEntity;
            life.Add((what, vehicle?.Contract.Value == contract && destination is not null));
        }
    }

    [Fact]
    public void ATripPaysItsSavedCargoOnceAndOnlyWhenItIsOver()
    {
        using var game = PlayedGame.Start();
        var contracts = game.Get<IContractService>();
        var db = game.Get<IDb>();
        var truck = new Transport(new(9000, 0, db.GetEntitiesByTagId(GameConst.TRUCK_TAG_ID)[0], null));
        var tender = new TruckTender(db.GetEntities().First(entity => entity.HasBehaviour<Tender>()));
        var first = contracts.CreateTenderContract(truck, tender);
        // The 12 is set on the first contract only, so it can reach the second one through the
        // saved data alone.
        first.GetContractComponent<ITenderRewardComponent>()!.SetTenderRewardCount(12);
        contracts.StartContract(first);
        contracts.RemoveAllContracts(truck.KeyObject);

        var trip = contracts.CreateTenderContract(truck, tender);
        trip.Deserialize(first.Serialize());
        contracts.LoadContract(trip);
        // Claimed before its time is up, the trip pays nothing and must stay claimable for later.
        game.Do(() => contracts.ClaimDropWorld(trip, new ClaimDropTender()));
        Assert.Equal(0, game.Count(tender.RewardEntity));

        game.Skip(trip.DurationSeconds);
        // The removed contract no longer gets the time from the service, so it runs on although
        // its duration has passed.
        Assert.True(first.IsRunning());
        game.Do(() => contracts.ClaimDropWorld(trip, new ClaimDropTender()));
        // The second claim adds nothing: the stock is 12, not 24.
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
        // The contract started last removes its siblings as it completes. Just one of the three
        // may complete, so it has to be reached before the other two; the contract of the other
        // owner, started first, must not be skipped because of the removal.
        own[^1].OnCompleted += (_, _) => contracts.RemoveAllContracts(owner);

        game.Skip(5);

        Assert.True(other.IsCompleted());
        Assert.Single(own, contract => contract.IsCompleted());
    }

    [Fact]
    public void AContractIsClaimedOrGivenUpOnlyOnce()
    {
        using var game = PlayedGame.Start();
        var contracts = game.Get<IContractService>();
        var contract = new TimeContract(new(9000, 0, game.Entity("coins"), null), 5);
        int ends = 0;
        // Claims and cancellations go into one count, so finishing twice and then cancelling must
        // add up to a single end.
        contracts.OnContractClaim += (_, ended) => ends += ended == contract ? 1 : 0;
        contracts.OnContractCancel += (_, ended) => ends += ended == contract ? 1 : 0;
        contracts.StartContract(contract);

        contracts.FinishContract(contract);
        contracts.FinishContract(contract);
        contracts.CancelContract(contract);
        Assert.Equal(1, ends);
    }

    /// <summary>
    /// The price is fullPrice * left / duration, rounded up: 10 * 1800 / 3600 = 5, and one second
    /// more makes it 6. A single second still costs 1, and a duration of 0 costs nothing.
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
