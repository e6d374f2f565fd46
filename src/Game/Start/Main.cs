/*
 * Sets up the whole game by one long run of calls on the service container, from dispatchers and
 * data through the map, trips and windows to analytics. The order carries the meaning: a call that
 * fetches a service fails its purpose if it stands above the line that adds it. Where two services
 * need each other, one is added early and completed further down by a SetDependency or Activate
 * call. Before moving a line, look at what its method fetches at once and what it fetches only
 * later, inside an event handler.
 */
namespace Ostrevia.Game;

/// <summary>Creates every service of the game.</summary>
public static class Main
{
    /// <summary>
    /// Adds one service with each line, in the order of their dependencies. Each service finds those in the container that the lines above it
    /// have added.
    /// </summary>
    public static void AddSystems(this ServicesSystem services)
    {
        // Dispatchers that need nothing but the profile
        services.AddOverlayController();
        // This container and the next hold what happens when the player enters another city and
        // when he leaves or regains his own. They come first because systems all through the list
        // add themselves, and AddFriendsVisitService fetches both near the end.
        services.AddContainer<IOnOtherProfileSystem>();
        services.AddContainer<IOnOwnProfileSystem>();
        // Stands far above AddCameraCullSystem, so that the systems created in between have a
        // container to enter.
        services.AddContainer<ICameraCullable>();
        services.AddInGameNotificationsServiceDummy();
        // The dummy is there from the start, while AddFlightService follows only with the fleet.
        // Whatever is created in between cannot count on the real flights yet. The notifications
        // above and the passenger walkers further down are split in the same way.
        services.AddFlightServiceDummy();
        services.AddTutorialTriggerService();
        services.AddTutorialSystemEventDispatcher();
        services.AddSpeechBubbleFilterSystem();
        services.AddIndicators();
        services.AddIndicatorsUI();
        services.AddIndicatorSources();
        services.AddVfxSystem();
        services.AddPointsService();
        services.AddShieldClickQuestService();
        services.AddCameraBoundsEventProducers();

        // Game data, the player and the inventory
        services.AddQualityService();
        services.AddDbSystem();
        services.AddWarehouseSettings();
        services.AddGroupBuildingService();
        services.AddGameSystem();
        services.AddAnalyticFps();
        services.AddAnalyticEventProviders();
        // Lets the services below ask whether a visit is going on. The answer is no until
        // AddFriendsVisitService, near the end of this method, connects the real visits. Code that
        // needs more than this answer and the two events has to wait for that later call.
        services.AddVisitServiceProvider();
        services.AddPlayerLevelDispatcherSystem();
        services.AddPlayerData();
        services.AddTimeSaver();
        services.AddNetLogManager();
        services.AddWidgetService();
        services.AddLoadingQueue();
        services.AddBuildingTypeResolver();
        services.AddTileMapSystem();
        services.AddBuffSystem();
        services.AddDropRollService();
        services.AddGrowingRewards();
        services.AddDropProviderService();
        services.AddKeyObjectEventDispatcher();
        services.AddMapObjectsDispatcherSystem();
        services.AddInventoryEventsDispatcherSystem();
        services.AddRedirectEventDispatcher();
        services.AddMarkerSystem();
        services.AddKeyObjectManager();
        services.AddInAppReviewService();
        services.AddClipboardService();
        services.AddCensorshipService();
        services.AddUpgradeCache();
        services.AddTimeTableService();
        services.AddAudioSystem();
        services.AddRoadmapServiceData();
        services.AddDefaultFriendsSystem();
        services.AddFriendsSystem();
        services.AddTechnicalMessagesController();
        services.AddNetworkObserverSystem();
        services.AddSaveService();
        // Added without the level controller, which comes only with the map.
        // PlayerLevelLimiterSetDependency completes it there. The loyalty limiter below goes the
        // same way.
        services.AddPlayerLevelLimiter();
        services.AddPlayerLoyaltyLimiter();
        // The city parameters are needed long before the map objects exist, so they get their
        // remaining dependency from CityParamsSetDependency, right after the map objects have been
        // added.
        services.AddCityParams();
        services.AddInventoryService();
        services.AddOfferTriggerService();
        services.AddPassengerWalkerSystemDummy();
        services.AddFuelGenerationService();
        services.AddTextPopupService();
        services.AddTill();
        services.AddBankTill();
        services.AddAnalyticPurchaseService();
        services.AddBankCardService();
        services.AddBattlePassService();
        services.AddServerDirectiveSystem();

        // Input and camera; conditions and the fleet
        services.AddControlSystem();
        services.AddCameraSystem();
        services.AddHorizon();
        services.AddTraceableService();
        // AddFriendsVisitService subscribes this dispatcher to the taps on transport in a friend's
        // city, and fetches it at once, so it must be added before the visits.
        services.AddFriendTransportClickDispatcher();
        services.AddConstructionBuildingSystem();
        // The service exists from here on, so that others can hold it, but its checkers are
        // missing until GameConditionsServiceSetDependency runs, after the quests have been added.
        // Do not have a condition checked between the two calls.
        services.AddGameConditionsService();
        services.AddBuildingsAvailabilityService();
        services.AddTransportSystem();
        services.AddFlightService();
        services.AddCityParamsConsumption();
        services.AddAdditionalPlayerData();

        // Windows and the main screen
        services.AddWindowQueueSystem();
        services.AddWindowServicesContainer();
        // Has to precede the visits, which register a handler here that takes the player home from
        // a friend's city.
        services.AddCloseWindowController();
        services.AddADService();
        services.AddCurrencyPanels();
        services.AddFleetWindows();
        services.AddHUDController();
        services.AddToastService();
        services.AddItemHintWindowController();
        services.AddItemInfoWindowController();
        services.AddPlayerLevelWindowDeactivateMediator();
        services.AddItemUseService();
        services.AddDialogService();
        services.AddMapSoundsPlayer();

        // The map, and what works on it
        services.AddExpansionsSystem();
        services.AddTileMapPlacementSystem();
        services.AddMapObjectMapper();
        services.AddMapEventsSystem();
        services.AddDropViewService();
        services.AddDropSystem();
        services.AddItemSeller();
        services.AddBankService();
        services.AddRewardChainService();
        services.AddRoadsService();
        services.AddViewManager();
        services.AddRoadMatrixSystem();
        services.AddTryToExpandCitySystem();
        services.AddExpansionSeller();
        services.AddCollectionsService();
        services.AddUpgradeBuildingSystem();
        services.AddTerritoryCreatorSystem();
        services.AddBuildingBonusService();
        services.AddContractService();
        // Only creates the tracking. ActivateTransportTracking starts it near the end, after the
        // visits and the transport indicators.
        services.AddTransportTrackingSystem();
        services.AddAircraftFlightService();
        services.AddPlayerLevelController();
        // Must follow the level controller directly above, which did not exist when the limiter
        // was added. The loyalty pair below keeps the same order.
        services.PlayerLevelLimiterSetDependency();
        services.AddPlayerLoyaltyController();
        services.PlayerLoyaltyLimiterSetDependency();
        services.AddTruckTenderService();
        services.AddComponentsService();
        services.AddMapSystem();
        services.AddCityParamsConsumptionLimit();
        services.AddMapObjectSystem();
        // Completes the city parameters, which were added with the inventory. It stands below the
        // map objects, which are new at this point.
        services.CityParamsSetDependency();
        services.AddMapObjectRestorer();
        services.AddUpgradeBuildingBuyComponentAssistant();
        services.AddFreeTerritorySystem();
        services.AddSurroundingsSystem();
        services.AddShopService();
        services.AddMapEditingSystem();

        // Ways, the airport and trips
        services.AddGraphSystem();
        services.AddFestivalSquareService();
        services.AddTripAnimationDispatcher();
        services.AddTripAnimator();
        services.AddParkingSystem();
        services.AddAirportLightDecoration();
        services.AddRunwaysSystem();
        services.AddGuestAircraftsAnimationDispatcher();
        services.AddParkingPopupSystem();
        services.AddTerminalSectionsSystem();
        services.AddFlyAnimationSystem();
        services.AddPassengersBoardingSystem();
        services.AddVehicleDispatcherSystem();
        // The visits fetch this dispatcher when they are set up, and skip all its animations as
        // the player leaves his own city.
        services.AddTransportAnimationDispatcher();
        services.AddTripService();
        services.AddReturnedFlights();
        services.AddGuestAircraftService();
        services.AddHelicopter();
        services.AddTransportSeller();
        services.AddTransportSaver();
        services.AddTransportReserveSystem();

        // Ratings, arrows, offers and events
        services.AddRatingSystem();
        services.AddAllOfferPopupWindowLocker();
        services.AddArrowService();
        services.AddAnnoyingArrowService();
        services.AddAnnoyingArrowNewbieHelpService();
        services.AddRedirectsArrowService();
        services.AddInGameAdService();
        services.AddTargetActionService();
        services.AddEventsService();
        services.AddEventBuildingService();

        // Shop, bank and the windows of vehicles
        services.AddItemShortageService();
        services.AddMailWindowController();
        services.AddStoreCardBuildingUpgradeService();
        services.AddShopCardsConditionsCheckSystem();
        services.AddShopBuyController();
        services.AddShopController();
        services.AddBankWindowController();
        services.AddEventPacks();
        services.AddPlasticEventWindow();
        services.AddOfferPopupV2WindowController();
        services.AddOfferPopupWindowController();
        services.AddUpgradeBuildingWindowService();
        services.AddWarehouseWindowController();
        services.AddTransportRepairAndDamageController();
        services.AddTransportRepairTimeController();
        services.AddTransportUpgradeController();
        services.AddBattlePassWindowService();
        services.AddEventWindowServices();
        services.AddLabEventWindow();
        services.AddGenericEventWindow();
        services.AddEventAnnouncementWindows();
        services.AddMasteringService();
        services.AddFleetActions();
        services.AddFlightWindowController();

        // Traffic and orders
        services.AddPassagerWalkerContainer();
        // Takes over from the dummy that was added before the fuel generation, so services created
        // between the two have only seen the dummy.
        services.AddPassengerWalkerSystem();
        services.AddCityBusSystem();
        services.AddTaxOfficerSystem();
        services.AddBankCollectorSystem();
        services.AddOnTheWay();
        services.AddOilRefineryWindowService();
        services.AddCargoStorageController();
        services.AddTruckContractWindowService();
        services.AddIdleTruckSystem();
        services.AddOnMapClickInstructionService();
        services.AddShip();
        services.AddRiverAndSky();
        services.AddTextPopupServiceQueue();
        services.AddCityTrafficSystem();
        services.AddGuestClickSystem();
        // Traffic is created two lines above but activated only here, when the guest clicks exist
        // as well. Keep the three lines in this order.
        services.ActivateCityTrafficSystem();
        services.AddCommercialContractService();
        services.AddBureauOrderServiceObserver();

        // The city editor, guidance and quests
        services.AddRedirectHelper();
        services.AddCityEditorController();
        // The order observer was added with the traffic and orders, before the city editor. This
        // call completes the bureau once the editor is there.
        services.BureauSetDependency();
        services.AddRedirectSystem();
        // The flight window controller was added with the vehicle windows. It is completed here,
        // because the redirect system directly above is created so late.
        services.FlightWindowControllerSetDependency();
        services.AddGameQuestsService();
        services.AddQuestTracker();
        // Fetches the level controller, the map objects, the components, the quests and the offers
        // at once, and subscribes to their events. It must therefore stay below all of them, and
        // the quests are the last to arrive.
        services.GameConditionsServiceSetDependency();
        services.AddPassengersLimitReachedSystem();
        services.AddTransportTrackingRedirectSystem();
        services.AddNewBureauOrderWindowService();
        services.AddWorkshopWindows();
        services.AddCollectionsWindowController();
        services.AddQuestsWindow();
        services.AddDragClose();
        services.AddConstructionMode();
        services.AddCityEditorNotifications();
        services.AddMusicPlayer();
        services.AddConfirmPopupsService();
        services.AddWilderness();
        services.AddRoadmapService();
        services.AddProfileWindowController();

        // What needs nearly all of the above
        services.AddChestWindowService();
        services.AddNotificationsSettingsService();
        services.AddPushNotificationScheduler();
        // Follows the dummy from the top of the method. Services above this line were created when
        // only the dummy was there.
        services.AddInGameNotificationsService();
        services.AddNetworkSessionConnection();
        services.AddSettingsWindowController();
        services.AddReserveWindowController();
        services.AddLongTapProgressView();
        services.AddScreenBlockSystem();
        // The visits change cities behind the loading screen of this service and take it in their
        // constructor, so it has to come before them.
        services.AddLoadingService();
        services.AddBlackFadeService();
        services.AddPossibleRewards();
        services.AddPopupService();
        services.AddRetentionBoxWindow();
        services.AddOfferRetentionWindowController();
        services.AddBuildingInfoWindow();
        services.AddShortageService();
        services.AddShowOnMapService();
        services.AddBuffsWindow();
        services.AddRewardWindowController();
        services.AddBattlePassRewardWindowController();
        services.AddRatingsWindow();
        services.AddRatingEventWindow();
        services.AddNewbieEventWindow();
        services.AddFlightDispatcher();
        services.AddLevelWindows();
        services.AddRewardChainCreatorService();
        services.InstallRaycastSolvers();
        services.AddShieldFilterService();
        services.AddShieldSystem();
        services.AddGuestClickVehicleShields();
        services.AddSpeechBubbleSystem();
        services.AddFriendsWindowController();
        services.AddDefaultQualityResolutionResolver();
        services.AddRateUsWindowController();
        services.AddBlackoutService();
        services.AddTutorialSystem();
        services.AddGameAssistantSystem();
        services.AddBuildingCongratsWindowController();
        services.AddMasteringStarWindowController();
        services.ResolveDefaultCameraPlacement();
        services.AddGameAnimationService();
        // Stands this late because it fetches the main screen, the guest clicks, the transport
        // animations, the city editor and the window closing at once, and its constructor needs
        // the loading service. After this call the provider from the early part gives real answers
        // and passes on the events of the visits.
        services.AddFriendsVisitService();
        services.AddIndicatorRaisers();
        services.AddTransportIndicators();
        // Starts the tracking that was created with the map. By now the map objects, the trips and
        // the indicators are all in place.
        services.ActivateTransportTracking();
        services.AddOfflineGenerationService();

        // Last, what listens to all the others
        services.AddAnalytic();
        services.AddDeveloperTools();
        // Comes after the systems that may have entered the container of cullable things, which
        // was added at the top.
        services.AddCameraCullSystem();
        services.AddAllConditionalDropProviders();
        // This line is reached only if no call above has thrown. When it is missing from the log,
        // the start broke off at one of the calls, and the services below that call were not
        // created.
        Log.Info("!!! All services loaded");
    }
}
