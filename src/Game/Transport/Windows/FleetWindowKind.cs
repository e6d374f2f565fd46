namespace Ostrevia.Game;

/// <summary>The texts and pictures that are different for the hangar and for the garage.</summary>
public sealed record FleetWindowKind
{
    public static readonly FleetWindowKind Aircraft = new()
    {
        Type = TransportType.Aircraft,
        Title = "title_hangar",
        SelectTrip = "btn_contract_select",
        Away = "text_in_flight",
        Duration = "text_hangar_progress",
        Capacity = "text_plane_places",
        CapacityIcon = "IconsClean/Ico_Passangers_Capacity",
        FuelIcon = "IconsClean/Ico_Fuel_Oil",
        Symbol = "IconsClean/Ico_Plane_Simple",
        TicketHeight = 620,
        Light = Colour.White,
    };

    public static readonly FleetWindowKind Truck = new()
    {
        Type = TransportType.Truck,
        Title = "title_garage",
        SelectTrip = "btn_start_trip",
        Away = "text_on_trip",
        TripCaption = "text_trip",
        Duration = "text_trip_duration",
        Capacity = "text_truck_capacity",
        CapacityIcon = "IconsClean/Ico_Tonnage",
        FuelIcon = "IconsClean/Ico_Fuel_Gas",
        Symbol = "IconsClean/Ico_Truck_Simple",
        TicketHeight = 664,
        Light = new("FFF6E8"),
    };

    public required TransportType Type { get; init; }
    public required string Title { get; init; }
    public required string SelectTrip { get; init; }
    public required string Away { get; init; }

    /// <summary>The key of the caption above the name of a trip. Empty for flights.</summary>
    public string TripCaption { get; init; } = "";

    public required string Duration { get; init; }
    public required string Capacity { get; init; }
    public required string CapacityIcon { get; init; }
    public required string FuelIcon { get; init; }
    public required string Symbol { get; init; }

    /// <summary>The height of the ticket of a trip, in points. Trips by road bring more different rewards than flights.</summary>
    public required float TicketHeight { get; init; }

    /// <summary>The colour of the light that falls on the shaded sides of the vehicles in the showcase.</summary>
    public required Colour Light { get; init; }
}
