/*
 * Defines the switch for answering taps on the map, and an implementation that sends a hint
 * message for the tapped building while its flag is set.
 */
namespace Ostrevia.Game;

public interface IClickInstructionSystem
{
    void Enable();
    void Disable();
}

/// <summary>Until buildings have windows of their own, a tap on one tells what it is.</summary>
public sealed class StandInBuildingHints : IClickInstructionSystem
{
    /// <summary>
    /// This is a plain flag, not a counter: after two calls of Disable, a single Enable lets taps
    /// through again.
    /// </summary>
    bool _isEnabled = true;

    public StandInBuildingHints(IMapControlSystem control, IMessageService messages, RootCanvas screen) => control.OnMapObjectClick += mapObject =>
    {
        if (_isEnabled && mapObject.KeyObject is { } building)
            messages.SendMessage(new ItemHintPopupMessage(building.Entity, new(screen.Pointer.Position, default)));
    };

    public void Enable() => _isEnabled = true;

    public void Disable() => _isEnabled = false;
}

public static class OnMapClickInstructionServiceRegister
{
    public static void AddOnMapClickInstructionService(this ServicesSystem services) => services.Add<IClickInstructionSystem, StandInBuildingHints>();
}
