namespace Ostrevia.Game;

public enum RewardState
{
    Claimed,

    /// <summary>The gift can be claimed now.</summary>
    Complete,

    /// <summary>The gift is the next one, but the player still has to wait for it.</summary>
    Next,

    /// <summary>Another gift comes before this one.</summary>
    ComingSoon,
}

public sealed record RetentionRewardServices(ITimeService Time, ILocalizationService Texts, IMessageService Messages, IADSButtonProvider Videos);

/// <summary>A gift of a chain. When the chain moves on, a new model is created.</summary>
public sealed class RetentionRewardModel
{
    readonly IRewardChain _chain;
    readonly RetentionRewardServices _services;

    /// <param name="closeWindow">
    /// is called when the player has claimed the gift without a video, and goes from the reward to the warehouse
    /// </param>
    public RetentionRewardModel(IRewardChain chain, RewardsChainTimeBehavior.Item item, RetentionRewardServices services, Action closeWindow)
    {
        _chain = chain;
        _services = services;
        Item = item;
        InfoButton.Setup(button => services.Messages.Explain(item.Reward, button));
        ClaimButton.Setup(() => Claim(withAds: false, closeWindow));

        var video = new VideoRequest(AdvPlace.RetentionReward, item.Reward, item.Amount);
        AdButton = new(video, () => Claim(withAds: true), services.Videos, services.Time, services.Texts);
        Update();
    }

    public RewardsChainTimeBehavior.Item Item { get; }
    public string ItemName => Item.Reward.LocalizeName(_services.Texts);
    public string CountText => Item.Amount > 1 ? _services.Texts.LocalizeCount(Item.Amount) : "";
    public bool LeftLineVisibility => Item.Id != 1;
    public bool RightLineVisibility => Item.Id != _chain.GetItems().Count;

    public ObservableValue<RewardState> State { get; } = new(RewardState.ComingSoon);
    public ObservableString Timer { get; } = new();
    public UIViewButtonReceiver InfoButton { get; } = new();
    public UIViewButtonReceiver ClaimButton { get; } = new();
    public VideoButtonModel AdButton { get; }

    public void Update()
    {
        Timer.Value = _services.Texts.LocalizeTime(Math.Max(0, _chain.CurrentRewardTime - _services.Time.NowUtcUnixTime)).Trim();
        State.Value = Item.Id.CompareTo(_chain.CurrentReward) switch
        {
            < 0 => RewardState.Claimed,
            > 0 => RewardState.ComingSoon,
            _ => _chain.CanClaimCurrentReward(withAds: false) ? RewardState.Complete : RewardState.Next,
        };
    }

    /// <summary>Claims the gift. A video for this gift may end after the chain has moved on, and must not claim the next gift.</summary>
    void Claim(bool withAds, Action? closeWindow = null)
    {
        if (_chain.CurrentReward == Item.Id) _chain.ClaimCurrentReward(withAds, closeWindow);
    }
}
