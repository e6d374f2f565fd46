/*
 * Checks timed production in its three forms: generation with one contract, generation with
 * several slots, and manufacturing from ingredients, plus the bonuses that buildings give to
 * neighbours. Tests build or find a building, move the clock with Skip, then claim, store or
 * upgrade and compare stock counts. Several restart the game in between, after which components
 * must be fetched again from the new instance. OpenMall prepares the city's mall for the slot
 * tests.
 */
namespace Ostrevia.Game.Tests;

public sealed class ProductionTests
{
    [Fact]
    public void AClaimedRunPaysAndTheNextBeginsButAFullTankKeepsTheGoodsWaiting()
    {
        using var game = PlayedGame.Start();
        var works = game.Component<GenerationComponent>(game.Build("biogas-works"));
        game.Skip(minutes: 30);
        game.CloseWindows();
        // Fills the tank to its limit, so the first TryStore has no room and must leave the
        // finished contract as it is.
        game.Give("diesel", game.Get<ICityParams>().DieselFuelLimit);

        game.Do(works.TryStore);
        Assert.True(works.Contract.IsCompleted());

        game.Hold("diesel", 0);
        game.Do(works.TryStore);
        // The first of these two calls pays 12 and starts the next run; the second meets that
        // running contract and must add nothing, so the count is 12 and not 24.
        game.Do(works.TryStore);
        Assert.Equal(12, game.Count("diesel"));
        Assert.True(works.Contract.IsRunning());
    }

    [Fact]
    public void ATankWithRoomForAPartIsFilledWhenThePlayerAgrees()
    {
        using var game = PlayedGame.Start();
        var works = game.Build("biogas-works");
        game.Skip(minutes: 30);
        int limit = game.Get<ICityParams>().DieselFuelLimit;
        // A run yields 12 and there is room for 5. Nothing moves until the player confirms; then
        // the tank stops at its limit and the other 7 are given up.
        game.Hold("diesel", limit - 5);
        game.TapPlate(works);
        game.Settle();
        Assert.Equal(limit - 5, game.Count("diesel"));

        game.Press("btn_collect");
        Assert.Equal(limit, game.Count("diesel"));
        Assert.True(game.Component<GenerationComponent>(works).Contract.IsRunning());
    }

    [Fact]
    public void StoredWorksHandOverTheirGoodsEvenToAFullTank()
    {
        using var game = PlayedGame.Start();
        var works = game.Build("biogas-works");
        game.Skip(minutes: 31);
        game.Hold("diesel", 10_000);

        // Storing removes the building, so its finished goods are paid out past the limit rather
        // than lost with it: 10,000 + 12.
        game.Store(works);
        Assert.Equal(10_012, game.Count("diesel"));
    }

    [Fact]
    public void TimeWithoutARoadDoesNotCountEvenOverARestart()
    {
        using var game = PlayedGame.Start();
        var slots = OpenMall(game);
        game.Do(() => slots.StartContract(slots.Slots[0]));
        game.Skip(minutes: 4);
        // Tile (6, 8) belongs to the row that OpenMall lays, and taking it out cuts the mall off.
        // The remaining time noted next must be the same after five closed hours and the repair.
        game.Do(() => game.Get<IRoadsService>().RemoveRoad((6, 8)));
        long left = slots.DeltaTime(slots.Slots[0]);

        using var later = game.RestartAfterCrash(TimeSpan.FromHours(5));
        slots = later.Component<GenerationSlotsComponent>(later.Building("mall"));
        Assert.True(slots.Frozen);
        later.Do(() => later.Get<IRoadsService>().AddRoads([(6, 8)]));
        Assert.Equal(left, slots.DeltaTime(slots.Slots[0]));

        // Four minutes ran before the cut, so these six complete the order only if the earlier
        // progress was kept.
        later.Skip(minutes: 6);
        Assert.True(slots.NeedClaim);
    }

    [Fact]
    public void AllOrdersRunSideBySideAndEachIsHurriedAndClaimedByItself()
    {
        using var game = PlayedGame.Start();
        var slots = OpenMall(game);
        foreach (var item in slots.Slots.SelectMany(each => each.OrderData.RequirementItems)) game.Hold(item.Entity, item.Count);
        game.Hold("banknotes", 8);
        int coins = game.Count("coins");
        foreach (var each in slots.Slots) game.Do(() => slots.StartContract(each));
        Assert.Equal([true, true, true], slots.Slots.Select(each => each.Contract.IsRunning()));

        var slot = slots.Slots[1];
        // A claim on a running slot has to be refused, and must not disturb the run that is then
        // accelerated.
        game.Do(() => Assert.False(slots.TryClaim(slot)));
        game.Do(() => slots.Accelerate(slot));
        game.Do(() => slots.Accelerate(slot));
        Assert.Same(game.Entity("coins"), slots.ShieldItem);
        game.Do(() => slots.TryClaim(slot));

        Assert.Equal((0, coins + 1900), (game.Count("banknotes"), game.Count("coins")));
        using var later = game.RestartAfterCrash();
        slots = later.Component<GenerationSlotsComponent>(later.Building("mall"));
        // The claimed middle slot stays empty after the restart while its neighbours go on
        // running, so each contract is saved on its own.
        Assert.Equal([true, false, true], slots.Slots.Select(each => each.Contract.IsRunning()));
    }

