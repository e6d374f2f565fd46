namespace Ostrevia.Game;

/// <summary>Tells the player why a vehicle finds no place, and leads to where there is more.</summary>
public interface IParkingPopupSystem
{
    void ShowPopupNoFreeStand(TransportType type, Action? callback = null);
}

/// <summary>Says that no stand is free, and leads nowhere.</summary>
public sealed class StandInParkingPopups(IMessageService messages) : IParkingPopupSystem
{
    public void ShowPopupNoFreeStand(TransportType type, Action? callback = null) => messages.SendMessage(
        new OkPopupKeyMessage(type is TransportType.Truck ? GameConst.KEY_NO_FREE_TRUCK_STAND : GameConst.KEY_NO_FREE_AIRCRAFT_STAND));
}

public static class ParkingPopupSystemRegistrator
{
    public static void AddParkingPopupSystem(this ServicesSystem services) => services.Add<IParkingPopupSystem, StandInParkingPopups>();
}
