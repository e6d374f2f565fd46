namespace Ostrevia.Game;

/// <summary>Names the pieces of a building's model that short scenes move.</summary>
public interface IBuildingAnimation
{
    Node3D? GetAnimatedTransform(int index);
}
