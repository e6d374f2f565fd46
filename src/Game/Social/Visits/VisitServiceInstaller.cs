/*
 * Builds the visits to other players' cities in two stages, since services ask about visits long
 * before these can be created. AddVisitServiceProvider comes first and adds an object that answers
 * no. AddFriendsVisitService comes near the end of the start, creates VisitService and connects it
 * to that object. On the way it fills two containers, one with steps for leaving and regaining the
 * player's own city, the other with the systems that work in a friend's city.
 */
namespace Ostrevia.Game;

public static class VisitServiceInstaller
{
    /// <summary>
    /// The same object is added under its class and under its interface. AddFriendsVisitService
    /// later fetches it by the class to call SetDependency.
    /// </summary>
    public static void AddVisitServiceProvider(this ServicesSystem services) =>
        services.Add<IVisitServiceProvider>(services.Add(new VisitServiceProvider()));

    public static void AddFriendsVisitService(this ServicesSystem services)
    {
        var visitCount = services.Add<IVisitCountSystem, VisitCountSystem>();
        services.Add<IClickTransportSystem, ClickTransportSystem>();
        services.AddOwnSystems();
        services.AddOthersSystems();

        var loaders = new ProfileDataLoaders(services.New<NetworkProfileDataLoader>(), services.New<DefaultFriendProfileDataLoader>());
        // Only three arguments are given here. The container supplies the rest, among them the
        // visit count and the transport clicks, so both must be added before this line.
        var visits = services.New<VisitService>(services.New<FriendCities>(loaders), services.New<VisitMapSwitcher>(), services.New<VisitCamera>());
        visits.Listen();
        services.Get<VisitServiceProvider>().SetDependency(visits);
        visits.TransportClicked += services.Get<IFriendTransportClickDispatcher>().DispatchTransportClick;
        visitCount.OnVisitCounted += (friend, visitsLeft) =>
        {
            services.Get<IFriendsSystem>().FriendsData.FreeVisitsAmount = visitsLeft;
            services.Get<IFriendsAnalyticEventDispatcher>().Visit(friend.ID);
        };
        services.Add<IVisitService>(visits);
        // The answer is true whenever a friend's city is shown. GoBack is not awaited, and during
        // a journey it does nothing, yet the answer stays true.
        services.Get<ICloseWindowController>().Add(() =>
        {
            if (!visits.IsVisiting) return false;
            visits.GoBack().Forget();
            return true;
        });
    }

    /// <summary>
    /// Adds what happens to the player's own city when a visit begins and when it ends. Other systems, such as contracts, woods and buses, are
    /// missing here, since each of them adds itself.
    /// </summary>
    static void AddOwnSystems(this ServicesSystem services)
    {
        var hud = services.Get<IMainScreen>();
        var guestClicks = services.Get<IGuestClicksSystem>();
        var container = services.GetContainer<IOnOwnProfileSystem>();
        container.Add(services.New<MapObjectsOwnProfileSystem>());
        container.Add(new OwnProfileStep(VisitOrder.City, Leave: () => hud.SetVisibility(false), Return: () => hud.SetVisibility(true)));
        container.Add(services.New<CityTrafficOwnProfileSystem>());
        container.Add(new OwnProfileStep(VisitOrder.GuestClicks, Leave: guestClicks.Deactivate, Return: guestClicks.Activate));
        // This step acts only on the return, while the trips and the editor below act only on
        // leaving.
        container.Add(new OwnProfileStep(VisitOrder.Save, Return: services.Get<IGameLogic>().SaveGame));
        container.Add(new OwnProfileStep(VisitOrder.Trips, Leave: services.Get<ITransportAnimationDispatcher>().SkipAllAnimation));
        container.Add(new OwnProfileStep(VisitOrder.Editor, Leave: services.Get<ICityEditorController>().CloseIfOpen));
    }

    static void AddOthersSystems(this ServicesSystem services)
    {
        var container = services.GetContainer<IOnOtherProfileSystem>();
        var clickMap = container.GetRef<VisitSolverToggleService>().GetClickMap();
        // Each of these objects is created once and shared. The traffic gets the same roads that
        // the container holds, and the clicks and the car shields use one factory with one toll.
        var buildings = services.New<BuildingPlacement>();
        var roads = services.New<RoadPlacement>();
        var vehicles = services.Add(services.New<TransportPlacement>());
        var clicks = services.New<ClickActionFactory>(services.New<VisitToll>());
        var shields = services.New<GuestShields>(clickMap);
        container.Add(buildings);
        container.Add(roads);
        container.Add(vehicles);
        container.Add(services.New<VisitHUDSystem>());
        container.Add(services.New<TrafficOtherPlacementSystem>(roads));
        container.Add(services.New<VisitClickSystem>(buildings, clicks, shields, clickMap));
        container.Add(services.New<VisitCarShieldPlacementSystem>(clicks, shields));
    }

    static void CloseIfOpen(this ICityEditorController editor)
    {
        if (editor.IsActive) editor.CloseWindow();
    }
}
