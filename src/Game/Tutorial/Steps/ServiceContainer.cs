namespace Ostrevia.Game;

/// <summary>
/// The services that the steps of all tutorials work with. This record has nothing to do with <see cref="IServiceContainer{T}"/>.
/// </summary>
public sealed record ServiceContainer(
    Stage Stage,
    RootCanvas Root,
    GameState State,
    ProfileIdV1 Profile,
    IGameLogic GameLogic,
    IDb Db,
    IMessageService MessageService,
    ILoadingService LoadingService,
    IWindowQueueController WindowQueueController,
    IDialogService DialogService,
    IScreenBlockSystem ScreenBlockSystem,
    IBlackFadeService BlackFadeService,
    IArrowService ArrowService,
    IArrowServiceUtils ArrowServiceUtils,
    IAnnoyingArrowService AnnoyingArrowService,
    IHUDController HUDController,
    ICameraSystem CameraSystem,
    IFocusProvider FocusProvider,
    ITutorialZoomController TutorialZoomController,
    IMapObjectSystem MapObjectSystem,
    IMarkerSystem MarkerSystem,
    IBubbleManagerSystem BubbleManagerSystem,
    IContractService ContractService,
    ITransportSeller TransportSeller,
    ITripService TripService,
    IParkingSystem ParkingSystem,
    IAircraftFlightService AircraftFlightService,
    IFlightService FlightContractService,
    IRatingSystem RatingSystem,
    IPassengerWalkerSystem PassengerWalkerSystem,
    IPassengersBoardingSystemTutorialProvider PassengersBoardingSystemTutorialProvider,
    ICityBusSystem CityBusSystem,
    ITaxCollectorSystem TaxCollectorSystem,
    IInventoryService InventoryService,
    IExpansionsSystem ExpansionsSystem,
    IComponentsService ComponentsService,
    IClickInstructionSystem ClickInstructionSystem,
    IBuffSystem BuffSystem,
    IBlackoutService BlackoutService,
    ILocalizationService Texts,
    WarehouseSettings WarehouseSettings,
    ICityEditorController CityEditor,
    IVisitServiceProvider Visits,
    PlayerLeveControllerView ShownLevel)
{
    const int TutorialConstructionSeconds = 1;

    /// <summary>
    /// The real construction times of some entities, in seconds. Tutorials shorten these times for a while, and then restore them from here.
    /// </summary>
    readonly Dictionary<int, int> _constructionTime = [];

    public HUDViewTutorialController Hud => HUDController.GetTutorialController();

    public Entity GetEntity(int id) => Db.GetEntitiesById(id) ?? throw new KeyNotFoundException($"A tutorial needs the entity {id}.");

    /// <summary>Finds the first building of the city with this tag.</summary>
    public KeyObject? FindBuilding(int tagId) => MapObjectSystem.Buildings.FirstOrDefault(building => building.Entity.HasTag(tagId));

    /// <summary>Gives the player one piece of an item, unless he already has the item.</summary>
    public void Provide(int entityId)
    {
        if (InventoryService.GetItemCount(entityId) <= 0) InventoryService.AddItem(entityId, 1, new TutorialContext());
    }

    public void SetTutorialConstructionTime(int entityId)
    {
        if (GetEntity(entityId).Get<ConstructionRequirements>() is not { } construction) return;
        _constructionTime.TryAdd(entityId, construction.Interval);
        construction.Interval = TutorialConstructionSeconds;
    }

    public void SetRealConstructionTime(int entityId)
    {
        if (_constructionTime.Remove(entityId, out int seconds)) GetEntity(entityId).Get<ConstructionRequirements>()!.Interval = seconds;
    }
}
