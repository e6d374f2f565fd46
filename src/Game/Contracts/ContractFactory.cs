/*
 * Builds each kind of contract from a duration and a set of components, which are later looked up
 * by type. Building contracts come straight from Create, while aircraft and trucks go through
 * CreateTrip, which adds the vehicle and the paid early end. A new contract is in state None and
 * no service holds it yet, so the caller must start or load it.
 */
namespace Ostrevia.Game;

/// <summary>
/// Tells which vehicle makes a trip. The vehicle's <see cref="Transport.Contract"/> is set before the start of the trip is announced.
/// </summary>
public sealed class VehicleComponent(Transport vehicle) : ContractComponent
{
    public Transport Vehicle => vehicle;
}

/// <summary>Creates contracts. For each kind it decides how long the contract lasts, and which components it has.</summary>
public sealed class ContractFactory(
    IInventoryService inventory,
    Till till,
    IInventoryLimitService limits,
    IDropProviderService drops,
    IBuildingBonusService bonuses,
    IBuffSystem buffs)
{
    /// <summary>
    /// Without construction requirements the duration is 0, so the contract completes during its
    /// start. It has no reward component, so a claim pays nothing.
    /// </summary>
    public static ITimeContract CreateConstructionContract(KeyObject building, Entity target) =>
        Create(building, target.Get<ConstructionRequirements>()?.Interval ?? 0, new DataComponent(target));

    public ITimeContract CreateBuildingContract(KeyObject building) =>
        Create(building, building.Entity.GetInterval(), new BuildingRewardComponent(building, limits, drops, bonuses, buffs));

    /// <summary>
    /// The order sets the time and the reward, while the building decides whether the limits apply.
    /// </summary>
    public ITimeContract CreateBuildingOrderContract(KeyObject building, Entity order) =>
        Create(building, order.GetInterval(), new StandardRewardComponent(order, limits, drops) { IgnoresLimits = building.Entity.OverfillsTanks() });

    public ITimeContract CreateAircraftContract(Transport aircraft, Entity flight) =>
        CreateTrip(aircraft, flight, new FlightRewardComponent(flight, limits, drops, buffs), new DataComponent(flight));

    /// <summary>
    /// The reward component also implements IDataComponent, so no DataComponent is added.
    /// </summary>
    public ITimeContract CreateTenderContract(Transport truck, TruckTender tender) =>
        CreateTrip(truck, tender.TenderEntity, new TenderRewardComponent(tender, limits, drops));

    static TimeContract Create(KeyObject owner, int seconds, params ReadOnlySpan<ContractComponent> components)
    {
        var contract = new TimeContract(owner, seconds);
        foreach (var component in components) contract.AddContractComponent(component);
        return contract;
    }

    TimeContract CreateTrip(Transport vehicle, Entity trip, params ReadOnlySpan<ContractComponent> components)
    {
        var contract = Create(vehicle.KeyObject, TransportTools.GetContractDuration(vehicle, trip.GetInterval()), components);
        contract.AddContractComponent(new VehicleComponent(vehicle));
        // Added after Create, because it needs the contract itself to price the time left.
        contract.AddContractComponent(new AccelerateContractComponent(trip, contract, inventory, till));
        return contract;
    }
}
