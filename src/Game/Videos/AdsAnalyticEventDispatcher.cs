/*
 * Passes the stages of a video on to subscribers as events. ADService dispatches the start of a
 * video, then its success or its failure; the ready call comes from ADSProxy, to which
 * ADServiceRegister attaches it.
 */
namespace Ostrevia.Game;

/// <summary>Tells the analytics about videos.</summary>
public interface IAdsAnalyticEventDispatcher
{
    /// <summary>
    /// ADService fills in the request's NetworkName before this is raised, so handlers can read it.
    /// </summary>
    event Action<VideoRequest> ShowRewardEvent;
    event Action<VideoRequest> SuccessShowRewardEvent;
    /// <summary>
    /// The string is the reason, for example "SKIPPED" when the player closes the sponsor window
    /// early.
    /// </summary>
    event Action<VideoRequest, string> FailShowRewardEvent;
    event Action<string> OnAdsReadyEvent;

    void ShowRewardEventDispatch(VideoRequest content);
    void SuccessShowRewardEventDispatch(VideoRequest content);
    void FailShowRewardEventDispatch(VideoRequest content, string reason);
    void OnAdsReadyEventDispatch(string networkName);
}

public sealed class AdsAnalyticEventDispatcher : IAdsAnalyticEventDispatcher
{
    public event Action<VideoRequest>? ShowRewardEvent;
    public event Action<VideoRequest>? SuccessShowRewardEvent;
    public event Action<VideoRequest, string>? FailShowRewardEvent;
    public event Action<string>? OnAdsReadyEvent;

    public void ShowRewardEventDispatch(VideoRequest content) => ShowRewardEvent.CallEach(content);
    public void SuccessShowRewardEventDispatch(VideoRequest content) => SuccessShowRewardEvent.CallEach(content);
    public void FailShowRewardEventDispatch(VideoRequest content, string reason) => FailShowRewardEvent.CallEach(content, reason);
    public void OnAdsReadyEventDispatch(string networkName) => OnAdsReadyEvent.CallEach(networkName);
}
