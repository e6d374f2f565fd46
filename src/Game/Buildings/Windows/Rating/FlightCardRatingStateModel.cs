namespace Ostrevia.Game;

/// <summary>The look of a rating: on the card of a destination, or beside the order of a building.</summary>
public enum RatingLayout { Flight, Truck }

/// <summary>
/// Shows the best players of the week at one destination or building. Until the player himself has scored there, he sees the prizes instead.
/// Any window can contain this panel.
/// </summary>
public sealed class FlightCardRatingStateModel(RatingLayout layout, IRatingSystem ratings, IDb db, IPlayerData player, IWindowServicesContainer services)
    : ISubscribing
{
    readonly ILocalizationService _texts = services.LocalizationService;
    readonly List<RatingRewardCardModel> _brackets = RatingRewardCardModel.ReadBrackets(db);
    int _ratedId;

    public ObservableBool IsShown { get; } = new();
    public UIViewButtonReceiver BackButton { get; } = new();

    /// <summary>The time until the end of the week. Empty when the week is over, and until the player has scored for the first time.</summary>
    public ObservableString RatingTimer { get; } = new();

    public ObservableBool LoadingStateVisibility { get; } = new();
    public ObservableBool EmptyStateVisibility { get; } = new();
    public ObservableBool ActiveStateVisibility { get; } = new();
    public ObservableCollection<FlightRatingCardModel> RatingCards { get; } = new();
    public ObservableCollection<RatingRewardCardModel> RatingRewardCards { get; } = new();

    /// <summary>The index of the row to which the list scrolls: the player's own row, or the first row when he has none.</summary>
    public AnnoyingInt RatingCardsScroll { get; } = new();

    /// <summary>Tells how to score.</summary>
    public string EmptyStateText => _texts.Localize(layout is RatingLayout.Flight ? "text_top_empty_desc" : "text_top_contract_empty_desc");

    public void Show(Entity rated)
    {
        _ratedId = rated.Id;
        BackButton.Setup(Close);
        IsShown.Value = true;
        UpdateTimer();
        if (ratings.RequestUpdateFlightsRating(_ratedId)) ShowState(isLoading: true, hasRows: false);
        else UpdateCardState();
    }

    public void Close() => IsShown.Value = false;

    public void Subscribe()
    {
        ratings.OnRatingRewardChanged += UpdateCardState;
        services.TimeService.OnPerSecondUpdate += UpdateTimer;
    }

    public void Unsubscribe()
    {
        ratings.OnRatingRewardChanged -= UpdateCardState;
        services.TimeService.OnPerSecondUpdate -= UpdateTimer;
    }

    void UpdateTimer()
    {
        if (!IsShown.Value) return;
        long left = ratings.FinishTime - services.TimeService.NowUtcUnixTime;
        RatingTimer.Value = left > 0 ? _texts.LocalizeTime(left) : "";
    }

    void UpdateCardState()
    {
        if (!IsShown.Value) return;
        var list = ratings.GetRatingList(_ratedId);
        var ranked = list?.GetRanking() ?? [];
        ShowState(list is { Loading: true }, hasRows: ranked.Count > 0);

        RatingRewardCards.Clear();
        if (ranked.Count == 0) _brackets.ForEach(bracket => RatingRewardCards.Add(bracket.Describe(_texts, services.MessageService, layout)));
        RatingCards.Clear();
        RatingRewardCardModel? above = null;
        foreach (var (place, row) in ranked)
        {
            var bracket = _brackets.Find(bracket => bracket.MaxPlace >= place);
            RatingCards.Add(MakeRow(place, row, bracket == above ? null : bracket));
            above = bracket;
        }

        RatingCardsScroll.Value = Math.Max(0, ranked.FindIndex(entry => entry.Row.IsOf(player)));
    }

    void ShowState(bool isLoading, bool hasRows)
    {
        ActiveStateVisibility.Value = hasRows;
        LoadingStateVisibility.Value = isLoading && !hasRows;
        EmptyStateVisibility.Value = !isLoading && !hasRows;
    }

    FlightRatingCardModel MakeRow(int place, RatingInfo info, RatingRewardCardModel? prize)
    {
        var row = new FlightRatingCardModel(place, info.PlayerData.ProfileData, info.IsOf(player), layout)
        {
            Level = $"{_texts.Localize("text_lvl")} {info.PlayerData.ProfileData.Level}",
            RatingPoints = _texts.LocalizeCount(info.Counter),
            Prize = prize?.Describe(_texts, services.MessageService, layout),
        };
        if (!row.IsOwn) row.PlayerButton.Setup(() => services.MessageService.GoToFriend(info.PlayerData, services.WindowQueueController));
        return row;
    }
}
