namespace Ostrevia.Game;

/// <summary>Guides the player through several taps.</summary>
public interface IComplexRedirectSystem
{
    /// <summary>
    /// Shows a guest aircraft on its stand. If no guest is there, shows the radar, and then the button that accepts a guest. An earlier
    /// guidance ends.
    /// </summary>
    /// <param name="kind">null for any kind of guest</param>
    void AcceptGuestAircraft(Entity? kind = null);
}

/// <summary>
/// Plays each guidance as a sequence of steps. The sequence waits for the player's taps. It ends without a message when he does something else.
/// </summary>
public sealed class ComplexRedirectSystem(
    VisitorSteps visitors,
    RedirectRunner runner,
    IWindowQueueController windows,
    IMessageService messages,
    ITimeService time) : IComplexRedirectSystem
{
    const float PollSeconds = 0.5f;

    IEnumerator<float>? _walkthrough;
    float _secondsToWait;

    WindowModel? TopWindow => windows.TopWindow?.GetModel();

    public void AcceptGuestAircraft(Entity? kind = null)
    {
        Stop();
        if (visitors.GuestAircraftOnStand(kind) is { } showParked) runner.Run(showParked);
        else if (runner.Run(visitors.Radar())) Start(AcceptInRadarWindow(kind));
    }

    IEnumerator<float> AcceptInRadarWindow(Entity? kind)
    {
        // Windows that have come by themselves are closed before the player sees the radar.
        while (TopWindow is not (null or GuestPlanesModel)) yield return PollSeconds;
        while (TopWindow is null) yield return PollSeconds;
        if (TopWindow is not GuestPlanesModel radar) yield break;

        var cards = radar.Cards.CollectionElements;
        var offers = cards.Where(card => card.GuestAircraft is { State.Value: GuestAircraftState.Approaching }).ToList();
        var offer = offers.Find(card => card.GuestAircraft!.AircraftEntity == kind) ?? offers.FirstOrDefault();
        PointAt(offer ?? cards.FirstOrDefault(), radar);
        if (offer?.GuestAircraft is not { } guest) yield break;

        while (TopWindow == radar && guest.State.Value is GuestAircraftState.Approaching) yield return PollSeconds;
        if (TopWindow == radar) PointAt(cards.FirstOrDefault(card => card.GuestAircraft == guest), radar);
    }

    void PointAt(GuestCardModel? card, WindowModel window)
    {
        if (card is not null) messages.SendMessage(new ShowArrowOnButtonMessage(ArrowType.Left, card.AcceptButtonRectTransformProvider, window));
    }

    void Start(IEnumerator<float> walkthrough)
    {
        _walkthrough = walkthrough;
        _secondsToWait = 0;
        time.OnFrameUpdate += Update;
    }

    void Stop()
    {
        _walkthrough = null;
        time.OnFrameUpdate -= Update;
    }

    void Update(float seconds)
    {
        _secondsToWait -= seconds;
        if (_secondsToWait > 0 || _walkthrough is not { } walkthrough) return;
        if (walkthrough.MoveNext()) _secondsToWait = walkthrough.Current;
        else Stop();
    }
}
