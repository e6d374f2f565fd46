/*
 * Creates the builders with the tools they share, and registers them together with the store and
 * the seller. MoveBuilder gets the same keeper and seller objects as the services, so a sale in
 * the construction mode and one from a window raise OnSell on the same object.
 * CityEditorController needs the CityBuilderProvider that is registered last, so AddMapSystem must
 * run before that controller is created.
 */
namespace Ostrevia.Game;

public static class CityBuilderRegister
{
    /// <summary>Adds the four builders, and the services that store and sell buildings.</summary>
    public static void AddMapSystem(this ServicesSystem services)
    {
        var stage = services.Get<Stage>();
        var map = services.Get<ITileMap<MapObject>>();
        var control = services.Get<IMapControlSystem>();
        var dispatcher = services.Get<IMapObjectDispatcher>();
        var messages = services.Get<IMessageService>();
        var texts = services.Get<ILocalizationService>();
        BuildingFx.Register();
        var keeper = services.New<BuildingKeeper>();
        var seller = services.New<BuildingSeller>();
        // The last two arguments are functions: one makes a new BuildingFx at each call, the other
        // shows the toast for a refused place.
        var tools = new BuilderTools(
            control,
            services.Get<IPlayerControl>(),
            services.Get<IRaycastSystem>(),
            services.Get<ITimeService>(),
            map,
            services.New<PlaceCityBuildingConstraints>(),
            services.New<AvailableGridController>(),
            dispatcher,
            () => new BuildingFx(services.Get<IVfxSystem>(), services.Get<IUISoundsSystem>(), stage.Tweens),
            () => messages.SendMessage(new ToastMessage(texts.Localize("text_toaster_cant_build"))));

        // The recommendations get the same constraints object as the tools, so a suggested place
        // is judged by the rules that MoveBuilder also places by.
        var cityBuilder = services.New<CityBuilder>(tools, services.New<PlacementRecommendationService>(tools.PlaceConstraints));
        var moveBuilder = new MoveBuilder(tools, services.New<RemoveCityBuildingConstraints>(), services.Get<IKeyObjectEventRaiser>(), keeper, seller);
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
        // A stored or sold building leaves the city only when its flight ends, so a save completes
        // the finishing that still waits in these builders.
        gameLogic.OnGameSave += cityBuilder.CompleteFinishing;
        gameLogic.OnGameSave += moveBuilder.CompleteFinishing;
        services.Add<ICityBuilderStore>(keeper);
        services.Add<ICityBuilderSeller>(seller);
        services.Add(services.New<RemovalQuestions>());
        services.Add(new CityBuilderProvider(cityBuilder, moveBuilder, roadBuilder, services.New<NullBuilder>()));
    }
}
