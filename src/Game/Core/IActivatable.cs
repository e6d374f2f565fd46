/*
 * Lets callers switch something on or off and read its state.
 */
namespace Ostrevia.Game;

public interface IActivatable
{
    bool IsActive { get; }
    void Activate();
    void Deactivate();
}
