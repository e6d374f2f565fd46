/*
 * Opens a window with a row of tickets, one for each gift of an offer's chain. Subscribe looks up
 * the chain, listens to it and builds the row; each move of the chain builds the row anew, and
 * each second updates the current gift alone. The window closes itself when the chain is missing,
 * finished or removed. The registration also accepts a message with just an id and turns it into
 * one with the offer.
 */
namespace Ostrevia.Game;

public sealed record RetentionBoxWindowMessage(IOffer Offer);

/// <summary>Shows the gifts of an offer's chain in a row. The window closes after the last gift, and when the offer ends.</summary>
public sealed class RetentionBoxModel(RetentionBoxWindowMessage request, IRewardChainService chains, RetentionRewardServices services)
    : WindowModel, ISubscribing
{
    readonly Entity _entity = request.Offer.OfferEntity;
    IRewardChain? _chain;
    /// <summary>
    /// The one model that Tick updates. The other gifts are either claimed or still to come, and
    /// their state cannot change until the chain moves on, which replaces all models.
    /// </summary>
    RetentionRewardModel? _currentReward;

    public string Caption => _entity.LocalizeName(services.Texts);
    public string Description => _entity.LocalizeDescription(services.Texts);
    public ObservableCollection<RetentionRewardModel> Rewards { get; } = new();

    /// <summary>The index of the gift to which the row scrolls.</summary>
    public AnnoyingInt RewardsScroll { get; } = new();

    public override bool HideHUDElements => true;

    public void Subscribe()
    {
        _chain = chains.GetChain(_entity.Id);
        _chain?.OnCurrentRewardChange += ShowRewards;
        chains.OnChainRemoved += OnChainRemoved;
        services.Time.OnPerSecondUpdate += Tick;
        // Gift ids start at 1 and the scroll index at 0, so gift 3 gives index 2. Without a chain
        // the result would be -1, which Max raises to 0. The value is set here alone, so a claim
        // does not scroll the row.
        RewardsScroll.Value = Math.Max(0, (_chain?.CurrentReward ?? 0) - 1);
        ShowRewards();
    }

    public void Unsubscribe()
    {
        _chain?.OnCurrentRewardChange -= ShowRewards;
        chains.OnChainRemoved -= OnChainRemoved;
        services.Time.OnPerSecondUpdate -= Tick;
    }

    void OnChainRemoved(IRewardChain chain)
    {
        // The service reports the removal of any chain, so chains of other offers have to be
        // ignored.
        if (chain == _chain) CloseWindow();
    }

    void Tick() => _currentReward?.Update();

    void ShowRewards()
    {
        // The pattern fails both for null and for a finished chain, so the code below can rely on
        // a chain with a gift left.
        if (_chain is not { Finished: false } chain)
        {
            CloseWindow();
            return;
        }

        Rewards.Clear();
        foreach (var item in chain.GetItems())
        {
            var reward = new RetentionRewardModel(chain, item, services, CloseWindow);
            if (item.Id == chain.CurrentReward) _currentReward = reward;
            Rewards.Add(reward);
        }
    }
}

public sealed class RetentionBoxWindow : WindowView
{
    public readonly Label Description = Labels.Body(align: TextAlign.Centre);
    public readonly PoolViewProvider<RetentionRewardView> Rewards;
    public readonly ScrollView Scroll;

    public RetentionBoxWindow() : base(Frames.Popup("", 1760))
    {
        var row = new Row { Align = Corner.BottomLeft };
        Rewards = new(row, () => new RetentionRewardView());
        // The row is as high as the tallest ticket, the one that can be claimed, so the tickets do
        // not change the window's height when they grow.
        Scroll = new ScrollView(row) { Height = RetentionRewardView.BigHeight, Overhang = new(14, 16, 14, 16) };
        Body.Add(Description, Scroll);
    }
}

public sealed class RetentionBoxViewModel : ZCViewBinder<RetentionBoxModel, RetentionBoxWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Title.Text = Model.Caption;
        View.Description.Text = Model.Description;
        return
        [
            new ViewBinder<RetentionRewardModel, RetentionRewardView, RetentionRewardViewModel>(Model.Rewards, View.Rewards),
            new ObservableBinder<int>(Model.RewardsScroll, View.Scroll.ScrollTo),
        ];
    }
}

public static class RetentionBoxRegister
{
    public static void AddRetentionBoxWindow(this ServicesSystem services)
    {
        services.Add(services.New<RetentionRewardServices>());
        services.AddWindow<RetentionBoxWindowMessage, RetentionBoxWindow, RetentionBoxModel, RetentionBoxViewModel>(WindowPlace.InTurn);

        var messages = services.Get<IMessageService>();
        var offers = services.Get<IOfferService>();
        messages.AddListener<RetentionBoxIdWindowMessage>(message =>
        {
            // An id without an offer is dropped silently, and no window opens.
            if (offers.GetOfferById(message.RewardChainId) is { } offer) messages.SendMessage(new RetentionBoxWindowMessage(offer));
        });
    }
}
