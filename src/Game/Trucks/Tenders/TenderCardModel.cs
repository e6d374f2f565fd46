namespace Ostrevia.Game;

public enum TenderCardState { Open, Cooldown, Locked }

/// <summary>What the buttons on the cards of trips do.</summary>
public sealed record TenderCardActions(Action<Transport, TruckTender> OnSelectTender, Action<TruckTender> OnSkipCooldown, Action<TruckTender> OnRedirect);

/// <summary>
/// What the card of a trip shows for one truck at a certain moment. Only a trip that can be made has a duration, costs and rewards.
/// </summary>
public sealed record TenderCardContent(TruckTender Tender, TenderCardState State, string Name)
{
    public string Duration { get; init; } = "";
    public bool IsShortened { get; init; }

    /// <summary>The amount of the goods for which no truck has set off yet.</summary>
    public int Remains { get; init; }

    public IReadOnlyList<TicketFigure> Costs { get; init; } = [];
    public IReadOnlyList<TicketFigure> Rewards { get; init; } = [];
    public string LockedText { get; init; } = "";
    public string ButtonText { get; init; } = "";
}

/// <summary>
/// The model of a trip's card. While the card is shown, it follows the trip, the health of the truck and the player's diesel.
/// </summary>
public sealed class TenderCardModel : ISubscribing, IZCObserver<long>, IZCObserver<TruckTenderState>
{
    /// <summary>How many rewards have room on the card, beside the cargo.</summary>
    const int DropPlaces = 4;

    readonly Transport _truck;
    readonly ILocalizationService _texts;
    readonly IMessageService _messages;
    readonly IInventoryService _inventory;
    readonly IInventoryEventsDispatcher _inventoryEvents;
    readonly IDropProviderService _drops;

    public TenderCardModel(
        TruckTender tender,
        Transport truck,
        TenderCardActions actions,
        IDb db,
        ILocalizationService texts,
        IMessageService messages,
        IInventoryService inventory,
        IInventoryEventsDispatcher inventoryEvents,
        IDropProviderService drops)
    {
        Tender = tender;
        _truck = truck;
        _texts = texts;
        _messages = messages;
        _inventory = inventory;
        _inventoryEvents = inventoryEvents;
        _drops = drops;
        Content = new(Describe());
        RunButton.Setup(() =>
        {
            if (tender.IsOpen) actions.OnSelectTender(truck, tender);
            else actions.OnRedirect(tender);
        });
        SpeedUpButton.Setup(() => actions.OnSkipCooldown(tender));
        SpeedUpButton.SetPrice(db.GetEntitiesById(GameConst.HARD_ID)!, tender.TenderBehavior.CooldownAcceleration, texts);
        Notify(tender.CurrentCooldown.Value);
    }

    public TruckTender Tender { get; }
    public ObservableValue<TenderCardContent> Content { get; }
    public ObservableString CooldownTimer { get; } = new();

    public ObservableBool CardAnimation { get; } = new();

    /// <summary>Starts the trip. For a locked trip, it leads to the building that the player needs.</summary>
    public UIViewButtonReceiver RunButton { get; } = new();

    public UiViewTextIconTextButtonModel SpeedUpButton { get; } = new();
    public UiViewRectTransformProvider RunButtonRectTransformProvider { get; } = new();
    public UiViewRectTransformProvider SpeedUpButtonRectTransformProvider { get; } = new();

    public void Subscribe()
    {
        _inventoryEvents.OnItemCountChanged += OnItemCountChanged;
        _truck.OnHealthChanged += Refresh;
        Tender.CurrentCooldown.AddObserver(this);
        Tender.State.AddObserver(this);
    }

    public void Unsubscribe()
    {
        _inventoryEvents.OnItemCountChanged -= OnItemCountChanged;
        _truck.OnHealthChanged -= Refresh;
        Tender.CurrentCooldown.RemoveObserver(this);
        Tender.State.RemoveObserver(this);
    }

    public void Notify(long secondsLeft) => CooldownTimer.Value = _texts.LocalizeTime(secondsLeft);

    public void Notify(TruckTenderState state) => Refresh();

    void Refresh() => Content.Value = Describe();

    void OnItemCountChanged(Entity item)
    {
        if (item.HasTag(GameConst.FUEL_T_TAG_ID)) Refresh();
    }

