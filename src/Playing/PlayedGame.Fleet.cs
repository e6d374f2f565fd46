namespace Ostrevia.Playing;

// Gives vehicles and stands to a played game.
public sealed partial class PlayedGame
{
    public IReadOnlyList<Transport> Fleet => Get<ITransportSystem>().Transports.CollectionElements;

    /// <summary>Puts a new aircraft or truck on a stand, free of charge. If the fleet is full, the next stand is built first.</summary>
    public Transport GiveVehicle(Thing model)
    {
        var entity = Entity(model);
        var fleet = Get<ITransportSystem>();
        var type = fleet.GetTransportType(entity);
        if (fleet.GetTransportAmountByType(type) >= Get<IParkingSystem>().GetParkingsAmount(type)) BuildStand(type);

        Transport? bought = null;
        Do(() => Get<ITransportSeller>().Buy(entity, (_, transport) => bought = transport, null, null));
        return bought ?? throw new InvalidOperationException($"There is no stand for {entity}.");
    }

    /// <summary>Puts a new vehicle into the reserve, which must have a free place.</summary>
    public Transport GiveReservedVehicle(Thing model)
    {
        var transport = GiveVehicle(model);
        Do(() => Get<ITransportReserveSystem>().TryPutInReserve(transport));
        return transport;
    }

    /// <summary>Builds the next stand for this type of vehicle, at once and free of charge, even if the player could not buy it yet.</summary>
    public ParkingObject BuildStand(TransportType type)
    {
        var stands = Get<IParkingSystem>();
        var site = Get<IMapObjectSystem>().FindByTag(stands.GetParkingTagId(type)).FirstOrDefault(stands.CanBuy)
            ?? throw new InvalidOperationException($"All stands for {type} are built.");
        return stands.GetParkingByKeyObject(Upgrade(site))!;
    }
}
