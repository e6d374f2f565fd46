using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>What the cards ask their window to do.</summary>
/// <param name="Leave">closes the windows of the airport when the player goes elsewhere</param>
public sealed record FlightCardActions(Action<FlightInfo> Board, Action<FlightInfo> Claim, Action Leave);

/// <summary>The services that the cards of the destinations need.</summary>
public sealed record FlightCardServices(
    IDb Db,
    ILocalizationService Texts,
    IMessageService Messages,
    IInventoryService Inventory,
    IGameConditionsService Conditions,
    IAircraftFlightService Flights,
    IMasteringService Mastering,
    OrderRewards Rewards,
    Func<RatingLayout, FlightCardRatingStateModel> MakeRating);

/// <summary>
/// The card of a destination. The destination is locked, or has an order that needs passengers, or has a filled order that can be claimed.
/// </summary>
public sealed class FlightCardModel2
{
    const int MostStars = 5;

    readonly Transport? _aircraft;
    readonly FlightCardActions _actions;
    readonly FlightCardServices _services;

    /// <param name="aircraft">null while no aircraft is chosen</param>
    public FlightCardModel2(FlightInfo flight, Transport? aircraft, FlightCardActions actions, FlightCardServices services)
    {
        Flight = flight;
        _aircraft = aircraft;
        _actions = actions;
        _services = services;
        RatingStateModel = services.MakeRating(RatingLayout.Flight);
        Content = new(Describe());
        MasteringButton.Setup(() => Messages.SendMessage(new OpenBattlePassWindowMessage(FLIGHTS_BATTLE_PASS)));
        RatingButton.Setup(() =>
        {
            actions.Leave();
            Messages.SendMessage(new RatingsWindowMessage(Destination));
        });
    }

    public FlightInfo Flight { get; }
    public ObservableValue<FlightCardContent> Content { get; }
    public FlightCardState CardState => Content.Value.State;
    public UIViewButtonReceiver MasteringButton { get; } = new();

    /// <summary>Opens the ratings of all destinations.</summary>
    public UIViewButtonReceiver RatingButton { get; } = new();

    /// <summary>The best players of the week at this destination. They cover the card while they are shown.</summary>
    public FlightCardRatingStateModel RatingStateModel { get; }

    public UiViewRectTransformProvider ButtonRectTransformProvider { get; } = new();

    /// <summary>Draws the player's attention to the card: each time this is set to true, the card plays an animation.</summary>
    public AnnoyingBool CardAnimation { get; } = new();

    Entity Destination => Flight.FlightEntity;
    ILocalizationService Texts => _services.Texts;
    IMessageService Messages => _services.Messages;

    public void Refresh() => Content.Value = Describe();

    /// <summary>Shows the rating on the card itself. Nothing in the game uses this method at present.</summary>
    public void OnRatingButtonClick() => RatingStateModel.Show(Destination);

    FlightCardContent Describe()
    {
        var card = new FlightCardContent(Flight, FlightCardState.Disable, Destination.LocalizeName(Texts));
        var unmet = _services.Conditions.GetUnreachedAccessibilityConditions(Destination);
        if (unmet.Count > 0 || Flight.CurrentOrder is not { } order) return unmet.Aggregate(card, WithRequirement);

        card = WithMastering(card) with { Rewards = [.. Rewards()] };
        if (order.IsComplete())
            return card with { State = FlightCardState.Complete, ButtonText = Texts.Localize(BTN_CLAIM), OnButton = () => _actions.Claim(Flight) };

        return card with
        {
            State = FlightCardState.InProgress,
            Duration = Destination.Get<Generation>() is { } generation
                ? Texts.LocalizeTimeWithoutZeros(TransportTools.GetContractDuration(_aircraft, generation.Interval)).Trim()
                : "",
            IsShortened = IsUpgraded(TransportCharacteristic.Speed),
            Passengers = [.. order.Progress.Where(row => row.Missing > 0).Select(row => Figure(row.ResourceEntity, row.Missing))],
            Costs = [.. Costs()],
            ButtonText = Texts.Localize(_aircraft is null ? "btn_select_plane" : "text_btn_to_board"),
            OnButton = () => _actions.Board(Flight),
        };
    }

    FlightCardContent WithRequirement(FlightCardContent card, BaseConditions.Condition unmet)
    {
        if (unmet.ConditionId is GameConditionType.PlayerLevel)
            return card with { RequiredLevelText = $"{Texts.Localize("text_hud_lvl")} {unmet.ValueIntFirst}" };
        if (unmet.GetRequiredBuilding(_services.Db) is not { } building) return card;
        return card with
        {
            RequiredBuilding = new(building.GetPicture(), "", _ => ShowBuilding()) { Name = building.LocalizeNameAndLevel(Texts) },
            ButtonText = Texts.Localize(BTN_SHOW_ME),
            OnButton = ShowBuilding,
        };

        void ShowBuilding()
        {
            _actions.Leave();
            Messages.SendMessage(new BuildBuildingRedirectMessage(building));
        }
    }

