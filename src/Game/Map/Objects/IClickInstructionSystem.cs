namespace Ostrevia.Game;

/// <summary>Decides what a tap on a building or vehicle does.</summary>
public interface IClickInstructionSystem
{
    /// <summary>Does what a tap on the object does, also while the system is disabled.</summary>
    void ClickByMapObject(KeyObject keyObject);

    void DoubleClickByMapObject(KeyObject keyObject);

    /// <summary>Taps on the map do nothing until <see cref="Enable"/>. The calls are not counted.</summary>
    void Disable();

    void Enable();
}
