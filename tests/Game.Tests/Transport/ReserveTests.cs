/*
 * Checks the reserve, where vehicles are kept off their stands: putting them in, taking them back,
 * and getting more places. The constructor builds the reserve hangar first, as each test needs the
 * game in that state. Most tests then go through Open and Press, which use the window's cards as a
 * player would, and read the result from the fleet, the slots or a restarted game.
 */
namespace Ostrevia.Game.Tests;

public sealed class ReserveTests : IDisposable
{
    readonly PlayedGame _game = PlayedGame.Start();
    readonly KeyObject _hangar;

    public ReserveTests()
    {
        // Upgrading the site makes the hangar. The returned object is kept because later tests
        // upgrade that same building again.
        _hangar = _game.Upgrade(_game.Building("reserve-hangar-site"));
        _game.CloseWindows();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AVehicleOutlastsACrashInReserveAndComesBackAsItWas()
    {
        var aircraft = _game.GiveVehicle("kingfisher");
        aircraft.SetHealthPoints(7);
        aircraft.TransportUpgrades.AddNextUpgrade(TransportCharacteristic.Speed);
        _game.WaitForAutosave();
        _game.Do(() => _game.Get<ITransportReserveSystem>().TryPutInReserve(aircraft));

        using var later = _game.RestartAfterCrash();
        Assert.Empty(later.Fleet);
        // The only reserved aircraft is on the first card, and pressing it brings the aircraft
        // back to a stand.
        Press(later, Open(later)[0]);

        var back = Assert.Single(later.Fleet);
        Assert.Equal((aircraft.KeyObject.Id, 7, 2), (back.KeyObject.Id, back.Health, back.TransportUpgrades.UpgradesAmount));
        Assert.True(back.KeyObject.MapObject!.Transform.Active);
        using var last = later.RestartAfterCrash();
        Assert.Single(last.Fleet);
        // After a second crash the aircraft must be in the fleet and in no slot, or it would exist
        // twice.
        Assert.All(last.Get<ITransportReserveSystem>().GetPlayerSlots(TransportType.Aircraft), slot => Assert.Null(slot.Transport));
    }

    [Fact]
    public void TheStandOfAnAircraftInFlightIsNotGivenAway()
    {
        _game.GiveReservedVehicle("kingfisher");
        _game.StartFlight(_game.GiveVehicle("dragonfly"));
        // Once the aircraft has left, its stand looks empty to FindEmptyParking, though it will be
        // needed for the return. That is the moment in which it could be given away wrongly.
        _game.WaitUntil(() => _game.Get<IParkingSystem>().FindEmptyParking(TransportType.Aircraft) is not null);
        Press(_game, Open(_game)[0]);

        Assert.Single(_game.Fleet);
        // The reserved aircraft stays where it is, and the player gets a notice instead.
        Assert.IsType<NewAttentionPopup>(_game.TopWindow);
    }

    [Fact]
    public void AnAircraftWhoseShortFlightIsCollectedWhileItClimbsCanBePutAway()
    {
        var aircraft = _game.GiveVehicle("kingfisher");
        _game.StartFlight(aircraft);
        var trip = aircraft.Contract.Value!;
        // An empty stand shows that the aircraft has taken off. The trip is then completed and
        // collected while the aircraft itself is still in the air.
        _game.WaitUntil(() => _game.Get<IParkingSystem>().FindEmptyParking(TransportType.Aircraft) is not null);
        _game.Do(() => trip.Complete(acceleration: false));
        _game.Do(() => _game.Get<IContractService>().FinishContract(trip));
        _game.Send(new OpenFlightWindowOnAircraftMessage(aircraft.KeyObject));
        _game.Settle();
        _game.Press("btn_reserve");
        _game.Settle();
        _game.Press("btn_ok");

        Assert.Empty(_game.Fleet);
        Assert.Contains(_game.Get<ITransportReserveSystem>().GetPlayerSlots(TransportType.Aircraft), slot => slot.Transport == aircraft);
    }

    [Fact]
    public void PlacesAreSoldFromTheCheapestOnAndEachLevelBringsItsFreeOnes()
    {
        var slots = _game.Get<ITransportReserveSystem>().GetPlayerSlots(TransportType.Aircraft);
        _game.Hold(GameConst.HARD_ID, 100);
        var cards = Open(_game);
        // The fourth place cannot be bought before the third.
        Assert.False(cards[3].BuyButton.Active);
        Press(_game, cards[2]);
        // The cards are read again from the window and not from the list fetched before the
        // purchase.
        Press(_game, _game.View<ReserveWindow>().Cards.Cards[3]);
        // Two free places and two bought ones make 4, for 55 of the 100 banknotes. The next level
        // adds three more, which makes 7.
        Assert.Equal((4, 45), (slots.Count, _game.Count(GameConst.HARD_ID)));

        _game.Upgrade(_hangar);
        Assert.Equal(7, slots.Count);
        using var later = _game.RestartAfterCrash();
        Assert.Equal(7, later.Get<ITransportReserveSystem>().GetPlayerSlots(TransportType.Aircraft).Count);
    }

    [Theory]
    [InlineData(15, false)]
    [InlineData(16, true)]
    public void MorePlacesLeadsToTheNextLevelOfTheBuilding(int playerLevel, bool isOpen)
    {
        // Coins and building materials are provided in both cases, so the player's level alone
        // decides: 15 is too low, 16 is enough.
        _game.AtLevel(playerLevel).Hold(GameConst.SOFT_ID, 200_000);
        foreach (var need in _hangar.Entity.GetUpgrade()!.Get<ConstructionRequirements>()!.Items) _game.Give(need.GameItem, need.Count);
        Open(_game);
        _game.Press("btn_show_me");
        _game.Settle();

        // Where the building cannot be upgraded the button may be missing or inactive. The tap is
        // then left out, and the hangar must not have become a site.
        if (_game.View<BuildingInfoWindow>().ActionButton is { Active: true } buy) _game.Hands.Tap(buy);
        _game.Settle();
        Assert.Equal(isOpen, _game.Get<IComponentsService>().IsSite(_hangar));
    }

    /// <summary>
    /// The constructor builds only the hangar for aircraft, so the truck tab has no building and
    /// its button leads to the garage's card in the shop.
    /// </summary>
    [Fact]
    public void WithoutItsBuildingATabLeadsToTheShop()
    {
        _game.AtLevel(10).Send(new OpenReserveWindowMessage(TransportType.Truck));
        _game.Press("btn_show_me");
        _game.Settle();
        Assert.True(_game.Hands.Sees(_game.Card("reserve-garage")));
    }

    /// <summary>
    /// Other windows are closed first, so the cards come from a window opened afresh with the
    /// current slots.
    /// </summary>
    static IReadOnlyList<ReserveCardView> Open(PlayedGame game)
    {
        game.CloseWindows();
        game.Send(new OpenReserveWindowMessage(TransportType.Aircraft));
        return game.View<ReserveWindow>().Cards.Cards;
    }

    static void Press(PlayedGame game, ReserveCardView card)
    {
        game.Hands.Tap(card.BuyButton);
        game.Settle();
    }
}
