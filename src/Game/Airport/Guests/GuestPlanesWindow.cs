namespace Ostrevia.Game;

/// <summary>Shows the four places for guests. The player can accept new guests, and can see where the other guests are.</summary>
public sealed class GuestPlanesModel : WindowModel, ISubscribing
{
    readonly IGuestAircraftService _guests;
    readonly IParkingSystem _stands;
    readonly IParkingPopupSystem _popups;
    readonly ITraceableService _camera;
    readonly ITimeService _timeService;

    public GuestPlanesModel(
        IGuestAircraftService guests,
        IParkingSystem stands,
        IParkingPopupSystem popups,
        ITraceableService camera,
        ITimeService timeService,
        IDropProviderService dropProviders,
        ILocalizationService texts,
        IMessageService messages)
    {
        _guests = guests;
        _stands = stands;
        _popups = popups;
        _camera = camera;
        _timeService = timeService;
        foreach (var slot in guests.GuestAircrafts) Cards.Add(new(slot, OnButton, dropProviders, texts, messages));
    }

    public ObservableCollection<GuestCardModel> Cards { get; } = new();

    public void Subscribe()
    {
        foreach (var card in Cards.CollectionElements) card.Subscribe();
    }

    public void Unsubscribe()
    {
        foreach (var card in Cards.CollectionElements) card.Unsubscribe();
    }

    void OnButton(GuestAircraft aircraft)
    {
        switch (aircraft.State.Value)
        {
            case GuestAircraftState.Approaching when _stands.GetAvailableParking(aircraft.AircraftEntity) is null:
                _popups.ShowPopupNoStandWithOrlena("text_no_free_stand_guest", CloseWindow);
                break;
            case GuestAircraftState.Approaching:
                _guests.Accept(aircraft, OnAcceptAircraft);
                break;
            case GuestAircraftState.RequestedLanding or GuestAircraftState.StartDescent:
                _popups.ShowPopupNoFreeRunway(aircraft.AircraftEntity, CloseWindow);
                break;
            default:
                CloseWindow();
                if (aircraft.KeyObject is { } keyObject) _camera.TraceThis(keyObject);
                break;
        }
    }

    /// <summary>
    /// Called when the player has accepted a guest. If it is his first guest, the window closes, so that he can watch the landing. But while
    /// all his own stands are occupied, the window stays open, and the camera does not follow the guest.
    /// </summary>
    void OnAcceptAircraft(GuestAircraft aircraft)
    {
        aircraft.ShouldTrace = _timeService.NowUtcUnixTime;
        if (!_guests.IsFirstGuestAircraft) return;
        if (_stands.FindEmptyParking(TransportType.Aircraft) is null) _guests.SaveFirstGuestFlight();
        else CloseWindow();
    }
}

public sealed class GuestPlanesWindow : WindowView
{
    public readonly PoolViewProvider<GuestCardView> Cards;

    public GuestPlanesWindow() : base(Frames.Popup("caption_transit_flights", 1620))
    {
        var row = new Row { Spacing = 20, Align = Corner.Middle };
        Cards = new(row, () => new GuestCardView());
        Body.Add(Labels.Body("text_transit_flights_desc", TextAlign.Centre), row);
    }
}

public sealed class GuestPlanesViewModel : ZCViewBinder<GuestPlanesModel, GuestPlanesWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() => [new ViewBinder<GuestCardModel, GuestCardView, GuestCardViewModel>(Model.Cards, View.Cards)];
}
