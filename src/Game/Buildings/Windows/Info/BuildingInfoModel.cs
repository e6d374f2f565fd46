namespace Ostrevia.Game;

/// <summary>The services that every form of the building's window needs.</summary>
public sealed record BuildingInfoServices(
    IBuildingActions Actions,
    ILocalizationService Texts,
    IMessageService Messages,
    ITimeService Time,
    IInventoryService Inventory,
    IInventoryEventsDispatcher InventoryEvents,
    IDropProviderService Drops,
    IBuildingBonusService Bonuses,
    IBuffSystem Buffs,
    IComponentsService Components,
    ICityParamsConsumptionLimit Consumption,
    IOverlayController Overlay)
{
    public string LocalizeTimeLeft(long seconds) => Texts.LocalizeTime(Math.Max(seconds, 0)).Trim();
}

/// <summary>
/// The window of a building. It describes the building, and can move, store or sell it. The parts on the right side of the window stay hidden
/// until a derived class fills them.
/// </summary>
public class BuildingInfoModel : WindowModel, ISubscribing
{
    /// <summary>The tags of buildings whose next level no plate offers. So the window of such a building has a button for the upgrade.</summary>
    public static readonly int[] TagsWithUpgradeButton =
    [
        GameConst.RESIDENTIAL_TAG_ID, GameConst.COMMERCIAL_TAG_ID, GameConst.POWER_PLANTS_TAG_ID,
        GameConst.MANUFACTURING_BUILDING_TAG_ID, GameConst.CITIZEN_PRODUCTION_BUILDING_TAG_ID,
    ];

    /// <param name="place">
    /// the building on the map; null for a construction site, and for a window that only describes a kind of building, as in the shop or in
    /// another player's city
    /// </param>
    public BuildingInfoModel(BuildingInfoServices services, Entity building, MapObject? place = null)
    {
        Services = services;
        BuildingEntity = building;
        Placed = place?.KeyObject;
        BuildingDescription = new(services.Texts);
        UpgradeButton = new(services.Texts);
        MapButtons = new(services.Actions, place, Close);
        ButtonBlock = new(services.Texts);
        Work = new(services.Texts);
        RewardBlock = new(services.Texts, services.Messages);
        RequirementsBlock = new(services.Inventory, (item, tapped) => services.Messages.ExplainNeed(item, tapped, LeaveToFindItem));
        NextLevelDescription = new(services.Texts);
        Improvements = new(services.Texts);
        BuildingDescription.Show(building);
    }

    public Entity BuildingEntity { get; }
    public BuildingDescriptionModel BuildingDescription { get; }

    /// <summary>Whether the building does not work because no road leads to it.</summary>
    public ObservableBool NoRoadVisibility { get; } = new();

    /// <summary>The button that leads to the offer of the next level.</summary>
    public ButtonBlockModel UpgradeButton { get; }

    public MapButtonsModel MapButtons { get; }

    /// <summary>
    /// Whether the window has a right part. Without it the window is narrow, and the time and the button stand below the description.
    /// </summary>
    public ObservableBool RightPartVisibility { get; } = new();

    public BuildingWindowNextLevelDescriptionModel NextLevelDescription { get; }
    public BuildingWindowImprovementsBlockModel Improvements { get; }
    public WorkBlockModel Work { get; }
    public BuildingWindowRewardBlockModel RewardBlock { get; }
    public BuildingWindowRequirementsBlockModel RequirementsBlock { get; }
    public BuildingWindowConstructionTimerBlockModel TimerBlock { get; } = new();
    public BoosterBlockModel? Booster { get; protected init; }
    public ButtonBlockModel ButtonBlock { get; }

    public override bool HideHUDElements => true;

    protected BuildingInfoServices Services { get; }
    protected KeyObject? Placed { get; }

