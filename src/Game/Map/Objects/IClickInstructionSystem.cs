namespace Ostrevia.Game;

/// <summary>Decides what a tap on a building or vehicle does.</summary>
public interface IClickInstructionSystem
{
    /// <summary>Does what a tap on an object would do, even while the system is switched off.</summary>
    void ClickByMapObject(KeyObject keyObject);

    void DoubleClickByMapObject(KeyObject keyObject);

    /// <summary>
    /// Makes taps on the map do nothing. A single call of <see cref="Enable"/> ends this, however often this method was called.
    /// </summary>
    void Disable();

    void Enable();
}
