using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>
/// The ground of the blocks of land. Blocks that belong to the city have a mown lawn. On the other blocks, gravel tracks lead through the
/// forest to the buildings that stand there.
/// </summary>
sealed class LandCover : Node3D
{
    const float TrackRoom = 3.4f;

    public static bool IsBesideTracks(Vector2 place)
    {
        foreach (var track in RoadPlan.ForestTracks)
            if (track.DistanceTo(place) < TrackRoom) return false;
        return true;
    }

    public void Show(IEnumerable<Rect> ownBlocks)
    {
        foreach (var child in Children.ToArray()) child.Destroy();
        Rect[] own = [.. ownBlocks];
        foreach (var block in own) Add(Surroundings.Piece("own lawn", block.Centre));
        foreach (var (place, heading) in RoadPlan.ForestTracks.SelectMany(track => track.Every(RoadPlan.ForestTrackPiece)))
            if (!own.Any(block => block.Contains(place))) Add(Surroundings.Piece("forest track", place, heading));
    }
}
