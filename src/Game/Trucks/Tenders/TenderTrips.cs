namespace Ostrevia.Game;

/// <summary>Sends trucks on their trips, and collects what they bring.</summary>
public sealed class TenderTrips(
    TripChecks checks,
    IFleetWindows windows,
    ITruckTenderService tenders,
    ICargoStorageController cargoStorage,
    IContractService contracts,
    ITripService trips,
    IMessageService messages,
    IUISoundsSystem sounds,
    IMoveCameraToFocus camera)
{
    /// <summary>Sends a truck on its trip. Before that, the player may have to answer questions.</summary>
    public void Start(Transport truck, TruckTender tender)
    {
        if (RefuseTrip(truck, tender)) return;
        checks.ConfirmLastTrip(truck, tender.TenderEntity, () =>
        {
            if (cargoStorage.CheckCargoStorageEnoughPlaceOnStartContract(truck, tender, CloseAllWindows, Begin)) Begin();
        });

        void Begin() => StartContract(truck, tender);
    }

    public void Collect(Transport truck, View button)
    {
        if (truck.Contract.Value is not { } trip || !trip.IsCompleted()) return;
        var tender = tenders.GetTender(truck.KeyObject);
        if (tender is null || cargoStorage.CheckCargoStorageEnoughPlaceOnFinishContract(truck, tender, CloseAllWindows, Finish)) Finish();

        void Finish()
        {
            trips.PutTransportOnStand(truck.KeyObject);
            contracts.ClaimDropWindow(trip, button, new ClaimDropTender { TenderId = tender?.TenderEntity.Id ?? 0 });
        }
    }

    /// <summary>Ends a trip at once. The player has already paid for this.</summary>
    public void Accelerate(Transport truck) => tenders.AccelerateTender(truck);

    /// <summary>Whether something prevents the trip. The player is then told what it is.</summary>
    bool RefuseTrip(Transport truck, TruckTender tender)
    {
        if (checks.RefuseUnderWay(truck) || checks.RefuseWornOut(truck)) return true;
        if (!tender.IsOpen || !tenders.Tenders.Contains(tender))
        {
            messages.SendMessage(new OkPopupKeyMessage("text_cannot_complete_action", "cannot_complete_action"));
            return true;
        }

        return checks.RefuseWithoutItems(truck, TransportTools.GetRequirementItems(truck, tender.TenderEntity), () => Start(truck, tender));
    }

    /// <summary>
    /// Starts a trip. The method first checks once more whether the trip is possible, since the player may have taken long to answer a
    /// question.
    /// </summary>
    void StartContract(Transport truck, TruckTender tender)
    {
        var trip = tender.TenderEntity;
        if (RefuseTrip(truck, tender) || !checks.TryPay(truck, trip, TransportTools.GetRequirementItems(truck, trip))) return;
        tenders.StartContract(truck, tender);
        sounds.PlayTenderStart();
        CloseAllWindows();
        camera.MoveTo(truck.KeyObject);
    }

    void CloseAllWindows() => windows.CloseAll(TransportType.Truck);
}
