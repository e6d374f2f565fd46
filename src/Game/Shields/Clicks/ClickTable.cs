using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>Says what a tap on each kind of thing does. Each list names the answers in the order in which they are tried.</summary>
public sealed class ClickTable(
    BuildingClickChains building,
    ServiceClickChains service,
    AvailabilityClickChains available,
    VehicleClickChains vehicle,
    TrafficClickChains traffic,
    GuestAircraftClickChain guest)
{
    /// <summary>Returns the answers to a tap. If an entity has several tags, the first tag with a line in this table decides.</summary>
    public ClickChain[] ForClick(Entity entity) =>
        entity.Tags.Select(tag => Row(tag.Id)).FirstOrDefault(row => row is not null) ?? (entity.IsBuilding() ? [building.ShowBuildingInfo] : []);

    /// <summary>Returns the answers to a double click. Only the first tag of the entity counts.</summary>
    public ClickChain[] ForDoubleClick(Entity entity) =>
        entity.Tags is [{ Id: AIRCRAFT_TAG_ID or TRUCK_TAG_ID or CITY_BUS_TAG_ID or BANK_COLLECTOR_CAR_TAG_ID }, ..] ? [traffic.Trace] : [];

    ClickChain[]? Row(int tag) => tag switch
    {
        // The town
        CITY_HALL_TAG_ID => [building.ShowAccelerateWindow, service.ShowProfile],
        COMMERCIAL_CONTRACT_BUILDING_TAG_ID => [available.TellNeededLevel, available.StartTruckTutorial, building.ShowAccelerateWindow, service.ShowOrder],
        MANUFACTURING_BUILDING_TAG_ID => [building.Upgrade, service.ShowManufacturing, building.ShowBuildingInfo],
        CITIZEN_PRODUCTION_BUILDING_TAG_ID => [service.ShowPassengerConversion, building.ShowBuildingInfo],
        IDLE_PRODUCTION_TAG_ID => [service.ShowIdleProduction, building.Upgrade, building.ShowBuildingInfo],
        BUS_STATION_TAG_ID or TAX_OFFICE_TAG_ID or BUREAU_OF_CONTRACTS_BUILDING_TAG_ID => [building.Upgrade, building.ShowBuildingInfo],

        // The airport
        TERMINAL_TAG_ID => [service.ShowFlights],
        TERMINAL_SECTION_TAG_ID => [building.UpgradeSection, building.ShowBuildingInfo],
        CONTROL_TOWER_TAG_ID => [building.Upgrade, building.ShowBuildingInfo],
        RUNWAY_TAG_ID => [building.OfferSecondRunway, building.Upgrade, building.ShowBuildingInfo],
        PARKING_TAG_ID => [building.OfferNextLevel, building.ShowBuildingInfo],
        OPERATIVE_TAG_ID => [service.ShowHangar],
        RESERVE_HANGAR_TAG_ID => [available.TellNeededLevel, service.ShowReserveHangar, building.Upgrade, building.ShowBuildingInfo],
        RADAR_TAG_ID => [service.ShowGuestAircraft],

        // The logistic centre and the oil field
        CARGO_TERMINAL_TAG_ID => [available.TellNeededLevel, available.StartTruckTutorial, service.ShowGarage],
        CARGO_STORAGE_TAG_ID =>
            [available.TellNeededLevel, available.TellComingSoon, available.StartTruckTutorial, building.OfferNextLevel, service.ShowCargoStorage],
        RESERVE_GARAGE_TAG_ID => [available.TellNeededLevel, service.ShowReserveGarage, building.Upgrade, building.ShowBuildingInfo],
        SERVICE_TRANSPORT_LOGISTIC_TAG => [building.Upgrade, building.ShowBuildingInfo],
        OIL_REFINERY_TAG_ID => [service.ShowOilRefinery],
        OIL_DERRICK_TAG_ID => [service.ShowRefineryOfDerrick],

        // Stands
        AIRCRAFT_PARKING_TAG_ID => [vehicle.FinishFlight, building.OfferNextLevel, vehicle.OpenHangarAtStand],
        TRUCK_PARKING_TAG_ID =>
            [available.TellTruckLevel, available.StartTruckTutorial, vehicle.FinishTender, building.OfferNextLevel, vehicle.OpenGarageAtStand],
        GUEST_STAND_TAG_ID => [guest.CollectAtStand, service.ShowGuestAircraft],

        // Vehicles
        AIRCRAFT_TAG_ID => [available.TellNeededLevelOfStand, vehicle.ShowInHangar],
        GUEST_AIRCRAFT_TAG_ID => [traffic.Trace],
        TRUCK_TAG_ID => [available.TellNeededLevelOfStand, available.StartTruckTutorial, vehicle.ShowInGarage],
        ORDER_TRUCK_TAG_ID => [traffic.ShowLoad],
        SERVICE_TRANSPORT_CONTAINER_TAG => [traffic.ClaimContainer],
        TRAFFIC_CAR_TAG_ID or AIRPORT_CAR_TAG_ID or CITY_BUS_TAG_ID or BANK_COLLECTOR_CAR_TAG_ID => [traffic.Trace],
        _ => null,
    };
}

static class ClickChainExtensions
{
    /// <summary>Sends a message and returns true, since the tap is answered.</summary>
    public static bool Answer<T>(this IMessageService messages, T message)
    {
        messages.SendMessage(message);
        return true;
    }
}
