using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>The texts, pages and buildings that are different for aircraft and for trucks.</summary>
/// <param name="LockedKey">the key of the text that says that the vehicle is on a trip</param>
/// <param name="ReserveBuildingId">the entity of the reserve building's first level</param>
public sealed record FleetActionKind(
    TransportType Type,
    StorePageType StorePage,
    WarehousePageType WarehousePage,
    int ReserveBuildingId,
    string LockedKey,
    string ReserveFullKey,
    string NoReserveKey,
    string NoReserveWindowName,
    string ReserveQuestionWindowName)
{
    public static readonly FleetActionKind Aircraft = new(
        TransportType.Aircraft, StorePageType.Aircraft, WarehousePageType.Aircraft, RESERVE_HANGAR_LEVEL_1_ID,
        LockedKey: "text_aircraft_lock_in_flight",
        ReserveFullKey: "text_reserve_no_free_aircarft_stands",
        NoReserveKey: "text_reserve_no_reserve_hangar_desc",
        NoReserveWindowName: "no_reserve_hangar",
        ReserveQuestionWindowName: "put_aircraft_in_reserve_confirmation");

    public static readonly FleetActionKind Trucks = new(
        TransportType.Truck, StorePageType.Truck, WarehousePageType.Truck, RESERVE_GARAGE_LEVEL_1_ID,
        LockedKey: "text_truck_lock_in_ride",
        ReserveFullKey: "text_reserve_no_free_truck_stands",
        NoReserveKey: "text_reserve_no_reserve_garage_desc",
        NoReserveWindowName: "no_reserve_garage",
        ReserveQuestionWindowName: "put_truck_in_reserve_confirmation");

    public static FleetActionKind Of(Transport vehicle) => Of(vehicle.TransportType);

    public static FleetActionKind Of(TransportType type) => type is TransportType.Truck ? Trucks : Aircraft;
}
