/*
 * Turns taps on map objects into hint messages: the constructor subscribes to the clicks, and a
 * flag that starts as true decides whether each is answered.
 */
namespace Ostrevia.Game;

/// <summary>Until buildings have windows of their own, a tap on one tells what it is.</summary>
public sealed class BuildingHints : IClickInstructionSystem
{
    bool _isEnabled = true;

    public BuildingHints(IMapControlSystem control, IMessageService messages, Pointer pointer) => control.OnMapObjectClick += mapObject =>
    {
        // Taps made while disabled are dropped, not kept for later, and so are taps on objects
        // without a KeyObject.
        if (_isEnabled && mapObject.KeyObject is { } building) messages.SendMessage(new ItemHintPopupMessage(building.Entity, new(pointer.Position, default)));
    };

    public void Enable() => _isEnabled = true;

    public void Disable() => _isEnabled = false;
}

public static class BuildingHintsRegister
{
    public static void AddBuildingHints(this ServicesSystem services) => services.Add<IClickInstructionSystem>(
        new BuildingHints(services.Get<IMapControlSystem>(), services.Get<IMessageService>(), services.Get<IMainScene>().Interface.Pointer));
}
