namespace Ostrevia.Game;

/// <summary>Pays the player for the time in which the game was closed or minimised, through the "welcome back" window.</summary>
public interface IOfflineGenerationService;

public sealed class OfflineGenerationService(
    IOfflineEarnings earnings,
    OfflineGenerationStorageV1 storage,
    IInventoryService inventory,
    IDropViewService dropViews,
    WelcomeBackCards cards,
    IWindowQueueController queue,
    ITimeService time,
    GameState state) : IOfflineGenerationService, IShouldInitializeOnGameLoad
{
    readonly OfflinePeriod[] _periods = [new(OfflineKind.Residential, storage, time), new(OfflineKind.Commercial, storage, time)];
    List<OfflineOffer> _offers = [];

    public int GetPriority() => LoadOrder.Last;

    public Task<LoadingState> Load()
    {
        time.OnEndPause += _ => WelcomeBack();
        WelcomeBack();
        return Task.FromResult(LoadingState.Loaded);
    }

    void WelcomeBack()
    {
        foreach (var period in _periods) period.NoticePause();

        // The earnings are calculated only once, right after the return. A boost that ended during the absence is removed within a second, and
        // a later calculation would leave it out.
        _offers = [.. _periods.Select(earnings.Calculate)];
        foreach (var empty in _offers.Where(offer => offer.Items.Count == 0)) empty.Period.Settle();
        ShowOffers();
    }

    /// <summary>
    /// Shows what the player gets, or closes the window when there is nothing to get. During a tutorial, the earnings wait for the next return.
    /// </summary>
    void ShowOffers()
    {
        _offers.RemoveAll(offer => !offer.IsOpen);

        var window = queue.GetWindowModel<WelcomeBackWindowModel>();
        if (_offers.Count == 0) window?.CloseWindow();
        else if (window is not null) window.Show(MakeCards());
        else if (!state.TutorialIsActive) OpenWindow();
    }

    void OpenWindow()
    {
        var window = new WelcomeBackWindowModel(TakeAll);
        window.Show(MakeCards());
        queue.Show<WelcomeBackWindow, WelcomeBackWindowModel, WelcomeBackWindowViewModel>(window, WindowPlace.InTurn);
    }

    IEnumerable<WelcomeBackCardMultiItemsModel> MakeCards() =>
        _offers.Select(offer => cards.Create(offer, (bonus, context) => TakeWithBonus(offer, bonus, context)));

    void TakeAll()
    {
        foreach (var offer in _offers) Take(offer);
    }

    /// <summary>
    /// Pays the earnings and a bonus. The player may have closed the window before his video ended: then the earnings were paid, and only the
    /// bonus is left. He may also have been away again, so that the same period has earned more.
    /// </summary>
    void TakeWithBonus(OfflineOffer offer, float bonus, IFlowContext context)
    {
        var latest = offer.IsOpen ? _offers.Find(other => other.Period == offer.Period) ?? offer : offer;
        Take(latest);
        Give(latest.GetBonus(bonus), context);
        ShowOffers();
    }

    void Take(OfflineOffer offer)
    {
        if (!offer.IsOpen) return;
        offer.Period.Settle();
        Give(offer.Items, new OfflineGenerationContext());
    }

    void Give(List<IInventoryItem> items, IFlowContext context) => dropViews.WindowDropAsWorld(inventory.AddItems(items, context).ConvertToListDropInfo());
}

public static class OfflineGenerationServiceRegister
{
    public static void AddOfflineGenerationService(this ServicesSystem services)
    {
        services.Add<IOfflineEarnings, OfflineEarnings>();
        services.AddToLoadSequence(services.Add<IOfflineGenerationService, OfflineGenerationService>(services.New<WelcomeBackCards>()));
    }
}
