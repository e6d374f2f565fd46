namespace Ostrevia.Game;

/// <summary>A place in the reserve hangar or garage.</summary>
public sealed class ReserveSlot
{
    public Transport? Transport { get; private set; }

    public void SetTransport(Transport transport) => Transport = transport;
}

/// <summary>Keeps the vehicles that the player owns beside the fleet.</summary>
public interface ITransportReserveSystem
{
    bool CanPutInReserve(Transport transport);
    bool TryPutInReserve(Transport transport);

    /// <summary>The live list, in the order in which the player has gained them.</summary>
    List<ReserveSlot> GetPlayerSlots(TransportType type);

    /// <summary>The reserve hangar, or the reserve garage, has been built.</summary>
    bool IsReserveHangarBuild(TransportType type);
}

/// <summary>Has only the slots that a test puts into its lists.</summary>
public sealed class StandInReserve : ITransportReserveSystem
{
    readonly List<ReserveSlot> _hangar = [];
    readonly List<ReserveSlot> _garage = [];

    public List<ReserveSlot> GetPlayerSlots(TransportType type) => type is TransportType.Truck ? _garage : _hangar;

    public bool CanPutInReserve(Transport transport) => false;
    public bool TryPutInReserve(Transport transport) => false;
    public bool IsReserveHangarBuild(TransportType type) => false;
}

public static class TransportReserveSystemRegister
{
    public static void AddTransportReserveSystem(this ServicesSystem services) => services.Add<ITransportReserveSystem, StandInReserve>();
}
