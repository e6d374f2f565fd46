namespace Ostrevia.Game;

/// <summary>Tells the player why a vehicle finds no place, and leads to where there is more.</summary>
public interface IParkingPopupSystem
{
    /// <param name="callback">runs when the player follows the way out: it closes the window that has asked</param>
    void ShowPopupNoFreeStand(TransportType type, Action? callback = null);

    /// <inheritdoc cref="ShowPopupNoFreeStand"/>
    void ShowPopupTruckNoFreeStand(Action? callback = null);

    /// <inheritdoc cref="ShowPopupNoFreeStand"/>
    void ShowPopupAircraftNoFreeStand(Action? callback = null);

    /// <summary>Shows the first stand that an aircraft holds, calls back and says the text of this key. Without such a stand it does nothing.</summary>
    void ShowPopupNoStandWithOrlena(string text, Action? callback = null);

    /// <inheritdoc cref="ShowPopupNoFreeStand"/>
    void ShowPopupNoFreeRunway(Entity aircraftEntity, Action? callback = null);
}
