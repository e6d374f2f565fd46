/*
 * Checks the speech bubble of a home that lacks a bus stop, and the rule behind it.
 * StartWithoutStops removes the stops and looks at the cottage, after which a bubble appears by
 * itself within the waiting time. Bubble reads the one on show from the plate layer. The last two
 * tests skip the bubble and ask BusStops directly whether a home needs a stop.
 */
namespace Ostrevia.Game.Tests;

public sealed class SpeechBubbleTests
{
    const string NoStop = SpeechIntentType.NeedMoreBusStop;

    [Fact]
    public void AHomeWithoutAStopSpeaksForFiveSecondsInEveryTwenty()
    {
        using var game = StartWithoutStops(out var cottage);
        double first = WaitForBubble(game);
        // A bubble that has begun stays for its time even when the camera leaves its home.
        game.LookAt(new(200, 0, -100));
        game.Wait(4.5f);
        Assert.NotNull(Bubble(game));
        game.LookAt(cottage.MapObject!.GetVisualCenter());
        game.Settle();
        Assert.Null(Bubble(game));
        Assert.InRange(WaitForBubble(game) - first, 20, 20.3);

        game.LookAt(cottage.MapObject!.GetVisualCenter() + new System.Numerics.Vector3(200, 0, -100));
        // Thirty seconds are longer than the twenty between two bubbles, so a home out of view
        // would have spoken by now if it could.
        game.Wait(30);
        Assert.Null(Bubble(game));
    }

    [Fact]
    public void TheBubbleTakesThePlaceOfThePlateUntilItIsTapped()
    {
        using var game = StartWithoutStops(out _);
        game.WaitUntil(() => game.Sees(NoStop));
        // Any home in view may be the one that speaks, so the speaker is read from the bubble,
        // before the tap takes it away.
        var home = Bubble(game)!.Speaker.KeyObject!;
        Assert.Empty(game.Icons(home));

        game.Press(NoStop);
        game.Settle();
        game.CloseWindows();

        Assert.Null(Bubble(game));
        Assert.Equal([ShieldIconKeys.NoBusStop], game.Icons(home));
    }

    [Fact]
    public void AClickOnABuildingIsNotTakenByABubbleThatSpringsUpThere()
    {
        using var game = StartWithoutStops(out _);
        game.WaitUntil(() => Bubble(game) is not null, atMostSeconds: 25);
        game.Wait(0.2f);
        // The tap aims at a point on the screen just after the bubble appeared. The bubble must
        // survive it and accept taps only later.
        game.Hands.Tap(Bubble(game)!.ScreenBounds.Centre);
        game.Settle();
        Assert.True(Bubble(game) is { TakesTaps: true });
    }

    [Theory]
    [InlineData("editor")]
    [InlineData("tutorial")]
    [InlineData("removal")]
    public void TheBubbleGoesAtOnce(string cause)
    {
        using var game = StartWithoutStops(out _);
        game.WaitUntil(() => game.Sees(NoStop));

        if (cause is "editor") game.Send(new StartCityEditorMoveBuilding(null));
        if (cause is "tutorial") game.Get<GameState>().CurrentTutorial = TutorialType.Buffs;
        if (cause is "removal") game.Do(() => game.Get<IMapObjectSystem>().Remove(Bubble(game)!.Speaker.KeyObject));
        game.Settle();

        Assert.Null(Bubble(game));
    }

    /// <summary>
    /// The stop is on tile (1, 3). A home on (5, 7) is four tiles away along both axes and is still
    /// served; five along either axis is too far.
    /// </summary>
    [Theory]
    [InlineData(5, 7, false)]
    [InlineData(6, 7, true)]
    [InlineData(5, 8, true)]
    public void TheStopServesHomesUpToFourTilesAway(int x, int y, bool isTooFar)
    {
        using var game = PlayedGame.Start();
        var map = game.Get<ITileMap<MapObject>>();
        var home = game.Building("little-cottage").MapObject!;
        Assert.Equal(new Tile(1, 3), map.GetTile(game.Building("city-bus-stop").MapObject!));

        home.Place(TileMap.ToWorld(new(x, y)));

        Assert.Equal(isTooFar, game.Get<BusStops>().NeedMoreBusStop(home));
    }

    [Fact]
    public void NobodyAsksForAStopThatMayNotBeBuilt()
    {
        using var game = PlayedGame.Start();
        var home = game.Building("little-cottage").MapObject!;
        home.Place(TileMap.ToWorld(new(30, 30)));
        while (game.Get<BuildingDelivery>().GetLimits(game.Entity("city-bus-stop")) is { IsReached: false }) game.Build("city-bus-stop");
        Assert.False(game.Get<BusStops>().NeedMoreBusStop(home));

        game.Do(() => game.Get<IMapObjectSystem>().Remove(game.Building("city-bus-stop")));
        Assert.True(game.Get<BusStops>().NeedMoreBusStop(home));
    }

    static PlayedGame StartWithoutStops(out KeyObject cottage)
    {
        var game = PlayedGame.Start();
        cottage = game.Building("little-cottage");
        game.Do(() => game.Buildings("city-bus-stop").ForEach(game.Get<IMapObjectSystem>().Remove));
        game.LookAt(cottage.MapObject!.GetVisualCenter());
        return game;
    }

    static SpeechIntentView? Bubble(PlayedGame game) => game.Get<ShieldViewSystem>().Find<SpeechIntentView>();

    /// <summary>
    /// Returns the stage time at which a bubble is there. The limit of 25 seconds leaves room for
    /// the pause of twenty between two bubbles.
    /// </summary>
    static double WaitForBubble(PlayedGame game)
    {
        game.WaitUntil(() => Bubble(game) is not null, atMostSeconds: 25);
        return game.Stage.Now;
    }
}