    [Fact]
    public void AFactoryNamesWhatIsMissingAndKeepsItsGoodsOverARestart()
    {
        using var game = PlayedGame.Start();
        var kitchen = game.Component<ManufacturingComponent>(game.Build("canteen-kitchen"));
        // Tomatoes without flour: the start must fail and open the shortage window.
        game.Give("tomatoes", 8);
        game.Do(kitchen.StartContract);
        game.Settle();
        Assert.IsType<ItemShortageWindow>(game.TopWindow);
        game.CloseWindows();

        game.Give("flour", 6);
        game.Do(kitchen.StartContract);
        using var later = game.RestartAfterCrash(TimeSpan.FromMinutes(15));
        kitchen = later.Component<ManufacturingComponent>(later.Building("canteen-kitchen"));
        // Claims twice on purpose; the second call must not hand out another four lunch boxes.
        later.Do(() => kitchen.ClaimContract(null));
        later.Do(() => kitchen.ClaimContract(null));

        Assert.Equal((0, 4), (later.Count("flour"), later.Count("lunch-boxes")));
    }

    /// <summary>
    /// After one minute the run is unfinished and its six flour come back; after fifteen it is
    /// finished and yields four lunch boxes instead. Upgrading and storing must give the same
    /// result.
    /// </summary>
    [Theory]
    [InlineData(true, 1, 6, 0)]
    [InlineData(true, 15, 0, 4)]
    [InlineData(false, 1, 6, 0)]
    [InlineData(false, 15, 0, 4)]
    public void NothingInsideAFactoryIsLostWhenItIsUpgradedOrStored(bool isUpgraded, int minutes, int flour, int lunchBoxes)
    {
        using var game = PlayedGame.Start();
        var kitchen = game.Build("canteen-kitchen");
        game.Give("tomatoes", 8);
        game.Give("flour", 6);
        game.Do(game.Component<ManufacturingComponent>(kitchen).StartContract);
        // Wool fills the cargo room, so whatever comes back has to be accepted without free space.
        game.Give("wool", game.Get<CargoRoom>().Total);
        game.Skip(minutes: minutes);

        if (isUpgraded) game.Upgrade(kitchen);
        else game.Store(kitchen);

        Assert.Equal((flour, lunchBoxes), (game.Count("flour"), game.Count("lunch-boxes")));
        Assert.Empty(game.Get<IContractService>().GetContract(kitchen));
    }

    /// <summary>
    /// With the fountain on (4, 4), a stall on (5, 5) or (3, 3) gets 0.08, while (6, 4) and (4, 2),
    /// two tiles away in a straight line, get nothing. The diagonal cases show that the reach is a
    /// square.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 0.08f)]
    [InlineData(-1, -1, 0.08f)]
    [InlineData(2, 0, 0)]
    [InlineData(0, -2, 0)]
    public void ABonusReachesASquareAroundItsGiver(int x, int y, float share)
    {
        BuildingData[] buildings = [At(1, "little-fountain", (4, 4)), At(2, "flower-stall", (4 + x, 4 + y))];
        using var game = BareCity.Start(new(), new MapStorageV1 { Buildings = [.. buildings] });
        var bonuses = game.Get<IBuildingBonusService>();
        var stall = game.Building("flower-stall");
        // A missing bonus reads as 0 through GetValueOrDefault, which lets the rows out of reach
        // share this assertion.
        Assert.Equal(share, bonuses.GetBonuses(stall).GetValueOrDefault(BuildingBonusTypes.CommercialBonus));

        game.Do(() => game.Get<IMapObjectSystem>().Remove(game.Building("little-fountain")));
        Assert.Empty(bonuses.GetBonuses(stall));

        static BuildingData At(int id, Thing kind, (int, int) tile) =>
            new() { KeyObjectID = id, EntityID = kind.Id, Tile = tile, DispatchType = DispatchType.City, PlaceAsTile = true };
    }

    /// <summary>
    /// Works on the mall that a new city already has: lays road on tiles (0, 8) to (7, 8) to
    /// connect it, and gives the 12 tomatoes one order takes.
    /// </summary>
    static GenerationSlotsComponent OpenMall(PlayedGame game)
    {
        game.Give("tomatoes", 12);
        game.Do(() => game.Get<IRoadsService>().AddRoads(Enumerable.Range(0, 8).Select(x => new Tile(x, 8))));
        return game.Component<GenerationSlotsComponent>(game.Building("mall"));
    }
}
