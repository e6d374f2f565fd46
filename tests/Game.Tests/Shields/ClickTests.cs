/*
 * Taps map objects in a played game and checks what answers: a message, a window, the road editor
 * or nothing. Most tests start the game with RecordedMessages in place of the message service. It
 * passes messages on to a real service until AnswerOf gives it a list, and then holds back what
 * one tap sends, so the test can check the message type without a window opening. The other tests
 * leave the real service in place and look at the top window or at the messages heard.
 */
namespace Ostrevia.Game.Tests;

public sealed class ClickTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(12)]
    public void EveryBuildingOfANewCityAnswersATap(int level)
    {
        var messages = new RecordedMessages();
        using var game = Start(messages).AtLevel(level);

        // The list is copied first, so the loop does not depend on the live collection while taps
        // run.
        Assert.All(game.Get<IMapObjectSystem>().Buildings.ToList(), building =>
        {
            // Some answers open a window without a message, so either one counts. Closing the
            // windows afterwards keeps one building's window from passing as the answer of the
            // next.
            Assert.True(AnswerOf(game, messages, building) is not null || game.TopWindow is not null);
            game.CloseWindows();
        });
    }

    [Fact]
    public void TheAnswerIsAWindowThatOpens()
    {
        using var game = PlayedGame.Start().AtLevel(12);
        // One building for each first tag is enough here, since the test is about kinds of window
        // and not about single buildings.
        var kinds = game.Get<IMapObjectSystem>().Buildings.DistinctBy(building => building.Entity.Tags[0]).ToList();

        Assert.All(kinds, building =>
        {
            game.CloseWindows();
            game.Do(() => game.Get<IClickInstructionSystem>().ClickByMapObject(building));
            game.Settle();
            Assert.NotNull(game.TopWindow);
        });
    }

    [Theory]
    [InlineData("little-cottage", typeof(BuildingInfoWindowMessage), typeof(BuildingInfoWindowMessage))]
    [InlineData("travel-school", typeof(PassengerConversionBuildingInfoWindowMessage), typeof(StartCityEditorRoadBuilding))]
    [InlineData("italian-restaurant", typeof(OpenCommercialContractBuildingWindowMessage), typeof(StartCityEditorRoadBuilding))]
    public void ATapOpensTheSiteThenTheBuildingsOwnWindow(string kind, Type built, Type withoutRoad)
    {
        var messages = new RecordedMessages();
        using var game = Start(messages).AtLevel(6);
        game.Storage<ProfileIdV1>().TruckTutorialFinished = true;
        var building = game.Place(kind);
        // A building that was only placed is still a site, so the first tap must lead to the
        // construction window whatever the kind.
        Assert.IsType<ConstructionBuildingInfoWindowMessage>(AnswerOf(game, messages, building));

        game.Do(game.Component<ConstructionComponent>(building).FinishAcceleration);
        game.CloseWindows();
        Assert.IsType(built, AnswerOf(game, messages, building));

        // Without a road the school and the restaurant send the player to the road editor, while
        // the cottage answers as before.
        game.CutOff(building);
        Assert.IsType(withoutRoad, AnswerOf(game, messages, building));
    }

    [Fact]
    public void AFactoryOffersItsNextLevelAndShowsItsProductionOnceThereIsNone()
    {
        var messages = new RecordedMessages();
        using var game = Start(messages).AtLevel(40);
        var kitchen = game.Build("canteen-kitchen");
        // As long as GetUpgrade returns something, the tap offers the upgrade. The loop below goes
        // on with the object that Upgrade returns and ends when there is no next level.
        Assert.IsType<BuildingInfoWindowMapUpgradeMessage>(AnswerOf(game, messages, kitchen));

        while (kitchen.Entity.GetUpgrade() is not null) kitchen = game.Upgrade(kitchen);
        Assert.IsType<ManufacturingBuildingInfoWindowMessage>(AnswerOf(game, messages, kitchen));

        game.CutOff(kitchen);
        Assert.IsType<StartCityEditorRoadBuilding>(AnswerOf(game, messages, kitchen));
    }

    [Fact]
    public void ASchoolShowsItsTrainingEvenWhenItsNextLevelCanBeBought()
    {
        var messages = new RecordedMessages();
        using var game = Start(messages).AtLevel(12);

        // The school differs from the factory above: its own window comes first, not the upgrade
        // message.
        Assert.IsType<PassengerConversionBuildingInfoWindowMessage>(AnswerOf(game, messages, game.Build("travel-school")));
    }

    [Fact]
    public void TruckBuildingsNameTheirLevelAndLoseATapOnlyToATutorialThatStarts()
    {
        var messages = new RecordedMessages();
        using var game = Start(messages);
        var terminal = game.Get<IMapObjectSystem>().FindByTag(GameConst.CARGO_TERMINAL_TAG_ID).Single();
        // Below level 6 the terminal answers with a popup that names the level. AtLevel then
        // raises the same running game to 6.
        Assert.Equal("Available from level 6.", Assert.IsType<OkPopupMessage>(AnswerOf(game, messages, terminal)).Message);

        game.AtLevel(6);
        var state = game.Get<GameState>();
        state.CurrentTutorial = TutorialType.First;
        Assert.IsType<OpenTruckContractWindowMessage>(AnswerOf(game, messages, terminal));

        // The handler changes the current tutorial during the tap, from First to Truck. That tap
        // sends nothing. At the next tap the tutorial is Truck already, so nothing changes and the
        // contract window is asked for again.
        game.Get<ITutorialTriggerService>().OnTruckTutorialTrigger += () => state.CurrentTutorial = TutorialType.Truck;
        Assert.Null(AnswerOf(game, messages, terminal));
        Assert.IsType<OpenTruckContractWindowMessage>(AnswerOf(game, messages, terminal));
    }

    [Fact]
    public void ThePointerReachesABuildingOnlyOutsideTheEditor()
    {
        using var game = PlayedGame.Start();
        var profiles = game.Hear<ProfileWindowMessage>();
        game.Send(new StartCityEditorMoveBuilding(null));
        game.Tap("city-hall");
        Assert.Empty(profiles);

        // Exactly one message after the editor closes also shows that the earlier tap was dropped
        // and not kept for later.
        game.Do(game.Get<ICityEditorController>().CloseWindow);
        game.Settle();
        game.Tap("city-hall");
        Assert.Single(profiles);
    }

    [Theory]
    [InlineData("dragonfly", typeof(HangarWindow3_0))]
    [InlineData("husky-pup", typeof(GarageWindow3_0))]
    public void AVehicleOpensItsWindowOnItsStandAndOnlyADoubleClickFollowsIt(string model, Type window)
    {
        using var game = PlayedGame.Start().AtLevel(6);
        var vehicle = game.GiveVehicle(model);
        game.CloseWindows();
        game.Tap(vehicle.KeyObject);
        Assert.IsType(window, game.TopWindow);

        game.CloseWindows();
        if (vehicle.TransportType is TransportType.Truck) game.StartTender(vehicle, "flour");
        else game.StartFlight(vehicle);
        // No parking holds the vehicle once it has left its stand. Clicking earlier would only
        // repeat the case of the parked vehicle.
        game.WaitUntil(() => game.Get<IParkingSystem>().FindParkingWithTransport(vehicle.KeyObject) is null);
        bool isFollowed = false;
        game.Get<ITraceableService>().OnFocusOnObject += () => isFollowed = true;
        game.Do(() => game.Get<IClickInstructionSystem>().ClickByMapObject(vehicle.KeyObject));
        game.Settle();
        // A single click on a vehicle under way must do neither thing, so both results are
        // compared at once.
        Assert.Equal((null, false), (game.TopWindow, isFollowed));

        game.Do(() => game.Get<IClickInstructionSystem>().DoubleClickByMapObject(vehicle.KeyObject));
        game.WaitUntil(() => isFollowed, atMostSeconds: 60);
    }

    static PlayedGame Start(RecordedMessages messages) => PlayedGame.Start(new() { Prepare = services => services.Substitute<IMessageService>(messages) });

    /// <summary>Returns the message that a tap sends. Nobody gets it, so no window opens.</summary>
    static object? AnswerOf(PlayedGame game, RecordedMessages messages, KeyObject tapped)
    {
        // Both names refer to the same list, so the messages stay readable after Kept is set back
        // to null and forwarding resumes.
        var sent = messages.Kept = [];
        game.Do(() => game.Get<IClickInstructionSystem>().ClickByMapObject(tapped));
        messages.Kept = null;
        // No message gives null, and more than one makes SingleOrDefault throw, so a tap that
        // sends two messages fails the test.
        return sent.SingleOrDefault();
    }

    sealed class RecordedMessages : IMessageService
    {
        /// <summary>
        /// Listeners are registered here even while messages are being held back, so no
        /// subscription is lost.
        /// </summary>
        readonly MessageService _real = new();

        /// <summary>
        /// Null means that messages are forwarded; a list means that they are collected and reach
        /// no listener.
        /// </summary>
        public List<object?>? Kept { get; set; }

        public void AddListener<T>(IListener<T> listener) => _real.AddListener(listener);

        public void RemoveListener<T>(IListener<T> listener) => _real.RemoveListener(listener);

        public void SendMessage<T>(T message)
        {
            if (Kept is null) _real.SendMessage(message);
            else Kept.Add(message);
        }
    }
}