    /// <summary>What neighbours and boosts add to the building. Null when it doesn't stand on the map.</summary>
    protected BuildingBoosts? Boosts => Placed is null ? null : new(Services.Bonuses.GetBonuses(Placed), Services.Buffs.GetModifier);

    public virtual void Subscribe()
    {
        Services.Time.OnPerSecondUpdate += Refresh;
        Services.InventoryEvents.OnItemCountChanged += OnItemCountChanged;
        Refresh();
    }

    public virtual void Unsubscribe()
    {
        Services.Time.OnPerSecondUpdate -= Refresh;
        Services.InventoryEvents.OnItemCountChanged -= OnItemCountChanged;
    }

    /// <summary>Shows everything that may change. Called when the window opens, each second, and when the inventory changes.</summary>
    protected virtual void Refresh()
    {
        BuildingDescription.Parameters.Value = GetParameters();
        NoRoadVisibility.Value = Placed is not null && Services.Components.HasActiveComponent<FreezeOnRoadMissingComponent>(Placed);
        ShowUpgradeButton();

        // A click may have made the window smaller. If it was the first half of a double click, the second half must not reach the building
        // behind the window.
        Services.Overlay.TakeSecondClick();
    }

    /// <summary>Shows the button for the next level. A grey button leads to what the player still lacks.</summary>
    protected virtual void ShowUpgradeButton()
    {
        if (Placed is null || !Placed.Entity.HasTagFromList(TagsWithUpgradeButton)) return;
        if (Services.Components.GetComponent<UpgradeBuildingComponent>(Placed) is not { } upgrade) return;

        UpgradeButton.Show("btn_upgrade", upgrade.IsShieldVisible() ? ButtonColour.Blue : ButtonColour.Grey, OfferUpgrade, "symbol_upgrade");

        void OfferUpgrade(Button button)
        {
            Close();
            Services.Messages.SendMessage(new BuildingInfoWindowMapUpgradeMessage(Placed));
        }
    }

    /// <summary>
    /// Returns the properties of the building. If the building stands on the map, they include what neighbours and boosts add.
    /// </summary>
    protected virtual List<ParametersData> GetParameters() => (Placed?.Entity ?? BuildingEntity).GetBuildingParameters(Services.Texts, boosts: Boosts);

    /// <summary>Returns the properties of a building that is yet to be placed. Needs that the city cannot supply are red.</summary>
    protected List<ParametersData> GetParametersWithLimits() =>
        BuildingEntity.GetBuildingParameters(Services.Texts, (type, value, _) => Services.Consumption.CanConsumeParam(type, value));

    /// <summary>Shows what the building would produce, and how long that would take.</summary>
    protected void ShowPlainReward()
    {
        RewardBlock.Show(Services.Drops.GetPreviewDropItems(BuildingEntity));
        if (BuildingEntity.Get<Generation>() is { Interval: > 0 } generation) RewardBlock.Timer.Value = LocalizeDuration(generation.Interval);
        RightPartVisibility.Value = RewardBlock.BlockVisibility.Value;
    }

    /// <summary>Shows a production run that is going on or can be collected.</summary>
    protected void ShowRun(ITimeContract run)
    {
        if (run.IsCompleted()) Work.ShowState("text_complete", timer: null, progress: 1, WorkRings.Golden);
        else Work.ShowState("text_ends_in", LocalizeTimeLeft(run.GetDeltaTime(Services.Time)), run.GetProgress(), WorkRings.Working);
    }

    /// <summary>Called when the player goes to where he gets a needed item.</summary>
    protected virtual void LeaveToFindItem() => Close();

    protected void Tell(string key) => Services.Messages.SendMessage(new ToastMessage(Services.Texts.Localize(key)));

    protected string LocalizeTimeLeft(long seconds) => Services.LocalizeTimeLeft(seconds);

    protected string LocalizeDuration(long seconds) => Services.Texts.LocalizeTimeWithoutZeros(seconds).Trim();

    void OnItemCountChanged(Entity item) => Refresh();
}
