namespace Ostrevia.Game;

/// <summary>Waits until the player taps a building that can be moved, and then lets him move it.</summary>
public sealed class NullBuilder(IMapControlSystem controlSystem, IMessageService messageService) : EmptyHandedBuilder
{
    public override void Resume()
    {
        Halt();
        controlSystem.OnMapObjectClick += SwitchActiveFlyingBuilding;
    }

    public override void Halt() => controlSystem.OnMapObjectClick -= SwitchActiveFlyingBuilding;

    void SwitchActiveFlyingBuilding(MapObject mapObject)
    {
        if (mapObject.IsMovable()) messageService.SendMessage(new StartCityEditorMoveBuilding(mapObject));
    }
}
