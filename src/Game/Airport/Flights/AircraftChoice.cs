namespace Ostrevia.Game;

/// <summary>Finds an aircraft for a destination: one that stands ready, one from the reserve or the warehouse, or one in the shop.</summary>
public sealed class AircraftChoice(
    ITransportSystem transports,
    IParkingSystem parkings,
    IFleetWindows windows,
    IDb db,
    IMessageService messages,
    ILocalizationService texts)
{
    const string NoAircraftWindowName = "dont_have_aircrafts";

    Func<Entity, Redirect?>? _findOwnAircraft;

    /// <summary>
    /// Sets the function that finds an aircraft in the reserve or the warehouse. The function uses the service that opens the hangar's window,
    /// and that service uses this class. So the constructor cannot ask for the function.
    /// </summary>
    public void SetDependency(Func<Entity, Redirect?> findOwnAircraft) => _findOwnAircraft = findOwnAircraft;

    public void Offer(FlightInfo flight, Action<Transport> onChosen)
    {
        var aircraft = transports.GetTransports(TransportType.Aircraft);
        var suitable = aircraft.FindAll(flight.IsOpenTo);
        var idle = suitable.FindAll(each => each.Contract.Value is null);

        // While all suitable aircraft are away, an aircraft from the reserve or the warehouse helps only if there is a stand for it.
        bool canFetchOne = suitable.Count == 0 || aircraft.Count < parkings.GetParkingsAmount(TransportType.Aircraft);
        if (idle.Count > 0) messages.SendMessage(new SelectAircraftMessage(idle, onChosen));
        else if (canFetchOne && _findOwnAircraft!(flight.FlightEntity) is { } own)
        {
            windows.CloseAll(TransportType.Aircraft);
            own.Go();
        }
        else if (suitable.Count > 0) messages.SendMessage(new OkPopupKeyMessage("text_no_suitable_plane_for_flight", NoAircraftWindowName));
        else OfferFromShop(flight);
    }

    /// <summary>
    /// Offers to show the player an aircraft in the shop that can fly to the destination. He has no such aircraft, so waiting would not help.
    /// </summary>
    void OfferFromShop(FlightInfo flight)
    {
        var model = db.AircraftsFlightContainer.GetAircraftsByFlight(flight.FlightEntity)[0];
        string text = texts.LocalizeFormat("text_flight_needs_aircraft", flight.FlightEntity.LocalizeName(texts));
        var showMe = AttentionPopupButtonContent.ShowMe(texts, () =>
        {
            windows.CloseAll(TransportType.Aircraft);
            messages.SendMessage(new ShowShopEntityMessage(model));
        });
        messages.SendMessage(new TwoButtonsAttentionPopupMessage(text, showMe, new(), NoAircraftWindowName));
    }
}
