/*
 * Sends a message to start moving a building when the player taps a movable one. It listens to
 * taps only from StartPlacingBuilding or Resume until Halt, FinishPlacing or Cancel, and it never
 * calls the commit and abort callbacks.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Waits in the construction mode for the player to tap a building.</summary>
public sealed class NullBuilder(IMapControlSystem controlSystem, IMessageService messageService) : ICityBuilder
{
    public event Action TargetChanged { add { } remove { } }

    public bool IsContinuous => false;

    public void StartPlacingBuilding(Action commit, Action abort) => Resume();

    public void Resume()
    {
        // Unsubscribing first keeps a single subscription when Resume is called twice in a row, so
        // that one tap sends one message.
        Halt();
        controlSystem.OnMapObjectClick += SwitchActiveFlyingBuilding;
    }

    public void Halt() => controlSystem.OnMapObjectClick -= SwitchActiveFlyingBuilding;

    public bool CanFinishPlacing() => true;
    public void FinishPlacing() => Halt();
    public void Cancel() => Halt();
    public bool CanRotate() => false;
    public void Rotate(Action callback) => callback();
    public bool CanStore() => false;
    public void Store() { }
    public bool CanSell() => false;
    public void Sell() { }
    public string GetPrice() => "0";
    public Vector2? GetScreenPosition() => null;

    void SwitchActiveFlyingBuilding(MapObject mapObject)
    {
        if (mapObject.IsMovable()) messageService.SendMessage(new StartCityEditorMoveBuilding(mapObject));
    }
}
