namespace Ostrevia.Game;

/// <summary>Brings every service of the game into being.</summary>
public static class Main
{
    /// <summary>
    /// One line for each service, in the order of their dependencies: each finds in the container what the lines above
    /// it have added.
    /// </summary>
    public static void AddSystems(this ServicesSystem services, string serverProfile)
    {
        services.AddOverlayController();
        services.AddContainer<IOnOtherProfileSystem>();
        services.AddContainer<IOnOwnProfileSystem>();
        services.AddContainer<ICameraCullable>();
        services.AddPersistentStorage();
        services.AddProfileService(serverProfile);
        services.AddVfxSystem();
        services.AddQualityService();
        services.AddDbSystem();
        services.AddGameSystem();
        services.AddPlayerLevelDispatcherSystem();
        services.AddPlayerData();
        services.AddTimeSaver();
        services.AddNetLogManager();
        services.AddLoadingQueue();
        services.AddBuildingTypeResolver();
        services.AddGroupBuildingService();
        services.AddTileMapSystem();
        services.AddKeyObjectEventDispatcher();
        services.AddMapObjectsDispatcherSystem();
        services.AddKeyObjectManager();
        services.AddGameConditionsService();
        services.AddItemStandIns();
        services.AddInventoryEventsDispatcherSystem();
        services.AddInventoryService();
        services.AddDropRollService();
        services.AddCameraBoundsEventProducers();
        services.AddMapStandIns();
        services.AddControlSystem();
        services.AddCameraSystem();
        services.AddHorizon();
        services.AddTraceableService();
        services.AddTimeTableService();
        services.AddAudioSystem();
        services.Add<ITechnicalMessagesController>(new StandInMessages());
        services.Add<IBattlePassService>(new StandInBattlePasses());
        services.AddServerDirectiveSystem();
        services.AddHUDController();
        services.AddDropProviderService();
        services.AddDropViewService();
        services.AddDropSystem();
        services.AddAllConditionalDropProviders();
        services.AddWindowQueueSystem();
        services.AddWindowServicesContainer();
        services.AddTextPopupService();
        services.AddTextPopupServiceQueue();
        services.AddToastService();
        services.AddDialogService();
        services.AddMapSoundsPlayer();
        services.AddCloseWindowController();
        services.AddMusicPlayer();
        services.AddScreenBlockSystem();
        services.AddBlackFadeService();
        services.AddPopupService();
        services.AddShortageService();
        services.AddShowOnMapService();
        services.AddItemHintWindowController();
        services.AddPossibleRewards();
        services.AddItemWindowStandIns();
        services.AddChestWindowService();
        services.AddItemUseService();
        services.AddItemShortageService();
        services.AddExpansionsSystem();
        services.AddTileMapPlacementSystem();
        services.AddMapObjectMapper();
        services.AddMapEventsSystem();
        services.InstallRaycastSolvers();
        services.AddRoadsService();
        services.AddRoadMatrixSystem();
        services.AddViewManager();
        services.AddMarkerSystem();
        services.AddMapSystem();
        services.AddTryToExpandCitySystem();
        services.AddExpansionSeller();
        services.AddTerritoryCreatorSystem();
        services.AddMapObjectSystem();
        services.AddMapObjectRestorer();
        services.AddFreeTerritorySystem();
        services.AddWilderness();
        services.AddShip();
        services.AddAirportLightDecoration();
        services.AddSurroundingsSystem();
        services.AddRiverAndSky();
        services.AddParkedAircraft();
        services.AddStreetLife();
        services.AddMapEditingSystem();
        services.AddBuildingHints();
        services.AddCityEditorController();
        services.AddConstructionMode();
        services.AddCityEditorNotifications();
        services.AddLongTapProgressView();
        services.AddBuildingOffers();
        services.AddNetworkSessionConnection();
        services.AddLoadingService();
        services.AddDefaultQualityResolutionResolver();
        services.Add<ITutorialSystem>(new StandInTutorials());
        services.AddGameAnimationService();
        services.AddNetworkObserverSystem();
        services.AddSaveService();
        services.ResolveDefaultCameraPlacement();
        services.AddCameraCullSystem();
        services.CheckLateServices();
        Log.Info("!!! All services loaded");
    }
}
