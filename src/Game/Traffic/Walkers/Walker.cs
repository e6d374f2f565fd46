namespace Ostrevia.Game;

/// <summary>A citizen on the way from a house to a bus stop, or to a building that trains citizens.</summary>
public sealed class Walker(KeyObject walkerKeyObject)
{
    public KeyObject WalkerKeyObject => walkerKeyObject;

    /// <summary>Where the walk ends; null until a path was found.</summary>
    public MapObject? BusStop { get; set; }

    /// <summary>World units a second.</summary>
    public float Speed { get; private set; } = 3;

    /// <summary>Applies to the walks that start afterwards.</summary>
    public void SetCustomSpeed(float customSpeed) => Speed = customSpeed;
}
