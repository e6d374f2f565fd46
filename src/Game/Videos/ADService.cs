namespace Ostrevia.Game;

/// <summary>Shows videos for which the player is rewarded.</summary>
public interface IADService
{
    bool IsAvailable();

    /// <summary>
    /// Shows a video. If no video can begin, a popup says why, and neither callback is called. Nothing happens while another video is shown.
    /// </summary>
    void TryShowVideo(VideoRequest content, Action? onSuccess, Action? onFail);
}

/// <summary>Says for which reward a video is watched.</summary>
/// <param name="Entity">the item that the player gets</param>
public sealed record VideoRequest(AdvPlace Place, Entity? Entity = null, int Count = 0)
{
    /// <summary>The source that shows the video, for the analytics. <see cref="ADService"/> sets this value.</summary>
    public string NetworkName { get; set; } = "";
}

public sealed class ADService(
    ADSProxy proxy,
    ADSCooldownController cooldowns,
    ADSLimitController limits,
    IGameParams gameParams,
    IMessageService messages,
    IAdsAnalyticEventDispatcher analytics,
    ITimeService time) : IADService
{
    /// <summary>
    /// How long a source may take to show a video, in seconds of the game's clock. After this time the video counts as failed, so that the wait
    /// screen always disappears. The game's clock stands still while the window is minimised, and so do videos.
    /// </summary>
    const float LongestVideo = 90;

    Showing? _showing;

    public bool IsAvailable() => gameParams.Advertising && proxy.IsReady();

    public void TryShowVideo(VideoRequest content, Action? onSuccess, Action? onFail)
    {
        if (_showing is not null) return;
        if (!IsAvailable())
            messages.SendMessage(new OkPopupKeyMessage("text_ads_not_available", "ads_not_available"));
        else if (cooldowns.IsOnCooldown(content.Place))
            messages.SendMessage(new TimerAttentionPopupKeyMessage("text_ads_cooldown", cooldowns.GetCooldownTime(content.Place), "ads_cooldown"));
        else if (!proxy.IsLoaded())
            messages.SendMessage(new OkPopupKeyMessage("text_ads_loading", "ads_not_available"));
        else
            ShowVideo(new(content, onSuccess, onFail));
    }

    void ShowVideo(Showing showing)
    {
        Log.Info("Ads: Show video: ");
        Log.Info($"Ads: Item: {showing.Content.Entity?.Id}");
        _showing = showing;
        showing.Content.NetworkName = proxy.GetNetworkName();
        showing.TimeOut.OnComplete += () => AdvFailed(showing, "Ads timed out.");
        time.AddTimer(showing.TimeOut);
        analytics.ShowRewardEventDispatch(showing.Content);
        messages.SendMessage(new WaitScreenBlockMessages(true));
        proxy.ShowVideo(() => AdvComplete(showing), reason => AdvFailed(showing, reason));
    }

    void AdvComplete(Showing showing)
    {
        if (!TryEnd(showing)) return;
        limits.IncCounter(showing.Content.Place);
        cooldowns.SetCooldown(showing.Content.Place);
        analytics.SuccessShowRewardEventDispatch(showing.Content);
        showing.OnSuccess.CallEach();
    }

    void AdvFailed(Showing showing, string reason)
    {
        if (!TryEnd(showing)) return;
        analytics.FailShowRewardEventDispatch(showing.Content, reason);
        showing.OnFail.CallEach();
    }

    /// <summary>Ends a video and hides the wait screen. False when the video had already ended.</summary>
    bool TryEnd(Showing showing)
    {
        if (!ReferenceEquals(_showing, showing)) return false;
        _showing = null;
        time.RemoveTimer(showing.TimeOut);
        messages.SendMessage(new WaitScreenBlockMessages(false));
        return true;
    }

    sealed record Showing(VideoRequest Content, Action? OnSuccess, Action? OnFail)
    {
        public BaseTimer TimeOut { get; } = new() { TimeLeft = LongestVideo };
    }
}

public static class ADServiceRegister
{
    public static void AddADService(this ServicesSystem services)
    {
        var proxy = new ADSProxy(services.New<SponsorAds>());
        proxy.AdsReadyEvent += services.Get<IAdsAnalyticEventDispatcher>().OnAdsReadyEventDispatch;
        var cooldowns = services.New<ADSCooldownController>();
        var limits = services.New<ADSLimitController>();
        services.Add<IADService, ADService>(proxy, cooldowns, limits);
        services.Add<IADSButtonProvider, ADSButtonProvider>(proxy, cooldowns, limits);
    }
}
