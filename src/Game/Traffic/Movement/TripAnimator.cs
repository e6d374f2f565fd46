namespace Ostrevia.Game;

/// <summary>Moves trucks, buses, collector cars and walkers frame by frame: one sequence for each key object at most.</summary>
public interface ITripAnimator
{
    /// <summary>Takes the place of the sequence that the key object had, which then never calls back.</summary>
    void Play(KeyObject keyObject, AnimationSequence sequence);

    /// <summary>Shows the truck and drives it between two tagged points of the road graph.</summary>
    void PlayTruck(KeyObject keyObject, string startPointTag, string finishPointTag, Action? callback);

    /// <summary>The sequence does not call back.</summary>
    void Stop(KeyObject keyObject);

    /// <summary>Puts the truck on the point of the road graph that is its stand.</summary>
    void PutTruckOnLastPoint(KeyObject keyObject, int parkingIndex);

    bool HasSequence(KeyObject keyObject);
}
