/*
 * Brings a played game into the states in which a building's window has something different to
 * show: idle, running, finished, cut off from the road, upgradable, stored or for sale. A sample
 * first prepares the city through PlayedGame, then sends the message or calls the component that
 * brings the window up. The type argument of the attribute names the window that is expected. The
 * methods without the attribute hold the preparation that samples share, so a change to one of
 * them alters several pictures at once.
 */
namespace Ostrevia.Gallery;

static class BuildingSamples
{
    /// <summary>How long the rewards of new levels fly over the screen, in seconds.</summary>
    const int AfterLevelRewards = 12;

    [Sample<BuildingInfoWindow>]
    static void Plain(PlayedGame game) => ShowInfo(game, game.Build("flower-stall"));

    /// <summary>
    /// AtLevel returns the game, so the level has risen before the building is looked up and the
    /// message is made. The rise sets off the rewards that Seconds has to outlast.
    /// </summary>
    [Sample<BuildingInfoWindow>(Seconds = AfterLevelRewards)]
    static void CityHall(PlayedGame game) => game.Send(new BuildingInfoWindowMapUpgradeMessage(game.AtLevel(5).Building("city-hall")));

    [Sample<BuildingInfoWindow>]
    static void NoRoad(PlayedGame game) => ShowInfo(game, CutOffDiner(game));

    /// <summary>
    /// Names no window, because the message starts a move in the city editor.
    /// </summary>
    [Sample]
    static void MovedWithoutRoad(PlayedGame game) => game.Send(new StartCityEditorMoveBuilding(CutOffDiner(game).MapObject));

    [Sample<BuildingInfoWindow>]
    static void Site(PlayedGame game)
    {
        // Place is used where the other samples use Build, because the window of a site belongs to
        // its ConstructionComponent. The 6 minutes let the construction get under way before the
        // window opens.
        var site = game.Place("canteen-kitchen");
        game.Skip(minutes: 6);
        game.Component<ConstructionComponent>(site).OpenWindow();
    }

    [Sample<BuildingInfoWindow>]
    static void Generation(PlayedGame game) => game.Component<GenerationComponent>(game.Build("biogas-works")).OpenWindow();

    [Sample<BuildingInfoWindow>]
    static void FactoryIdle(PlayedGame game)
    {
        // Tomatoes alone are given and no contract is started, whereas RunFactory gives flour too
        // and starts one.
        game.Give("tomatoes", 12);
        OpenFactory(game);
    }

    [Sample<BuildingInfoWindow>]
    static void FactoryRunning(PlayedGame game) => RunFactory(game, minutes: 6);

    /// <summary>
    /// Differs from FactoryRunning only in the time that passes, 16 minutes instead of 6. If the
    /// contract's duration changes, both numbers have to be checked against it.
    /// </summary>
    [Sample<BuildingInfoWindow>]
    static void FactoryReady(PlayedGame game) => RunFactory(game, minutes: 16);

    [Sample<BuildingInfoWindow>]
    static void SchoolWaiting(PlayedGame game) => OpenSchool(game);

    [Sample<BuildingInfoWindow>]
    static void SchoolTraining(PlayedGame game)
    {
        OpenSchool(game).StartContract();
        game.Skip(seconds: 20);
    }

    [Sample<BuildingInfoWindow>]
    static void SchoolBoosted(PlayedGame game)
    {
        // The buff is added before the contract starts, so that the training begins with it in
        // force.
        game.Get<IBuffSystem>().AddBuff(game.Entity(GameConst.CITIZEN_PRODUCTION_BUFF_FOR_HARD));
        OpenSchool(game).StartContract();
        game.Skip(seconds: 5);
    }

    [Sample<BuildingInfoWindow>(Seconds = AfterLevelRewards)]
    static void Upgrade(PlayedGame game)
    {
        game.AtLevel(4).Give("beams", 5);
        game.Send(new BuildingInfoWindowMapUpgradeMessage(game.Build("wind-turbine")));
    }

    [Sample<BuildingInfoWindow>]
    static void UpgradeLocked(PlayedGame game) => game.Send(new BuildingInfoWindowMapUpgradeMessage(game.Building("little-cottage")));

    [Sample<BuildingInfoWindow>(Seconds = AfterLevelRewards)]
    static void UpgradeShowMe(PlayedGame game) => game.Send(new BuildingInfoWindowMapUpgradeMessage(game.AtLevel(20).Building("bus-parking-3-site")));

