namespace Ostrevia.Game;

public sealed record ProductionBuildingWindowMessage(GenerationSlotsComponent Component);

public sealed record PlantRecyclingInfoWindowMessage(GenerationSlotsComponent Component);

/// <summary>
/// Produces several orders at the same time, one in each place. The orders go on during an upgrade, and the next level of the building takes
/// them over.
/// </summary>
public sealed class GenerationSlotsComponent(
    KeyObject keyObject,
    BuildingServices services,
    IInventoryLimitService limits,
    IInGameNotificationsService notifications,
    ILocalizationService texts) : BuildingComponent(keyObject, services), IDependentOnRoadsComponent, IDeactivatedComponent, ISavedComponent, IGoodsComponent
{
    readonly List<GenerationSlot> _slots = CreateSlots(keyObject.Entity);

    public event Action<GenerationSlot>? OnGenerationSlotChanged;

    public IReadOnlyList<GenerationSlot> Slots => _slots;
    public ContractAcceleration? Acceleration { get; } = keyObject.Entity.Get<ContractAcceleration>();
    public bool Frozen { get; private set; }

    /// <summary>Whether an order is finished and can be claimed.</summary>
    public bool NeedClaim => FirstCompleted is not null;

    /// <summary>Whether no place has an order.</summary>
    public bool EmptyContracts => _slots.TrueForAll(slot => slot.Contract is null);

    public IEnumerable<Entity> FinishedGoods =>
        from slot in _slots
        where slot.Contract.IsCompleted()
        from item in Services.DropProviders.GetPreviewDropItems(slot.OrderData.Order)
        select item.GameItem;

    /// <summary>The first item of the first finished order. Null when no order is finished.</summary>
    public Entity? ShieldItem => FirstCompleted?.OrderData.DropItems.FirstOrDefault()?.Entity;

    GenerationSlot? FirstCompleted => _slots.Find(slot => slot.Contract.IsCompleted());

    public void Click() => OpenWindow();

    public void OpenWindow()
    {
        if (KeyObject.Entity.HasTag(GameConst.EVENT_SLOT_PRODUCTION_TAG_ID)) Services.Messages.SendMessage(new PlantRecyclingInfoWindowMessage(this));
        else if (Frozen && KeyObject.MapObject is { Enabled: true }) Services.Refusals.TellNoRoad();
        else Services.Messages.SendMessage(new ProductionBuildingWindowMessage(this));
    }

    /// <summary>Returns how many seconds the order of a place still needs. Before the order has started, this is its whole time.</summary>
    public long DeltaTime(GenerationSlot slot) => slot.Contract?.GetDeltaTime(Services.Time) ?? slot.OrderData.Interval;

    /// <summary>
    /// Returns how many seconds a place still has to rest after its last order. The number is 0 or less when the rest is over.
    /// </summary>
    public long GetRest(GenerationSlot slot) => slot.Cooldown - Services.Time.NowUtcUnixTime;

    public void BuySlot(GenerationSlot slot)
    {
        if (slot.WasBought) return;
        var context = new AccelerationGeneration(KeyObject.Id);
        Services.Till.TakeWhenConfirmed(slot.CurrencyGameItem, slot.Count, context, isStillWanted: () => !slot.WasBought, paid: () =>
        {
            slot.WasBought = true;
            Services.Storage.SetDirty();
            Announce(slot);
        });
    }

    /// <summary>
    /// Takes the inputs and starts the order of a place, or tells the player what is missing. Nothing happens when the place is in use, or
    /// cannot be used again yet.
    /// </summary>
    public void StartContract(GenerationSlot slot)
    {
        if (slot.Contract is not null || GetRest(slot) > 0) return;
        if (Frozen)
        {
            Services.Refusals.TellNoRoad();
            return;
        }

        if (!Services.Till.TryTake(slot.OrderData.RequirementItems, new StartBuildingContractGeneration(KeyObject.Id, KeyObject.Entity.Id))) return;
        Services.Contracts.StartContract(Hold(slot));
        Announce(slot);
    }

    /// <summary>Whether orders of this building can be accelerated at all.</summary>
    public bool CanAccelerate() => Acceleration?.GameItem is not null;

    /// <inheritdoc cref="BuildingComponent.GetFinishCost"/>
    public int GetFinishCost(GenerationSlot slot) => GetFinishCost(slot.Contract, Acceleration);

    public void Accelerate(GenerationSlot slot) => Accelerate(slot.Contract, Acceleration);

    /// <summary>
    /// Gives the player what a finished order has produced. If there is no road or no room, the player is told so, and the order stays. If there
    /// is room for only a part, the order stays until he has agreed.
    /// </summary>
    /// <param name="button">the button from which the icons fly; null when they fly from the building</param>
    public bool TryClaim(GenerationSlot slot, View? button = null)
    {
        if (!slot.Contract.IsCompleted()) return false;
        var full = FindFullItem(slot);
        if (Frozen) Services.Refusals.TellNoRoad();
        else if (full is not null) TellNoRoom(full);
        else ClaimWhenConfirmed(slot.Contract, () => Claim(slot, button));
        return slot.Contract is null;
    }

    /// <summary>Claims the finished orders that can be claimed now, and gives back the inputs of the unfinished orders.</summary>
    public void ReturnAll()
    {
        foreach (var slot in _slots)
        {
            if (slot.Contract.IsCompleted()) TryClaim(slot);
            else Empty(slot);
        }
    }

    public void HandOver() => _slots.ForEach(Empty);

    public void Freeze() => SetFrozen(true);

    public void UnFreeze() => SetFrozen(false);

    public void Deactivate()
    {
        OnGenerationSlotChanged = null;
        ShowWork(false);
    }

    public IBuildingComponentData Serialize() => new GenerationSlotsComponentData { SlotsData = _slots.ConvertAll(slot => slot.Serialize()) };

    public bool TryDeserialize(IBuildingComponentData data)
    {
        if (data is not GenerationSlotsComponentData saved) return false;
        foreach (var savedSlot in saved.SlotsData)
            if (_slots.Find(slot => slot.Id == savedSlot.Id) is { Contract: null } slot) Restore(slot, savedSlot);
        SetFrozen(Frozen);
        return true;
    }

    /// <summary>
    /// Creates the places. The first place produces the first order of the building, the second place the second order, and so on. If there are
    /// more places than orders, the last places produce the first order.
    /// </summary>
    static List<GenerationSlot> CreateSlots(Entity building)
    {
        List<OrderData> orders =
            [.. building.GetOrders().Select(order => new OrderData(order)).OrderBy(order => order.Order.Sortnum)];
        if (orders.Count > 0)
            return [.. building.Get<SlotListMetaBeh>()!.Items.Select((entry, i) => new GenerationSlot(entry, orders[i < orders.Count ? i : 0]))];

        Log.Error($"[GenerationSlotsComponent::CreateSlots] no orders for {building}");
        return [];
    }

    void Restore(GenerationSlot slot, GenerationSlotData saved)
    {
        // A place may have had a price on the level below, but cost nothing on this level. Such a place counts as bought, whatever the save
        // says.
        slot.WasBought |= saved.WasBought;
        slot.Cooldown = saved.Cooldown;
        if (saved.Contract is not { } savedContract) return;

        var contract = Hold(slot);
        contract.Deserialize(savedContract);
        Services.Contracts.LoadContract(contract);
    }

    ITimeContract Hold(GenerationSlot slot)
    {
        slot.Contract = Services.Contracts.CreateBuildingOrderContract(KeyObject, slot.OrderData.Order);
        slot.Contract.OnCompleted += (_, _) =>
        {
            Announce(slot);
            notifications.AddNotification(new GenerationSlotContractCompletedNotification(this, texts, Services.Messages));
        };
        return slot.Contract;
    }

    Entity? FindFullItem(GenerationSlot slot) => Services.DropProviders.GetPreviewDropItems(slot.OrderData.Order)
        .Select(item => item.GameItem)
        .FirstOrDefault(item => !(KeyObject.Entity.OverfillsTanks() && item.HasTag(GameConst.ANY_FUEL_TAG_ID)) && limits.IsLimitReached(item));

    void TellNoRoom(Entity full)
    {
        string? key = full.HasTag(GameConst.ANY_FUEL_TAG_ID) ? "text_fuel_limit_reached"
            : full.Id == GameConst.PASSENGERS_ID ? "text_terminal_crowded"
            : null;
        if (key is null) Services.Refusals.TellNoRoom(full);
        else Services.Messages.SendMessage(new OkPopupKeyMessage(key, "generation_slot_cant_claim"));
    }

    void Claim(GenerationSlot slot, View? button)
    {
        var contract = slot.Contract!;
        slot.Contract = null;
        if (slot.OrderData.Order.Get<CooldownMetaBeh>() is { } rest) slot.Cooldown = Services.Time.NowUtcUnixTime + rest.Cooldown;

        if (button is null) Services.Contracts.ClaimDropWorld(contract, new ClaimDropBuildings());
        else Services.Contracts.ClaimDropWindow(contract, button, new ClaimDropBuildings());
        Announce(slot);
    }

    void Empty(GenerationSlot slot)
    {
        if (slot.Contract is not { } contract) return;
        slot.Contract = null;
        Settle(contract, slot.OrderData.RequirementItems);
        Announce(slot);
    }

    void SetFrozen(bool frozen)
    {
        Frozen = frozen;
        foreach (var slot in _slots) Services.Contracts.SetFrozen(slot.Contract, frozen);
        ShowWork();
    }

    void Announce(GenerationSlot slot)
    {
        ShowWork();
        OnGenerationSlotChanged.CallEach(slot);
    }

    void ShowWork() => ShowWork(!Frozen && _slots.Exists(slot => slot.Contract.IsRunning()));
}
