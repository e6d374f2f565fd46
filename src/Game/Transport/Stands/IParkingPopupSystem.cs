namespace Ostrevia.Game;

/// <summary>
/// Tells the player that there is no free stand or runway for a vehicle. If he can do something about that, the popup offers to show him where.
/// </summary>
public interface IParkingPopupSystem
{
    /// <param name="callback">is called when the player follows the advice; it closes the window from which he has come</param>
    void ShowPopupNoFreeStand(TransportType type, Action? callback = null);

    /// <inheritdoc cref="ShowPopupNoFreeStand"/>
    void ShowPopupTruckNoFreeStand(Action? callback = null);

    /// <inheritdoc cref="ShowPopupNoFreeStand"/>
    void ShowPopupAircraftNoFreeStand(Action? callback = null);

    /// <summary>
    /// Shows the first stand with an aircraft, calls back, and opens a popup whose text has the key <paramref name="text"/>. Nothing happens
    /// when no stand has an aircraft.
    /// </summary>
    void ShowPopupNoStandWithOrlena(string text, Action? callback = null);

    /// <inheritdoc cref="ShowPopupNoFreeStand"/>
    void ShowPopupNoFreeRunway(Entity aircraftEntity, Action? callback = null);
}
