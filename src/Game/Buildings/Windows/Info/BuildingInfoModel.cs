namespace Ostrevia.Game;

/// <summary>The services that every state of the building's window needs.</summary>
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
    ICityParamsConsumptionLimit Consumption)
{
    public string LocalizeTimeLeft(long seconds) => Texts.LocalizeTime(Math.Max(seconds, 0)).Trim();
}

/// <summary>
/// Tells what a building is, and moves, stores or sells it. It owns all blocks of the window; those on the right stay hidden until an
/// heir fills them for its state.
/// </summary>
public class BuildingInfoModel : WindowModel, ISubscribing
{
    /// <summary>Neither a plate nor a tap offers the next level of these buildings.</summary>
    public static readonly int[] TagsWithUpgradeButton =
    [
        GameConst.RESIDENTIAL_TAG_ID, GameConst.COMMERCIAL_TAG_ID, GameConst.POWER_PLANTS_TAG_ID,
        GameConst.MANUFACTURING_BUILDING_TAG_ID, GameConst.CITIZEN_PRODUCTION_BUILDING_TAG_ID,
    ];

    /// <param name="place">none for a building that does not stand in the player's city, or is a site</param>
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

    /// <summary>The building stands still, since no road leads to it.</summary>
    public ObservableBool NoRoadVisibility { get; } = new();

    /// <summary>Leads to the offer of the next level.</summary>
    public ButtonBlockModel UpgradeButton { get; }

    public MapButtonsModel MapButtons { get; }

    /// <summary>Without the right part the window is narrow, and timer and button stand below the description.</summary>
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

    /// <summary>Shows all that may change: when the window comes, each second, and when the inventory changes.</summary>
    protected virtual void Refresh()
    {
        BuildingDescription.Parameters.Value = GetParameters();
        NoRoadVisibility.Value = Placed is not null && Services.Components.HasActiveComponent<FreezeOnRoadMissingComponent>(Placed);
        ShowUpgradeButton();
    }

    /// <summary>Grey, the button leads to what is missing.</summary>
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

    /// <summary>Those of the building on the map, if there is one, with what neighbours and boosts add.</summary>
    protected virtual List<ParametersData> GetParameters() => Placed is null
        ? BuildingEntity.GetBuildingParameters(Services.Texts)
        : Placed.Entity.GetBuildingParameters(Services.Texts, boosts: new(Services.Bonuses.GetBonuses(Placed), Services.Buffs.GetModifier));

    /// <summary>For a building that is yet to be placed: what the city cannot supply is red.</summary>
    protected List<ParametersData> GetParametersWithLimits() =>
        BuildingEntity.GetBuildingParameters(Services.Texts, (type, value, _) => Services.Consumption.CanConsumeParam(type, value));

    /// <summary>What the building would produce, and in what time.</summary>
    protected void ShowPlainReward()
    {
        RewardBlock.Show(Services.Drops.GetPreviewDropItems(BuildingEntity));
        if (BuildingEntity.Get<Generation>() is { Interval: > 0 } generation) RewardBlock.Timer.Value = LocalizeDuration(generation.Interval);
        RightPartVisibility.Value = RewardBlock.BlockVisibility.Value;
    }

    /// <summary>A run of production that is under way or waits to be collected.</summary>
    protected void ShowRun(ITimeContract run)
    {
        if (run.IsCompleted()) Work.ShowState("text_complete", timer: null, progress: 1, WorkRings.Golden);
        else Work.ShowState("text_ends_in", LocalizeTimeLeft(run.GetDeltaTime(Services.Time)), run.GetProgress(), WorkRings.Working);
    }

    /// <summary>The player goes to where a needed item comes from.</summary>
    protected virtual void LeaveToFindItem() => Close();

    protected void Tell(string key) => Services.Messages.SendMessage(new ToastMessage(Services.Texts.Localize(key)));

    protected string LocalizeTimeLeft(long seconds) => Services.LocalizeTimeLeft(seconds);

    protected string LocalizeDuration(long seconds) => Services.Texts.LocalizeTimeWithoutZeros(seconds).Trim();

    void OnItemCountChanged(Entity item) => Refresh();
}
