using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>Switches on the lights of a runway while an aircraft uses it. A runway that has yet to be built has no lights.</summary>
public sealed class RunwayBusyComponent(KeyObject keyObject) : IComponent
{
    public bool Active => Lights?.Active ?? false;

    Node3D? Lights => (keyObject.MapObject?.ViewTransform as ModelNode)?.Piece("lights");

    public void ToggleOn() => Lights?.Active = true;

    public void ToggleOff() => Lights?.Active = false;
}
