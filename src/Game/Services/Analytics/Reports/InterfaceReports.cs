/*
 * Forwards what happens in the interface to the tables gui_events, ads, friends and fps. The
 * constructor ties each source to a small method that builds the fields and stores the event at
 * once. Windows are told apart by the interfaces that their model implements. The frame rate has
 * no event of its own: a countdown, lowered each second, decides when its values are read.
 */
namespace Ostrevia.Game;

/// <summary>Reports what the player sees and does: windows, lessons, videos and friends, and how smoothly the game runs.</summary>
public sealed class InterfaceReports
{
    const int FpsPeriod = 60, FirstFpsDelay = 10;

    readonly IAnalytic _analytic;
    readonly IFriendsSystem _friends;
    readonly IAnalyticFps _fps;
    int _secondsToFps = FirstFpsDelay;

    public InterfaceReports(
        IAnalytic analytic,
        ITutorialSystemEventDispatcher tutorials,
        IPlayerLevelDispatcher levels,
        IWindowQueueController windows,
        IAdsAnalyticEventDispatcher videos,
        IFriendsAnalyticEventDispatcher friendDeeds,
        IFriendsSystem friends,
        IAnalyticFps fps,
        ITimeService time)
    {
        _analytic = analytic;
        _friends = friends;
        _fps = fps;

        tutorials.OnActiveTutorialStep += step => ReportNamed("tutorial", step);
        levels.OnNewLevel += level => Report("levelUp", $"{level}");
        windows.OnWindowActivated += window => OnOpened(window.GetModel());
        windows.OnWindowDeactivated += window => OnClosed(window.GetModel());

        videos.ShowRewardEvent += video => ReportVideo("start", video);
        videos.SuccessShowRewardEvent += video => ReportVideo("get_reward", video);
        videos.FailShowRewardEvent += (video, reason) => ReportVideo("fail", video, reason);
        videos.OnAdsReadyEvent += network => analytic.Add(PortTable.ads, ("network", network), ("status", "ready"));

        friendDeeds.SendRequestEvent += friend => ReportFriend("send_request", friend);
        friendDeeds.AddFriendEvent += friend => ReportFriend("add_friend", friend);
        friendDeeds.DeleteFriendEvent += friend => ReportFriend("delete_friend", friend);
        friendDeeds.SendGiftEvent += friend => ReportFriend("send_gift", friend);
        friendDeeds.VisitEvent += friend => ReportFriend("visit", friend);

        time.OnPerSecondUpdate += ReportFpsWhenDue;
    }

    /// <summary>
    /// The checks do not exclude each other, so a model with several of these interfaces causes
    /// several events.
    /// </summary>
    void OnOpened(WindowModel model)
    {
        if (model is IAnalyticWindowNameProvider named) ReportNamed("popup", named.AnalyticWindowName);
        if (model is IAnalyticStartEventWindowProvider { FirstShow: true } start)
        {
            // Done before the report and apart from it, so the first show is used up even when
            // EventId is empty and ReportNamed drops the event.
            start.SetFirstShow(false);
            ReportNamed("eventWindow", start.EventId);
        }

        if (model is IAnalyticRateGameWindowProvider) Report("rateGame");
        if (model is IAnalyticOfferWindowProvider offer) Report("open", $"{offer.OfferId}");
    }

    void OnClosed(WindowModel model)
    {
        if (model is IAnalyticOfferWindowProvider { GetReward: true } offer) Report("getReward", $"{offer.OfferId}");
    }

    /// <summary>Reports something that has a name, such as a window. Nothing is reported when the name is empty.</summary>
    void ReportNamed(string kind, string name)
    {
        if (!string.IsNullOrEmpty(name)) Report(kind, name);
    }

    void Report(string kind, string? details = null) => _analytic.Add(PortTable.gui_events, ("event", kind), ("details", details));

    /// <summary>
    /// Without an entity, reward_type is an empty text and stays in the event, while empty details
    /// are left out.
    /// </summary>
    void ReportVideo(string status, VideoRequest video, string details = "") => _analytic.Add(
        PortTable.ads,
        ("network", video.NetworkName),
        ("status", status),
        ("reward_type", $"{video.Entity?.Id}"),
        ("reward_num", video.Count),
        ("details", Analytic.UnlessEmpty(details)));

    void ReportFriend(string action, string friendId) =>
        _analytic.Add(PortTable.friends, ("action", action), ("guid_friend", friendId), ("total_friends", _friends.FriendsData.Friends.Count));

    /// <summary>
    /// The countdown goes on below zero until measuring has started. If that happens after 25
    /// seconds, the first report comes at the next tick, without another 10 seconds of delay, and
    /// the following one 60 ticks later.
    /// </summary>
    void ReportFpsWhenDue()
    {
        if (--_secondsToFps > 0 || !_fps.Measuring) return;
        _secondsToFps = FpsPeriod;
        // The casts cut off fractions, so 59.9 becomes 59. Minimum and maximum cover the whole
        // time since measuring started, the average only the last finished period of about five
        // seconds.
        _analytic.Add(PortTable.fps, ("minFps", (int)_fps.MinFPS), ("maxFps", (int)_fps.MaxFPS), ("avgFps", (int)_fps.AverageFPS));
    }
}
