using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>The lights of a runway, which are on while an aircraft uses it. A runway that is still to be built has none.</summary>
public sealed class RunwayBusyComponent(KeyObject keyObject) : IComponent
{
    public bool Active => Lights?.Active ?? false;

    Node3D? Lights => (keyObject.MapObject?.ViewTransform as ModelNode)?.Piece("lights");

    public void ToggleOn() => Lights?.Active = true;

    public void ToggleOff() => Lights?.Active = false;
}