    FlightCardContent WithMastering(FlightCardContent card)
    {
        if (_services.Mastering.GetMastering(Destination)?.GetCurrentLevel() is not { } level) return card;
        if (level.Level >= MostStars) return card with { Stars = MostStars, Mastering = new("MAX", 1) };
        int done = Math.Max(_services.Flights.GetFlightCount(Destination.Id) - level.StartCount, 0);
        int all = level.EndCount - level.StartCount;
        return card with { Stars = level.Level, Mastering = new($"{done.Grouped()}<size=-4>/{all.Grouped()}</size>", Shares.Ratio(done, all)) };
    }

    /// <summary>Returns the costs: fuel, wear, and the first of the other items.</summary>
    IEnumerable<TicketFigure> Costs()
    {
        var needs = TransportTools.GetRequirementItems(_aircraft, Destination);
        if (needs.Find(need => need.Entity.Id == AIRCRAFT_OIL_ID) is { Count: > 0 } fuel)
        {
            bool isSaving = IsUpgraded(TransportCharacteristic.Fuel) && _services.Inventory.GetItemCount(fuel.Entity) > fuel.Count;
            var figure = Need(fuel.Entity, fuel.Count);
            yield return isSaving ? figure with { Mood = FigureMood.Improved } : figure;
        }

        if (Destination.Get<RepairAndDamage>() is { DamageValue: > 0 and var wear })
            yield return new(Assets.Picture("IconsClean/Ico_Durability"), $"{wear}", ExplainWear, MoodOf(_aircraft is null || _aircraft.Health > wear));

        if (needs.Find(need => need.Entity.Id is not (AIRCRAFT_OIL_ID or PASSENGERS_ID)) is { } item)
            yield return Need(item.Entity, item.Count) with { Explain = _ => Messages.SendMessage(new ItemInfoMessage(item.Entity, _actions.Leave)) };
    }

    /// <summary>
    /// Returns what the order pays for certain: coins, experience and tokens. One box stands for everything else that it may pay. Tokens that
    /// the next landing brings stand beside them until the order is filled.
    /// </summary>
    IEnumerable<TicketFigure> Rewards()
    {
        var possible = _services.Rewards.Preview(Flight);
        int[] shownTags = [MONEY_TAG_ID, EXPERIENCE_TAG_ID, EVENT_TOKEN_TAG_ID];
        var shown = possible.FindAll(item => item.IsCertain && item.GameItem.HasTagFromList(shownTags));
        foreach (var same in shownTags.SelectMany(tag => shown.Where(item => item.GameItem.HasTag(tag))).GroupBy(item => item.GameItem))
        {
            int count = same.Sum(item => _services.Rewards.Boosted(item).Count);
            yield return Figure(same.Key, count, count > same.Sum(item => item.Count) ? FigureMood.Improved : FigureMood.Usual);
        }

        if (!Flight.IsComplete())
            foreach (var token in _services.Rewards.PreviewLandingTokens(Flight)) yield return Figure(token.GameItem, token.Count);

        if (shown.Count < possible.Count) yield return new(Assets.Picture(PossibleRewardsModel.BoxIcon), "", ShowAll);

        void ShowAll(View box) => Messages.SendMessage(new PossibleRewardsMessage(possible.ConvertAll(_services.Rewards.Boosted), box.ScreenBounds));
    }

    static FigureMood MoodOf(bool isEnough) => isEnough ? FigureMood.Usual : FigureMood.Short;

    /// <summary>Returns a cost. Its number is always written, and it is red when the player has too few.</summary>
    TicketFigure Need(Entity item, int count) =>
        Figure(item, count, MoodOf(_services.Inventory.CanTakeItem(item, count))) with { Value = Texts.LocalizeCount(count) };

    /// <summary>Returns an item with its count. A count of 1 is not written.</summary>
    TicketFigure Figure(Entity item, int count, FigureMood mood = FigureMood.Usual) =>
        new(item.GetPicture(), count > 1 ? Texts.LocalizeCount(count) : "", tapped => Messages.Explain(item, tapped), mood)
        {
            Name = item.LocalizeName(Texts),
        };

    bool IsUpgraded(TransportCharacteristic characteristic) => _aircraft?.TransportUpgrades.GetTransportCharacteristicValue(characteristic) > 0;

    void ExplainWear(View tapped) => Messages.SendMessage(
        new HintPopupMessage(Texts.Localize("text_vehicle_durability"), Texts.Localize("text_flights_durability_desc"), tapped.ScreenBounds));
}
