namespace Ostrevia.Game;

/// <summary>The pieces of a building's model that short scenes can move, by their names.</summary>
public interface IBuildingAnimation
{
    Node3D? GetAnimatedTransform(int index);
}
