using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>
/// Gives each restaurant and shop one order at a time. A building gets orders only while it has a road, and not before it is finished. An order
/// is replaced when it was completed, or when its time is over.
/// </summary>
public interface IBureauSystem
{
    /// <summary>Raised when an order was completed, with the entity of the building.</summary>
    event Action<Entity> OnBureauOrderFinished;

    /// <summary>Raised when the order of any building has come, gone or changed.</summary>
    event Action OnCreateNewOrder;

    int TotalOrdersCompleted { get; }

    /// <summary>Returns the order of a building. Null when the building has no order.</summary>
    BureauOrderSlot? GetSlot(KeyObject building);

    /// <summary>
    /// Returns the present order of each building that takes orders, or null while the building has none. The dictionary follows later changes.
    /// </summary>
    IReadOnlyDictionary<KeyObject, BureauOrderSlot?> GetAllSlots();

    /// <summary>Returns what the player may get for the order, with his boosts and the building's stars.</summary>
    List<DropItem> GetReward(BureauOrderSlot slot);

    /// <summary>Returns the share that the building's stars add to its rewards.</summary>
    float GetBuildingBonus(KeyObject building, BuildingLevelBonusTypes bonusType);

    /// <summary>Whether the player has the goods for the order. False for null.</summary>
    bool CanCompleteOrder([NotNullWhen(true)] BureauOrderSlot? slot);

    /// <summary>
    /// Takes the goods, and pays and shows the reward. Returns what was paid: nothing when goods are missing, or when the building has no
    /// order.
    /// </summary>
    List<IDropInfo> CompleteOrder(KeyObject building);

    /// <summary>Finds the first order for which the player has the goods.</summary>
    bool TryGetReadySlot([NotNullWhen(true)] out BureauOrderSlot? slot);
}

