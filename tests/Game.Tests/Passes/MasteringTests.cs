/*
 * Checks how mastery stars are earned and shown, once for a flight and once for a restaurant. The
 * flight test raises the number of starts through CountStarts, first during a tutorial and then
 * after it, and the restaurant test completes an order in its window and follows both buttons of
 * the star window.
 */
namespace Ostrevia.Game.Tests;

public sealed class MasteringTests
{
    [Fact]
    public void StarsThatWereDueInATutorialComeTogetherAfterIt()
    {
        using var game = PlayedGame.Start();
        var flight = game.Entity("storm-cape");
        var mastering = game.Get<IMasteringService>().GetMastering(flight)!;
        int starts = mastering.Levels[2].StartCount;
        game.Get<GameState>().CurrentTutorial = TutorialType.Buffs;
        // Enough starts for the third entry of the levels, but during the tutorial no star may be
        // paid.
        CountStarts(game, flight, starts);
        Assert.Equal(0, game.Count(mastering.Token!));

        game.Get<GameState>().CurrentTutorial = null;
        // One more start after the tutorial brings the stars that were held back, in a single
        // window.
        CountStarts(game, flight, starts + 1);
        int arrived = 0;
        var window = game.Get<IWindowQueueController>().GetWindowModel<MasteringStarWindowModel>()!;
        window.StarAnimationCompleted += () => arrived++;
        game.Press("btn_coongrats");
        // Closing right after the button press must not let the star arrive a second time.
        game.Do(window.Close);
        game.Settle();
        Assert.Equal(1, arrived);
        Assert.Null(game.TopWindow);

        using var later = game.RestartAfterCrash();
        // Another start after the crash must not pay the stars again, so the count stays at 2.
        CountStarts(later, flight, starts + 2);
        Assert.Equal(2, later.Count(mastering.Token!));
    }

    [Theory]
    [InlineData("btn_coongrats", typeof(CommercialBuildingWithOrderWindow))]
    [InlineData("btn_to_mastery", typeof(BattlePassWindow))]
    public void TheStarOfARestaurantLeadsBackToItsWindowOrOnToThePass(string button, Type window)
    {
        using var game = PlayedGame.Start().AtLevel(6);
        var restaurant = game.Build("italian-restaurant");
        // Four points are added directly, so only one order has to be played through the window.
        for (int order = 0; order < 4; order++) game.Do(game.Component<BuildingMasteringComponent>(restaurant).AddPoint);
        game.Get<IBureauSystem>().GetSlot(restaurant)!.Order.RequiredItems.ForEach(item => game.Give(item.Entity, item.Count));
        game.Tap(restaurant);
        game.Press("btn_complete");
        game.Settle();
        var queue = game.Get<IWindowQueueController>();
        // Reward windows of the order lie above the star window and have to go first.
        while (game.TopWindow is AnimatedRewardWindow)
        {
            game.Do(queue.CloseTopWindow);
            game.Settle();
        }

        game.Press(button);
        game.Settle();
        Assert.Null(queue.GetWindowModel<MasteringStarWindowModel>());
        Assert.IsType(window, game.TopWindow);
        Assert.True(game.Get<IBattlePassService>().GetBattlePass(GameConst.CARGO_BATTLE_PASS)!.HaveNewRewards.Value);
    }

    /// <summary>
    /// The count is a total and not a number of further starts: a flight that already has that many
    /// isn't started again. Windows are settled once, after the last start.
    /// </summary>
    static void CountStarts(PlayedGame game, Entity flight, int count)
    {
        var flights = game.Get<IAircraftFlightService>();
        var aircraft = new Transport(game.Get<IKeyObjectManager>().CreateKeyObject(game.Entity("little-sparrow"), mapObject: null));
        while (flights.GetFlightCount(flight.Id) < count) game.Do(() => flights.StartFlight(aircraft, flight));
        game.Settle();
    }
}
