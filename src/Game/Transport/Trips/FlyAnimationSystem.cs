namespace Ostrevia.Game;

/// <summary>Moves aircraft and apron vehicles along recorded clips.</summary>
public interface IFlyAnimation
{
    /// <summary>Hangs the vehicle under the animation with this asset key, until <see cref="FinishAnimation"/>.</summary>
    Task CreateAnimation(Node3D vehicle, string name);

    /// <summary>Plays one clip of the vehicle's animation and calls back at its end.</summary>
    void PlayAnimation(Node3D vehicle, string key, Action? callback);

    /// <summary>The vehicle stays where it is.</summary>
    void FinishAnimation(Node3D vehicle);
}
