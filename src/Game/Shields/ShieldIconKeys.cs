namespace Ostrevia.Game;

/// <summary>The keys of the pictures on plates.</summary>
public static class ShieldIconKeys
{
    public const string Timer = "IconsClean/Ico_Timer";
    public const string HourGlass = "IconsClean/Ico_Speedup";
    public const string Upgrade = "IconsClean/Ico_Improve_2";
    public const string Buy = "IconsClean/Ico_Shop";
    public const string NoRoad = "shield_no_road";
    public const string NoBusStop = "Ico_Bus_Less";
    public const string Stopped = "IconsClean/Ico_Dots";
    public const string Check = "IconsClean/Ico_Check28";
    public const string Gift = "IconsClean/Ico_Gift2";
    public const string Order = "IconsClean/Ico_Contract_List_Atent";
    public const string OrderReady = "IconsClean/Ico_Contract_List_Check";
    public const string FactoryEmpty = "Ico_Build_Contract_Empty";
    public const string FactoryWorking = "Ico_Build_Contract";
    public const string FactoryDone = "Ico_Build_Contract_Check";
    public const string Flights = "IconsClean/Ico_Flights_Transfer";
    public const string SendAircraft = "IconsClean/Ico_Send_Plane";
    public const string Truck = "IconsClean/Ico_Truck_Simple";
    public const string DeliveryTruck = "IconsClean/Ico_Transport";
    public const string Delivery = "IconsClean/Ico_Cargo_Station_Delivery";
    public const string Radar = "IconsClean/Ico_Radar";
    public const string Reserve = "IconsClean/Ico_Parking";
    public const string Warehouse = "IconsClean/Ico_Warehouse";
    public const string Passengers = "Assets/Content/Images/ElementsClean/Passenger_general";
    public const string Coins = "Images/i35";

    /// <summary>Whether the picture is a white symbol, which needs a coloured plate.</summary>
    public static bool IsSymbol(string icon) => icon is Upgrade or Stopped or Check or Truck;

    public static string Of(PassengerType type) => EntityExtension.SmallIcon(type.GetPassengerId());
}

/// <summary>The colours of plates by their meaning.</summary>
public static class ShieldBackground
{
    public const SignColour Profitability = SignColour.Amber;
    public const SignColour Construction = SignColour.Amber;
    public const SignColour RoadRequired = SignColour.Amber;
    public const SignColour City = SignColour.Green;
    public const SignColour CanUpgrade = SignColour.Green;
    public const SignColour Transport = SignColour.Blue;
    public const SignColour Red = SignColour.Red;

    /// <summary>The plate of something that has arrived or is finished.</summary>
    public const SignColour White = SignColour.White;

    /// <summary>Fills the plate of finished work. It is also the whole plate of a stand whose vehicle is busy.</summary>
    public const SignColour CheckGreen = SignColour.DeepGreen;
}