    TenderCardContent Describe()
    {
        string name = Tender.RewardEntity.LocalizeName(_texts);
        if (Tender.IsCooling) return new(Tender, TenderCardState.Cooldown, name);
        if (!Tender.IsOpen)
        {
            return new(Tender, TenderCardState.Locked, name)
            {
                LockedText = Tender.BuildingEntity?.LocalizeAsRequired(_texts) ?? "",
                ButtonText = _texts.Localize(GameConst.BTN_SHOW_ME),
            };
        }

        return new(Tender, TenderCardState.Open, name)
        {
            Duration = _texts.LocalizeTimeWithoutZeros(TransportTools.GetContractDuration(_truck, Tender.TenderEntity.GetInterval())).Trim(),
            IsShortened = IsImproved(TransportCharacteristic.Speed),
            Remains = Tender.Remains,
            Costs = [.. Costs()],
            Rewards = [.. Rewards()],
            ButtonText = _texts.Localize("btn_start_trip"),
        };
    }

    IEnumerable<TicketFigure> Costs()
    {
        foreach (var need in TransportTools.GetRequirementItems(_truck, Tender.TenderEntity))
        {
            bool isSaved = need.Entity.HasTag(GameConst.FUEL_T_TAG_ID) && IsImproved(TransportCharacteristic.Fuel);
            var mood = !_inventory.CanTakeItem(need.Entity, need.Count) ? FigureMood.Short : isSaved ? FigureMood.Improved : FigureMood.Plain;
            yield return Figure(need.Entity, need.Count.Grouped(), mood);
        }

        if (Tender.TenderEntity.Get<RepairAndDamage>() is not { DamageValue: > 0 and var damage }) yield break;

        // A truck that has just enough health can make the trip, but breaks down afterwards. The player is told so when he starts it.
        var wear = _truck.Health < damage ? FigureMood.Short : FigureMood.Plain;
        yield return new(Assets.Picture("IconsClean/Ico_Durability"), $"{damage}", ExplainWear, wear) { Name = _texts.Localize("text_vehicle_durability") };
    }

    IEnumerable<TicketFigure> Rewards()
    {
        var mood = IsImproved(TransportCharacteristic.Cargo) ? FigureMood.Improved : FigureMood.Plain;
        yield return Figure(Tender.RewardEntity, Tender.GetRewardCount(_truck).Grouped(), mood);

        var drop = _drops.GetPreviewDropItems(Tender.TenderEntity).GetSums();
        bool needsBox = drop.Count > DropPlaces;
        foreach (var item in needsBox ? BesideTheBox(drop) : drop)
            yield return Figure(item.GameItem, _texts.LocalizeCount(item.Count), FigureMood.Plain).WithChance(item.Chance);
        if (needsBox) yield return new(Assets.Picture(PossibleRewardsModel.BoxIcon), "", ShowAll);

        void ShowAll(View box) => _messages.SendMessage(new PossibleRewardsMessage(drop, box.ScreenBounds));
    }

    /// <summary>
    /// Returns the rewards that the player gets for certain, as many as have room. If there is too little room, the tokens of events are the
    /// last to be left out.
    /// </summary>
    static IEnumerable<DropItem> BesideTheBox(IReadOnlyList<DropItem> drop) =>
        drop.Where(item => item.IsCertain).OrderByDescending(IsToken).Take(DropPlaces - 1).OrderBy(IsToken);

    static bool IsToken(DropItem item) => item.GameItem.HasTag(GameConst.EVENT_TOKEN_TAG_ID);

    TicketFigure Figure(Entity item, string value, FigureMood mood) =>
        new(item.GetPicture(), value, tapped => _messages.Explain(item, tapped), mood) { Name = item.LocalizeName(_texts) };

    bool IsImproved(TransportCharacteristic characteristic) =>
        _truck.TransportUpgrades.GetTransportCharacteristicValue(characteristic)
        > _truck.TransportUpgrades.GetBaseTransportCharacteristicValue(characteristic);

    void ExplainWear(View tapped) => _messages.SendMessage(
        new HintPopupMessage(_texts.Localize("text_vehicle_durability"), _texts.Localize("text_trip_durability_desc"), tapped.ScreenBounds));
}
