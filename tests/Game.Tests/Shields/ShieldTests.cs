/*
 * Checks the plates that float over buildings and vehicles: which icon or text they carry, what a
 * tap on them does and where they stand on screen. Icons and Plates first turn the camera to the
 * owner and wait half a second, so each check sees a plate that has finished popping in or out.
 * Taps go through the pointer, as a player's would. Hear is called before the action, and its
 * result then shows which windows were asked for.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

public sealed class ShieldTests
{
    [Fact]
    public void AFactorysPlateTellsEachStateAndItsTapDoesWhatItShows()
    {
        using var game = PlayedGame.Start();
        var siteWindows = game.Hear<ConstructionBuildingInfoWindowMessage>();
        var factoryWindows = game.Hear<ManufacturingBuildingInfoWindowMessage>();
        // Place leaves a site under construction, so the first plate is the timer, and its tap
        // leads to the site's window.
        var kitchen = game.Place("canteen-kitchen");
        var site = game.Component<ConstructionComponent>(kitchen);
        Assert.Equal([ShieldIconKeys.Timer], game.Icons(kitchen));
        Assert.True(game.Hands.Sees(game.Get<ILocalizationService>().LocalizeTime(site.Contract!.TimeLeft.Value).Trim()));
        TapPlate(game, kitchen);
        Assert.Single(siteWindows);

        game.Do(site.FinishAcceleration);
        game.CloseWindows();
        // CutOff returns the tiles it cleared, so that LayRoads can put the same roads back.
        var roads = game.CutOff(kitchen);
        Assert.Equal([ShieldIconKeys.NoRoad], game.Icons(kitchen));
        game.LayRoads(roads);
        Assert.Equal([ShieldIconKeys.FactoryEmpty], game.Icons(kitchen));
        TapPlate(game, kitchen);
        Assert.Single(factoryWindows);

        var factory = game.Component<ManufacturingComponent>(kitchen);
        // The factory gets just the inputs its contract asks for, and the contract can then start.
        factory.RequirementItems.ForEach(input => game.Give(input.Entity, input.Count));
        game.Do(factory.StartContract);
        Assert.Equal([ShieldIconKeys.FactoryWorking], game.Icons(kitchen));
        game.Skip(hours: 3);
        game.CloseWindows();
        Assert.Equal([ShieldIconKeys.FactoryDone], game.Icons(kitchen));
    }

    [Fact]
    public void TheBiogasWorksShowTheirDieselOnlyWhileItWaitsAndATapCollectsIt()
    {
        using var game = PlayedGame.Start();
        var works = game.Build("biogas-works");
        Assert.Empty(game.Icons(works));

        game.Skip(minutes: 31);
        game.CloseWindows();
        var diesel = game.Entity("diesel");
        // The stock is set to zero, so the count after the tap is the amount collected.
        game.Hold(diesel, 0);
        // This plate shows the picture of the product itself and not one of the fixed icon keys.
        Assert.Equal([diesel.GetSpriteResourceName()], game.Icons(works));
        TapPlate(game, works);
        Assert.InRange(game.Count(diesel), 12, 13);
        Assert.Empty(game.Icons(works));
    }

    [Fact]
    public void TheRoadPlateOpensTheEditorWhereNoOtherPlateStays()
    {
        using var game = PlayedGame.Start();
        var cottage = game.Building("little-cottage");
        var terminal = game.Get<IMapObjectSystem>().FindByTag(GameConst.TERMINAL_TAG_ID).Single();
        Assert.Contains(ShieldIconKeys.Flights, game.Icons(terminal));
        game.CutOff(cottage);

        game.Hands.Tap(game.Plates(cottage).Single());

        Assert.True(game.Get<ICityEditorController>().IsActive);
        // While the editor is open the road warning stays, but the terminal's flight plate goes.
        // It comes back when the editor closes.
        Assert.Equal([ShieldIconKeys.NoRoad], game.Icons(cottage));
        Assert.Empty(game.Icons(terminal));
        game.Do(game.Get<ICityEditorController>().CloseWindow);
        Assert.Contains(ShieldIconKeys.Flights, game.Icons(terminal));
    }

    [Fact]
    public void HomesWarnWhileNoRoadLeadsToAnyStop()
    {
        using var game = PlayedGame.Start();
        var cottage = game.Building("little-cottage");
        var map = game.Get<IMapObjectSystem>();
        Assert.Empty(game.Icons(cottage));

        // The cottage keeps its own road. Cutting off the stop is enough for the warning, just as
        // removing the stops is further down.
        var roads = game.CutOff(game.Building("city-bus-stop"));
        Assert.Equal([ShieldIconKeys.NoBusStop], game.Icons(cottage));
        game.LayRoads(roads);
        Assert.Empty(game.Icons(cottage));

        game.Do(() => game.Buildings("city-bus-stop").ForEach(map.Remove));
        Assert.Equal([ShieldIconKeys.NoBusStop], game.Icons(cottage));

        // The view is fetched before its owner is removed, so that this same plate can be checked
        // afterwards.
        var plate = game.Plates(cottage).Single();
        game.Do(() => map.Remove(cottage));
        Assert.False(plate.IsOn);
    }

    [Fact]
    public void ThePairOverTheCityHallComesWithTheLevelsAndStandsApart()
    {
        using var game = PlayedGame.Start();
        var hall = game.Building("city-hall");
        Assert.Empty(game.Icons(hall));

        game.AtLevel(5);
        Assert.Equal(ShieldIconKeys.Upgrade, game.Icons(hall)[0]);
        // The same local point of each plate, half a disc beyond the pointer, is turned into
        // screen coordinates to measure the gap.
        var discs = game.Plates(hall).ConvertAll(plate => plate.ToScreen(new(0, Signs.Pointer + Signs.Disc / 2)));
        // The lower bound is the scaled width of a disc, so the two may touch but not overlap. The
        // upper bound keeps them a pair.
        Assert.InRange(discs[1].X - discs[0].X, Signs.Disc * game.Plates(hall)[0].Scale.X, 120);

        game.Send(new ActivateDeactivateShieldsMessage(false));
        Assert.DoesNotContain(game.Plates(hall), game.Hands.Sees);
        game.Send(new ActivateDeactivateShieldsMessage(true));
        Assert.All(game.Plates(hall), plate => Assert.True(game.Hands.Sees(plate)));
    }

    [Fact]
    public void ADragOnAPlateMovesTheMapUnderItAndPressesNothing()
    {
        using var game = PlayedGame.Start();
        var site = game.Place("canteen-kitchen");
        var windows = game.Hear<ConstructionBuildingInfoWindowMessage>();
        var plate = game.Plates(site).Single();
        var camera = game.Get<ICameraSystem>().Camera;
        var before = camera.Pivot;
        float largestLag = 0;
        // Each layout pass compares the plate with the projected roof and keeps the worst
        // distance, so a plate that trails the map for a single pass is caught, even if it has
        // caught up by the end of the drag.
        game.Stage.Layout.Add(_ =>
        {
            camera.TryGetScreen(site.MapObject!.GetShieldPosition(), out var roof);
            largestLag = Math.Max(largestLag, Vector2.Distance(roof, plate.ScreenPosition));
        });

        game.Hands.Drag(plate, new(120, 0));

        Assert.NotEqual(before, camera.Pivot);
        Assert.InRange(largestLag, 0, 0.01f);
        // A press that turns into a drag must not count as a tap, so the site's window is not
        // asked for.
        Assert.Empty(windows);
    }

    [Fact]
    public void APlateStandsOnTheRoofAndNotAsHighAsAMastAtItsSide()
    {
        using var game = PlayedGame.Start();
        var centre = game.Upgrade(game.Upgrade(game.Get<IMapObjectSystem>().FindByTag(GameConst.CARGO_TERMINAL_TAG_ID).Single())).MapObject!;

        // The height must lie between half the tallest collider and 2 below its top. With a
        // tallest box of 20, that would be 10 to 18.
        Assert.InRange(centre.GetShieldHeight().Y, Top(centre) / 2, Top(centre) - 2);

        static float Top(MapObject building) => building.ViewTransform!.Children.OfType<Collider>().Max(box => box.Size.Y);
    }

    [Fact]
    public void AStopCountsItsPassengersAndListsTheirTypesForAMoment()
    {
        var waiting = new Waiting();
        using var game = PlayedGame.Start(new() { Prepare = services => services.Substitute<IPassagerWalkerContainer>(waiting) });
        var stop = game.Building("city-bus-stop");
        var plate = game.Plates(stop).Single();
        // The plate adds up the types: 50 + 0 + 20 + 0 = 70. A tap lists only the types that are
        // present, 50 and 20, and three seconds later the sum is back.
        Assert.Equal(["70"], TextsOf(plate));

        game.Hands.Tap(plate);
        game.Settle();
        Assert.Equal(["50", "20"], TextsOf(plate));
        game.Wait(3);
        Assert.Equal(["70"], TextsOf(plate));

        // With no tourists only one type is left, so there is nothing to break down and the tap
        // opens the stop's window instead.
        waiting.Tourists = 0;
        game.Hands.Tap(plate);
        game.Settle();
        Assert.IsType<BuildingInfoWindow>(game.TopWindow);
        game.CloseWindows();

        game.CutOff(stop);
        Assert.Equal([ShieldIconKeys.NoRoad], game.Icons(stop));
    }

    [Fact]
    public void TheCollectorCarShowsItsCoins()
    {
        using var game = PlayedGame.Start();
        var car = game.Get<ITaxCollectorSystem>().Vehicles[0];
        Assert.Empty(game.Plates(car.KeyObject));

        game.WaitUntil(() => car.Money > 0);

        Assert.Equal([$"{car.Money}"], TextsOf(game.Plates(car.KeyObject).Single()));
    }

    /// <summary>
    /// The call inside binds to the extension method in PlayedPlates, because member syntax does
    /// not find this static method, so it does not call itself. Closing the windows keeps them from
    /// covering the next plate.
    /// </summary>
    static void TapPlate(PlayedGame game, KeyObject owner)
    {
        game.TapPlate(owner);
        game.CloseWindows();
    }

    static List<string> TextsOf(View plate)
    {
        List<Label> labels = [];
        plate.FindAll(labels);
        // Labels that are switched off are left out, so only the texts on show are compared.
        return [.. labels.Where(label => label.IsOn).Select(label => label.Text)];
    }

    /// <summary>Lets the same people wait everywhere, and no bus takes them.</summary>
    sealed class Waiting : IPassagerWalkerContainer
    {
        /// <summary>
        /// Handlers are dropped, so a change to Tourists is not announced and is seen only when the
        /// counts are read again.
        /// </summary>
        public event Action<MapObject> OnCountChanged { add { } remove { } }

        public int Tourists { get; set; } = 20;

        public void Add(MapObject mapObject, int count, PassengerType type) { }
        public int TryTake(MapObject mapObject, int max, PassengerType type) => 0;
        public Dictionary<PassengerType, int> TryTakeAllPassenger(MapObject mapObject, int max) => [];
        public Dictionary<PassengerType, int> TakeEverybody() => [];
        public int GetCount(MapObject mapObject) => 0;
        /// <summary>
        /// The sum on the plate has to come from these counts by type, since the totals without a
        /// type are 0 here.
        /// </summary>
        public int GetCount(MapObject mapObject, PassengerType type) => new PassengerCounts(50, 0, Tourists, 0)[type];
        public int GetAllCount(PassengerType type) => 0;
    }
}
