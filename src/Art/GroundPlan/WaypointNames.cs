namespace Ostrevia.Art;

/// <summary>The names of all points that the game looks for on roads and rails. The name of a stand ends with the number of the stand.</summary>
public static class WaypointNames
{
    /// <summary>Where the highway leads into the city, and where it leads out again.</summary>
    public const string CityIn = "city_in", CityOut = "city_out";

    /// <summary>The places far out on the highway where trucks appear and disappear.</summary>
    public const string TruckStart = "truck_start", TruckFinish = "truck_finish";

    /// <summary>The gate of the truck yard. Trucks on a trip leave it southwards, and delivery trucks towards the city.</summary>
    public const string TruckIn = "truck_in", TruckOut = "truck_out", IdleTruckOut = "idle_truck_out";

    /// <summary>The place beside the crane, where delivery trucks are unloaded.</summary>
    public const string IdleTruckWait = "idle_truck_wait";

    public const string BusStationIn = "bus_stantion_in", BusStationOut = "bus_stantion_out", TaxIn = "tax_in", TaxOut = "tax_out";

    /// <summary>The stands of trucks are counted from 0, those of buses and collector cars from 1.</summary>
    public const string TruckStand = "truck_park_", BusStand = "bus_stop_main_", TaxStand = "tax_spawn_";

    /// <summary>The point at which trains enter a line.</summary>
    public const string RailStart = "ENTER";
}
