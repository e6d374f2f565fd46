/*
 * Builds the city, move, road and null builders by hand from registered services and offers them
 * together as one CityBuilders, which the city editor then takes. AddMapSystem must therefore run
 * before AddCityEditorController. The services fetched here must be registered earlier, since
 * nearly all are asked for at once and not when first needed.
 */
namespace Ostrevia.Game;

public static class CityBuilderRegister
{
    /// <summary>The four builders and all that they work with.</summary>
    public static void AddMapSystem(this ServicesSystem services)
    {
        var stage = services.Get<Stage>();
        var world = services.Get<IMainScene>().World;
        var map = services.Get<ITileMap<MapObject>>();
        var db = services.Get<IDb>();
        var control = services.Get<IMapControlSystem>();
        var expansions = services.Get<IExpansionsSystem>();
        var dispatcher = services.Get<IMapObjectDispatcher>();
        var inventory = services.Get<IInventoryService>();
        var messages = services.Get<IMessageService>();
        var texts = services.Get<ILocalizationService>();
        // Puts the effects among the assets before the factory below can make a BuildingFx that
        // asks for them by path.
        BuildingFx.Register();
        var keeper = new BuildingKeeper(inventory, dispatcher, services.Get<IComponentsService>());
        var seller = new BuildingSeller(inventory, db, dispatcher, services.Get<IDropViewService>());
        // The city and the move builder share this one set, and with it the same grid and
        // placement rules. Effects come from a factory instead, because each BuildingFx keeps its
        // own list of handles and disposes of all of it at once.
        var tools = new BuilderTools(
            control,
            services.Get<IPlayerControl>(),
            services.Get<IRaycastSystem>(),
            services.Get<ICameraSystem>(),
            services.Get<ITimeService>(),
            map,
            new PlaceCityBuildingConstraints(expansions, map, db),
            new AvailableGridController(world, map),
            dispatcher,
            () => new BuildingFx(services.Get<IVfxSystem>(), services.Get<IUISoundsSystem>(), stage.Tweens),
            () => messages.SendMessage(new ToastMessage(texts.Localize("text_toaster_cant_build"))));

        var cityBuilder = new CityBuilder(
            tools,
            world,
            services.Get<IViewManager>(),
            services.Get<IMapObjectMapper>(),
            services.Get<IKeyObjectManager>(),
            services.Get<IMoveCameraToFocus>(),
            new PlacementRecommendationService(control, map, expansions, services.Get<IRoadsService>(), tools.PlaceConstraints));
        var moveBuilder = new MoveBuilder(tools, new RemoveCityBuildingConstraints(expansions, map, db), services.Get<IKeyObjectEventRaiser>(), keeper, seller);
        var roadBuilder = new RoadBuilder(
            control,
            services.Get<IRoadsService>(),
            services.Get<RoadView>(),
            map,
            services.Get<IKeyObjectEventRaiser>(),
            services.Get<IUISoundsSystem>(),
            tools.Refuse,
            stage.Tweens);

        var gameLogic = services.Get<IGameLogic>();
        // Handlers run in the order in which they are added, so on a save the city builder
        // completes its finishing before the move builder does.
        gameLogic.OnGameSave += cityBuilder.CompleteFinishing;
        gameLogic.OnGameSave += moveBuilder.CompleteFinishing;
        // The keeper and the seller are the same objects that the move builder holds, so others
        // who ask for these services work with the same instances.
        services.Add<ICityBuilderStore>(keeper);
        services.Add<ICityBuilderSeller>(seller);
        services.Add(new CityBuilders(cityBuilder, moveBuilder, roadBuilder, new NullBuilder(control, messages)));
    }

    public static void AddCityEditorController(this ServicesSystem services)
    {
        var editor = new CityEditorController(
            services.Get<CityBuilders>(),
            services.Get<IOverlayController>().HUDParent.Add(services.New<BuildingHUDView>()),
            services.Get<IHUDController>(),
            services.Get<IClickInstructionSystem>(),
            services.Get<ITryToExpandCitySystem>(),
            services.Get<IExpansionsSystem>(),
            services.Get<ILocalizationService>(),
            services.Get<IMessageService>());
        editor.Listen();
        services.Add<ICityEditorController>(editor);
        // Gives false and leaves the editor alone while it is not active; otherwise closes it
        // through CloseWindow and gives true.
        services.Get<ICloseWindowController>().Add(() =>
        {
            if (!editor.IsActive) return false;
            editor.CloseWindow();
            return true;
        });
    }
}
