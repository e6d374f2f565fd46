/*
 * Plays truck tenders in a running game: the tests open a window, tap a card, let game time pass
 * and then read stock, truck and tender service. Start supplies a city at level 6 with a truck and
 * diesel. Card looks in the selection window, so that window must be opened first. The last two
 * tests build tenders with MakeTender, whose amount of 50 differs from the game's own 120
 * tomatoes.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

public sealed class TenderTests
{
    [Fact]
    public void ATripIsPaidAtItsStartAndItsGoodsCompleteAnOrder()
    {
        using var game = Start(out var truck);
        var restaurant = game.Build("italian-restaurant");
        int diesel = game.Count("diesel");
        game.Send(new OpenTruckContractWindowMessage());
        game.Hands.Tap(game.View<GarageWindow3_0>().SelectButton);
        game.Settle();
        game.Hands.Tap(Card(game, "tomatoes").RunButton);
        // No trip time has passed yet, so these are prices taken at the start: 12 diesel, one
        // health point and 20 of the tender's 120 tomatoes, which leaves 100.
        Assert.Equal(diesel - 12, game.Count("diesel"));
        Assert.Equal(truck.MaxHealth - 1, truck.Health);
        Assert.Equal(100, game.Tender("tomatoes").Remains);

        var body = truck.KeyObject.MapObject!.Transform;
        var stand = body.Position;
        game.Settle();
        Assert.Null(game.TopWindow);
        game.WaitUntil(() => Vector3.Distance(body.Position, stand) > 10, atMostSeconds: 30);

        game.Skip(minutes: 2);
        game.Send(new OpenTruckContractWindowOnTransportMessage(truck.KeyObject));
        game.Hands.Tap(game.View<GarageWindow3_0>().ContractCard.CompleteButton);
        Assert.Equal(20, game.Count("tomatoes"));
        Assert.Null(truck.Contract.Value);
        Assert.Null(game.Get<ITruckTenderService>().GetTender(truck.KeyObject));
        Assert.Equal(stand, body.Position);

        game.Settle();
        game.CloseWindows();
        var needs = game.Get<IBureauSystem>().GetSlot(restaurant)!.Order.RequiredItems;
        // Fills up what the order lacks, but gives at least one of each need: with 20 tomatoes in
        // stock and 5 needed the difference is -15, and Math.Max makes it 1.
        needs.ForEach(need => game.Give(need.Entity, Math.Max(need.Count - game.Count(need.Entity), 1)));
        game.Tap(restaurant);
        game.Press("btn_complete");
        // At least 20 tomatoes were in stock before the order was completed, so fewer now shows
        // that it took some of them.
        Assert.True(game.Count("tomatoes") < 20);
    }

    [Fact]
    public void ACardNamesItsTimeWithoutZerosAndExplainsEachOfItsFigures()
    {
        using var game = Start(out var truck);
        game.Send(new OpenSelectTruckContractWindowMessage(truck));
        game.Settle();
        var card = Card(game, "tomatoes");
        Assert.Equal("2m", card.Content!.Duration);

        List<TicketFigureView> figures = [];
        card.FindAll(figures);
        // With an empty list the loop below would pass without checking anything.
        Assert.NotEmpty(figures);
        foreach (var figure in figures)
        {
            game.Hands.Tap(figure);
            game.Settle();
            Assert.IsType<BubbleWindow>(game.TopWindow, exactMatch: false);
            game.Hands.PressKey(Key.Escape);
            game.Settle();
        }
    }

    [Fact]
    public void TheLastTripBringsTheRestAndTheTenderCoolsDownUntilItIsPaidOrOver()
    {
        using var game = Start(out var truck);
        var tender = game.Tender("tomatoes");
        // Books 117 of the 120 as used, so the next trip brings the last 3 instead of a full 20
        // and uses up the tender.
        tender.OnContractStart(117, 0);
        game.StartTender(truck, "tomatoes");
        Assert.Equal(3, truck.Contract.Value!.GetContractComponent<ITenderRewardComponent>()!.TenderRewardCount);

        game.Give("banknotes", 2);
        int banknotes = game.Count("banknotes");
        // The first truck is on its trip, so a second one opens the window. Two banknotes end the
        // cooldown, and the tender is back at 120.
        game.Send(new OpenSelectTruckContractWindowMessage(game.GiveVehicle("husky-pup")));
        game.Hands.Tap(Card(game, "tomatoes").SpeedUpButton);
        Assert.Equal(banknotes - 2, game.Count("banknotes"));
        Assert.Equal(120, Card(game, "tomatoes").Content!.Remains);

        // Uses up the whole tender without a truck. The cooldown lasts 20 minutes: the card is
        // still closed after 19 and open one minute later.
        game.Do(() => tender.OnContractStart(120, game.Get<ITimeService>().NowUtcUnixTime));
        game.Skip(minutes: 19);
        Assert.Equal(TenderCardState.Cooldown, Card(game, "tomatoes").Content!.State);
        game.Skip(minutes: 1);
        Assert.Equal(TenderCardState.Open, Card(game, "tomatoes").Content!.State);
    }

    [Fact]
    public void ASpeedUpCostsDieselForTheTimeThatIsLeftAndBringsTheTruckHome()
    {
        using var game = Start(out var truck);
        game.StartTender(truck, "oak-planks");
        game.Skip(minutes: 5);
        game.Send(new OpenTruckContractWindowMessage());
        int diesel = game.Count("diesel");
        game.Hands.Tap(game.View<GarageWindow3_0>().ContractCard.SpeedUpButton);

        Assert.Equal(diesel - 9, game.Count("diesel"));
        Assert.False(game.Hands.Sees("-9 Diesel"));
        Assert.True(truck.Contract.Value!.IsCompleted());
        Assert.NotNull(game.Get<IParkingSystem>().FindParkingWithTransport(truck.KeyObject));
    }

    [Fact]
    public void DieselThatIsGoneWhileAQuestionIsOpenStopsTheTrip()
    {
        using var game = Start(out var truck);
        truck.SetHealthPoints(1);
        game.Send(new OpenSelectTruckContractWindowMessage(truck));
        game.Hands.Tap(Card(game, "tomatoes").RunButton);
        game.Settle();
        // The 30 diesel from Start were enough when the button was tapped. Taken away while the
        // question is open, they can be missed only by a check that follows the answer.
        game.Hold("diesel", 0);
        game.Press("btn_continue_anyway");
        game.Settle();

        Assert.IsType<ItemShortageWindow>(game.TopWindow);
        Assert.Null(truck.Contract.Value);
        Assert.Equal(1, truck.Health);
    }

    [Fact]
    public void TripsOutlastAnUpgradeOfTheBureauATruckGoingToTheReserveAndACrash()
    {
        using var game = Start(out var truck);
        var idle = game.GiveVehicle("husky-pup");
        game.Upgrade(game.Building("reserve-garage-site"));
        Assert.Equal(TruckTenderState.Disabled, game.Tender("wool").State.Value);
        game.Upgrade(game.Building("contract-bureau"));
        game.StartTender(truck, "wool");
        game.Upgrade(game.Building("contract-bureau-2"));
        game.CloseWindows();

        var garage = game.Services.New<FleetActions>(FleetActionKind.Trucks, game.Get<ITruckContractWindowService>());
        game.Do(() => garage.PutInReserve(truck));
        game.Settle();
        Assert.True(game.Sees("text_truck_lock_in_ride"));
        game.CloseWindows();
        game.Do(() => garage.PutInReserve(idle));
        game.Settle();
        game.Press("btn_ok");
        // The trip and the move to the reserve must be in a save, or the crash would lose them.
        game.WaitForAutosave();

        using var later = game.RestartAfterCrash(TimeSpan.FromHours(1));
        Assert.Equal(110, later.Tender("wool").Remains);
        later.CloseWindows();
        // Assert.Single also shows that the idle truck left the fleet for the reserve, while the
        // one on its trip stayed.
        later.Send(new OpenTruckContractWindowOnTransportMessage(Assert.Single(later.Fleet).KeyObject));
        later.Hands.Tap(later.View<GarageWindow3_0>().ContractCard.CompleteButton);
        Assert.Equal(20, later.Count("wool"));
    }

    [Fact]
    public void ATenderThatWasBegunOnOtherTermsKeepsThemAfterLoading()
    {
        using var plain = PlayedGame.Start();
        var earlier = MakeTender(9901, plain.Entity("tomatoes"));
        // The tender has to be in the database before it can be restored by its ID, so a first
        // game lends its entities and a second starts with the longer list.
        var db = new DbSystem([.. plain.Get<IDb>().GetEntities(), earlier]);
        using var game = PlayedGame.Start(new() { Prepare = services => services.Substitute<IDb>(db) });
        var tenders = game.Get<ITruckTenderService>();

        tenders.RestoreTender(new() { ID = earlier.Id, State = (int)TruckTenderState.InProgress, CurrentCount = 7 });
        Assert.Same(game.Tender("tomatoes"), tenders.FindTender(earlier.Id));
        // 50 from MakeTender less the 7 already used leaves 43; the game's own terms would leave
        // 113.
        Assert.Equal(43, game.Tender("tomatoes").Remains);
    }

    [Fact]
    public void AnEventThatEndsTakesItsTendersAndReportsEachTripOnce()
    {
        using var game = Start(out var truck);
        var tenders = game.Get<ITruckTenderService>();
        Entity[] offers = [MakeTender(9901, game.Entity("tomatoes")), MakeTender(9902, game.Entity("beams")), MakeTender(9903, game.Entity("bricks"))];
        var provider = MakeEntity(9900, new TenderListMetaBeh { Items = [.. offers.Select(offer => new EntityItem { GameItem = offer })] });
        int before = tenders.Tenders.Count;
        tenders.AddTenderProvider(provider);
        // A provider added twice counts once. Its three offers add two tenders, as tomatoes have
        // one already.
        tenders.AddTenderProvider(provider);
        Assert.Equal(before + 2, tenders.Tenders.Count);

        int bricks = game.Count("bricks");
        var tender = game.Tender("bricks");
        List<TruckTender> ended = [];
        tenders.OnTenderEnded += (_, which) => ended.Add(which);
        game.StartTender(truck, "bricks");
        game.Settle();
        // Beams now cool down with no truck on the way. When the provider goes, only bricks, which
        // have a running trip, may be reported as ended.
        game.Do(() => game.Tender("beams").OnContractStart(50, game.Get<ITimeService>().NowUtcUnixTime));
        game.Send(new OpenSelectTruckContractWindowMessage(truck));
        var cooling = Card(game, "beams");
        Assert.True(cooling.SpeedUpButton.Active);
        game.Do(() => tenders.RemoveTenderProvider(provider));

        Assert.False(cooling.SpeedUpButton.Active);
        Assert.Equal([tender], ended);
        Assert.Equal(before, tenders.Tenders.Count);
        Assert.Equal(bricks, game.Count("bricks"));
        Assert.Null(truck.Contract.Value);
        Assert.NotNull(game.Get<IParkingSystem>().FindParkingWithTransport(truck.KeyObject));
    }

    /// <summary>
    /// The caller disposes the game. The 30 diesel cover the 12 for a trip to the tomatoes, with
    /// some to spare.
    /// </summary>
    static PlayedGame Start(out Transport truck)
    {
        var game = PlayedGame.Start().AtLevel(6);
        truck = game.GiveVehicle("husky-pup");
        game.Give("diesel", 30);
        game.CloseWindows();
        return game;
    }

    /// <summary>
    /// Searches anew at each call, so a test reads the present card. Single throws when the goods
    /// have no card or several.
    /// </summary>
    static TenderCardView Card(PlayedGame game, Thing goods) =>
        game.View<SelectTenderWindow>().Cards.Cards.Single(card => card.Content!.Tender == game.Tender(goods));

    static Entity MakeTender(int id, Entity goods) =>
        MakeEntity(id, new Tender { GameItem = goods, Count = 50, Cooldown = 60 }, new Generation { Interval = 600 });

    static Entity MakeEntity(int id, params IBehavior[] records) => new() { Id = id, Behaviors = [.. records] };
}
