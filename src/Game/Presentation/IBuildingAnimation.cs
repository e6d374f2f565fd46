namespace Ostrevia.Game;

/// <summary>Finds the pieces of a building's model that move in short scenes. The index is the number of the scene, counted from 0.</summary>
public interface IBuildingAnimation
{
    Node3D? GetAnimatedTransform(int index);
}