public sealed class BureauSystem(
    BuildingServices services,
    IMapObjectSystem mapObjectSystem,
    IGameConditionsService conditions,
    IBuffSystem buffs,
    IUISoundsSystem sounds,
    IBureauAnalyticEventDispatcher analytics,
    IDb db,
    GameState state,
    Stage stage,
    BureauStorageV1 storage) : IBureauSystem, ISaver
{
    const int TutorialOrderId = 828;

    readonly OrderedDictionary<KeyObject, BureauOrderSlot?> _orderSlots = [];

    /// <summary>All orders that the bureau of contracts offers at its present level, whether their conditions hold or not.</summary>
    List<Entity> _catalogue = [];

    bool _isCityEdited;

    public event Action<Entity>? OnBureauOrderFinished;
    public event Action? OnCreateNewOrder;

    public int TotalOrdersCompleted => storage.TotalOrdersCompleted;

    public BureauOrderSlot? GetSlot(KeyObject building) => _orderSlots.GetValueOrDefault(building);

    public IReadOnlyDictionary<KeyObject, BureauOrderSlot?> GetAllSlots() => _orderSlots;

    public List<DropItem> GetReward(BureauOrderSlot slot) => Raise(services.DropProviders.GetPreviewDropItems(slot.Order.Entity), slot.Building);

    public float GetBuildingBonus(KeyObject building, BuildingLevelBonusTypes bonusType)
    {
        int stars = services.Components.GetComponent<BuildingMasteringComponent>(building)?.MasteringLevel ?? 0;
        var effects = building.Entity.Get<BuildingLevelBonusMetaBeh>()?.Effects ?? [];
        return effects.Where(effect => effect.EffectType == bonusType && effect.Level <= stars).Sum(effect => effect.Value);
    }

    public bool CanCompleteOrder([NotNullWhen(true)] BureauOrderSlot? slot) => slot is not null && services.Inventory.CanTakeItems(slot.Order.RequiredItems);

    public bool TryGetReadySlot([NotNullWhen(true)] out BureauOrderSlot? slot)
    {
        slot = _orderSlots.Values.FirstOrDefault(CanCompleteOrder);
        return slot is not null;
    }

    public List<IDropInfo> CompleteOrder(KeyObject building)
    {
        if (GetSlot(building) is not { Order: var order } || !services.Inventory.TryTakeItems(order.RequiredItems, new OrderContext())) return [];

        var reward = Raise(services.DropProviders.GetRolledDropItems(order.Entity), building);
        storage.TotalOrdersCompleted++;
        sounds.PlayEndContract();
        services.Components.GetComponent<BuildingMasteringComponent>(building)?.AddPoint();

        services.Drops.Celebrate(new(reward, ShowWarehouse: false), new OrderContext());
        OnBureauOrderFinished.CallEach(building.Entity);
        analytics.DispatchCompleteEvent(order.Entity.Id);
        analytics.DispatchCompleteEventEntity(building.Entity);
        ReplaceOrder(building);
        return reward.ConvertToListDropInfo();
    }

    public Task Serialize()
    {
        storage.OrderSlots =
        [
            .. from slot in _orderSlots.Values
               where slot is not null
               select new OrderSlotData { EntityID = slot.Order.Entity.Id, StartUnixTime = slot.StartTime, KeyObjectId = slot.Building.Id },
        ];
        return Task.CompletedTask;
    }

    public Task Deserialize()
    {
        FindBuildings();
        foreach (var saved in storage.OrderSlots)
        {
            var order = _catalogue.Find(entity => entity.Id == saved.EntityID);
            var building = _orderSlots.Keys.FirstOrDefault(keyObject => keyObject.Id == saved.KeyObjectId);
            if (order is null) Log.Warning($"Possible order {saved.EntityID} not found");
            else if (building is null) Log.Warning($"Building {saved.KeyObjectId} not found, can't create contract");
            else _orderSlots[building] = new(building, saved.StartUnixTime, new(order));
        }

        return Task.CompletedTask;
    }

    /// <summary>
    /// Called when the city has changed. Buildings that now take orders get an order, and buildings that no longer take orders lose theirs.
    /// </summary>
    public void Refill()
    {
        FindBuildings();
        RenewOrders();
    }

    /// <summary>
    /// Called when the player begins to edit the city. Until he has finished, no building loses its order for want of a road, since he may
    /// remove the road and lay it again.
    /// </summary>
    public void StartEditing() => _isCityEdited = true;

    public void FinishEditing()
    {
        _isCityEdited = false;
        Refill();
    }

    public void RenewOrders()
    {
        // This loop uses an index, since a listener that hears of a new order may change the list.
        for (int i = 0; i < _orderSlots.Count; i++)
        {
            var (building, slot) = _orderSlots.GetAt(i);
            if (slot is null || slot.EndTime < services.Time.NowUtcUnixTime) ReplaceOrder(building);
        }
    }

    /// <summary>Finds the buildings that take orders. Buildings that no longer take orders lose theirs.</summary>
    public void FindBuildings()
    {
        _catalogue = [.. mapObjectSystem.GetBureauOrders()];

        var takers = mapObjectSystem.FindByTag(GameConst.COMMERCIAL_CONTRACT_BUILDING_TAG_ID).Where(TakesOrders).ToList();
        var gone = _orderSlots.Keys.Except(takers).ToList();
        takers.ForEach(building => _orderSlots.TryAdd(building, null));
        gone.ForEach(building => _orderSlots.Remove(building));
        if (gone.Count > 0) Announce();
    }

    bool TakesOrders(KeyObject building) => services.Components.IsOpen(building) || (_isCityEdited && _orderSlots.ContainsKey(building));

    void ReplaceOrder(KeyObject building)
    {
        var before = GetSlot(building);
        var order = ChooseOrder(building, before?.Order.Entity);
        if (before is null && order is null) return;

        _orderSlots[building] = order is null ? null : new(building, services.Time.NowUtcUnixTime, new(order));
        Announce();
    }

    Entity? ChooseOrder(KeyObject building, Entity? last)
    {
        if (state.CurrentTutorial is TutorialType.Truck && last?.Id != TutorialOrderId) return db.GetEntitiesById(TutorialOrderId);
        var possible = _catalogue.FindAll(order => order.GetNeededBuilding(db) == building.Entity && conditions.CheckAccessibilityConditions(order));
        return possible.Count > 0 ? possible.Random(stage.Random) : null;
    }

    void Announce()
    {
        storage.SetDirty();
        OnCreateNewOrder.CallEach();
    }

    List<DropItem> Raise(List<DropItem> reward, KeyObject building)
    {
        return reward.ConvertAll(item =>
            item.GameItem.Id == GameConst.SOFT_ID
                ? Add(item, buffs.Increase(EffectType.ContractProfitIncrease, item.Count), BuildingLevelBonusTypes.IncreaseSoftFromContract)
            : item.GameItem.HasTag(GameConst.EXPERIENCE_TAG_ID)
                ? Add(item, buffs.WithExperienceBoost(item).Count, BuildingLevelBonusTypes.IncreaseExpFromContract)
            : item);

        DropItem Add(DropItem item, int boosted, BuildingLevelBonusTypes bonus) =>
            item.WithCount(boosted + Shares.Of(item.Count, GetBuildingBonus(building, bonus)));
    }
}

public static class BureauSystemInstaller
{
    public static void AddCommercialContractService(this ServicesSystem services)
    {
        var bureau = services.Add(services.Add<IBureauSystem, BureauSystem>());
        services.AddSaver(SaveStep.Bureau, bureau);
        services.Get<ITimeService>().OnPerSecondUpdate += bureau.RenewOrders;
        services.Get<IComponentsService>().OnConstractionComplete += _ => bureau.Refill();

        // Buildings that appear before the map is complete come from the save. Their orders are restored from there too.
        var buildings = services.Get<IMapObjectSystem>();
        buildings.OnMapCreated += () => buildings.OnKeyObjectUpdate += _ => bureau.Refill();
        buildings.OnRemoveKeyObject += _ => bureau.FindBuildings();
    }

    /// <summary>Listens to the construction mode, which is created later than the bureau.</summary>
    public static void BureauSetDependency(this ServicesSystem services)
    {
        var bureau = services.Get<BureauSystem>();
        var editor = services.Get<ICityEditorController>();
        editor.OnStartEdit += bureau.StartEditing;
        editor.OnFinishEdit += bureau.FinishEditing;
    }
}
