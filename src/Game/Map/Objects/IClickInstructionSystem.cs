namespace Ostrevia.Game;

/// <summary>Decides what a tap on a building or vehicle does.</summary>
public interface IClickInstructionSystem
{
    /// <summary>Does what a tap on an object would do, even while the system is switched off.</summary>
    void ClickByMapObject(KeyObject keyObject);

    void DoubleClickByMapObject(KeyObject keyObject);

    /// <summary>Makes taps on the map do nothing until <see cref="Enable"/>. Calls are not counted.</summary>
    void Disable();

    void Enable();
}