    [Sample<BuildingInfoWindow>(Seconds = AfterLevelRewards)]
    static void Runway(PlayedGame game) =>
        game.Send(new BuildingInfoWindowMapUpgradeMessage(game.AtLevel(20).Building(GameConst.RIGHT_CONSTRUCTION_RUNWAY_ID)));

    [Sample<BuildingInfoWindow>(Seconds = AfterLevelRewards)]
    static void FirstLevel(PlayedGame game)
    {
        // Works on an entity, so no stall has to be built. The same entity fills the first two
        // arguments, and the click handler does nothing, so pressing the button leaves the game as
        // it is.
        var stall = game.AtLevel(2).Entity("flower-stall");
        game.Send(new UpgradeBuildingInfoWindowMessage(stall, stall, game.Entity("coins"), 900) { OnUpgradeButtonClick = _ => { } });
    }

    [Sample<BuildingInfoWindow>]
    static void Preview(PlayedGame game) => game.Send(new PreviewBuildingInfoWindowMessage(game.Entity("bakery")));

    [Sample<BuildingInfoWindow>(Seconds = AfterLevelRewards)]
    static void Store(PlayedGame game) =>
        game.Send(new StoreBuildingInfoWindowMessage(game.AtLevel(8).Entity("bakery-2"), game.Entity("coins"), 12480) { OnBuildButtonClick = _ => { } });

    [Sample<BuildingInfoWindow>]
    static void Stored(PlayedGame game) => game.Send(new WarehouseBuildingInfoWindowMessage(game.Entity("wind-turbine"), () => { }));

    [Sample<NewAttentionPopup>]
    static void Sell(PlayedGame game) => game.Get<IBuildingActions>().OnSellButtonClick(game.Build("bakery").MapObject!, () => { });

    /// <summary>
    /// No window is requested here: it comes up because the construction of the placed building is
    /// finished.
    /// </summary>
    [Sample<BuildingCongratsWindow>]
    static void Congratulation(PlayedGame game) => game.Component<ConstructionComponent>(game.Place("travel-school")).FinishAcceleration();

    /// <summary>
    /// Makes the window's model itself and queues it, so the congratulation appears without an
    /// upgrade being carried out.
    /// </summary>
    [Sample<BuildingCongratsWindow>]
    static void UpgradeCongratulation(PlayedGame game) => game.Do(() =>
        game.Get<IWindowQueueController>().Show<BuildingCongratsWindow, BuildingCongratsWindowModel, BuildingCongratsWindowViewModel>(
            game.Services.New<BuildingCongratsWindowModel>(game.Entity("city-hall-4"), () => { })));

    /// <summary>
    /// Takes away the roads under and around the diner and returns it. The diner is not built here,
    /// so it must already stand in the city with a map object and a ground; otherwise the lookups
    /// fail.
    /// </summary>
    static KeyObject CutOffDiner(PlayedGame game)
    {
        var diner = game.Building("diner");
        var ground = diner.MapObject!.GetGround()!.Value;
        // Both loops run from -1 up to and including the size, which adds a ring one cell wide,
        // corners included. A ground of 2 by 3 cells gives x from -1 to 2 and y from -1 to 3, so 4
        // * 5 = 20 cells are cleared.
        for (int x = -1; x <= ground.Width; x++)
            for (int y = -1; y <= ground.Height; y++) game.Get<IRoadsService>().RemoveRoad((ground.Corner.X + x, ground.Corner.Y + y));
        return diner;
    }

    static void ShowInfo(PlayedGame game, KeyObject building) => game.Send(new BuildingInfoWindowMessage(building.Entity, building.MapObject));

    /// <summary>
    /// Opens the window without starting anything, and returns the component so that RunFactory can
    /// start the contract while the window is open.
    /// </summary>
    static ManufacturingComponent OpenFactory(PlayedGame game)
    {
        var factory = game.Component<ManufacturingComponent>(game.Build("canteen-kitchen"));
        factory.OpenWindow();
        return factory;
    }

    /// <summary>
    /// The ingredients must be in stock before StartContract, and the time may only pass after it,
    /// because the skipped minutes decide how far the contract gets.
    /// </summary>
    static void RunFactory(PlayedGame game, int minutes)
    {
        game.Give("tomatoes", 8);
        game.Give("flour", 6);
        OpenFactory(game).StartContract();
        game.Skip(minutes: minutes);
    }

    /// <summary>
    /// Opens the window of a new school and leaves it waiting; callers start the training on the
    /// returned component, with the window already on screen.
    /// </summary>
    static PassengerConversionComponent OpenSchool(PlayedGame game)
    {
        var school = game.Component<PassengerConversionComponent>(game.Build("travel-school"));
        school.OpenWindow();
        return school;
    }
}
