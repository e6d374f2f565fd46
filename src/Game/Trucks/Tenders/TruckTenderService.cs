namespace Ostrevia.Game;

/// <summary>The tenders of the bureau and of live events, and the trucks that drive for them. Callers take all prices.</summary>
public interface ITruckTenderService
{
    event Action<Transport, TruckTender> OnTenderStarted;

    /// <summary>The player has paid to end the trip at once; it is still to be claimed.</summary>
    event Action<Transport, TruckTender?> OnTenderAccelerated;

    /// <summary>The trip was claimed.</summary>
    event Action<Transport, TruckTender> OnTenderEnded;

    IReadOnlyList<TruckTender> Tenders { get; }

    /// <summary>Sends the truck on a trip.</summary>
    void StartContract(Transport transport, TruckTender tender);

    void AccelerateTender(Transport transport);

    /// <summary>Notes the tender of a saved trip, without announcing it.</summary>
    void LoadContract(Transport transport, TruckTender tender);

    /// <summary>The tender of a truck, from the start of its trip until that is claimed.</summary>
    TruckTender? GetTender(KeyObject keyObject);

    void SkipCooldown(TruckTender tender);
    IReadOnlyDictionary<Transport, TruckTender> GetActiveTrucks();

    /// <summary>A live event offers the tenders of its <see cref="TenderListMetaBeh"/>.</summary>
    void AddTenderProvider(Entity tenderProvider);

    /// <summary>The provider's tenders go, and their trips end unpaid.</summary>
    void RemoveTenderProvider(Entity tenderProvider);

    IReadOnlyList<Entity> GetTenderProviders();
}

/// <summary>Offers no tender. It announces the trips that a test starts.</summary>
public sealed class StandInTenders : ITruckTenderService
{
    readonly Dictionary<Transport, TruckTender> _trucks = [];

    public event Action<Transport, TruckTender>? OnTenderStarted;
    public event Action<Transport, TruckTender?>? OnTenderAccelerated;
    public event Action<Transport, TruckTender>? OnTenderEnded;

    public IReadOnlyList<TruckTender> Tenders => [];

    public void EndTender(Transport transport)
    {
        OnTenderEnded.CallEach(transport, _trucks[transport]);
        _trucks.Remove(transport);
    }

    public void StartContract(Transport transport, TruckTender tender)
    {
        LoadContract(transport, tender);
        OnTenderStarted.CallEach(transport, tender);
    }

    public void AccelerateTender(Transport transport) => OnTenderAccelerated.CallEach(transport, GetTender(transport.KeyObject));
    public void LoadContract(Transport transport, TruckTender tender) => _trucks[transport] = tender;
    public TruckTender? GetTender(KeyObject keyObject) => _trucks.FirstOrDefault(trip => trip.Key.KeyObject == keyObject).Value;
    public void SkipCooldown(TruckTender tender) { }
    public IReadOnlyDictionary<Transport, TruckTender> GetActiveTrucks() => _trucks;
    public void AddTenderProvider(Entity tenderProvider) { }
    public void RemoveTenderProvider(Entity tenderProvider) { }
    public IReadOnlyList<Entity> GetTenderProviders() => [];
}

public static class TruckTenderServiceRegister
{
    public static void AddTruckTenderService(this ServicesSystem services) => services.Add<ITruckTenderService, StandInTenders>();
}
