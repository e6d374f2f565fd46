namespace Ostrevia.Game;

/// <summary>
/// Tells what happens to the buildings and roads of the city. Saved buildings and upgraded ones are also announced as created.
/// </summary>
public interface IKeyObjectEventDispatcher
{
    /// <summary>Raised after each of the other events.</summary>
    event Action OnMapChanged;

    event Action<KeyObject> OnKeyObjectCreated;
    event Action<KeyObject> OnKeyObjectRemoved;

    /// <summary>
    /// Raised with the new key object and the old one. The last value is true when the player has paid to finish at once, or when the upgrade
    /// takes no time.
    /// </summary>
    event Action<KeyObject, KeyObject, bool> OnKeyObjectUpgraded;

    /// <summary>Raised for a building when the player has bought the land below it.</summary>
    event Action<KeyObject> OnKeyObjectEnabled;

    // Nothing in the game uses the members below.
    event Action<MapObject> OnMapObjectMoved;
    event Action OnRoadUpdated;
}

public interface IKeyObjectEventRaiser
{
    void Created(KeyObject keyObject);
    void Removed(KeyObject keyObject);
    void Upgraded(KeyObject keyObject, KeyObject oldKeyObject, bool accelerate);
    void Moved(MapObject mapObject);
    void RoadUpdated();
    void Enabled(KeyObject keyObject);
}

public sealed class KeyObjectEventDispatcher : IKeyObjectEventDispatcher, IKeyObjectEventRaiser
{
    public event Action? OnMapChanged;
    public event Action<MapObject>? OnMapObjectMoved;
    public event Action? OnRoadUpdated;
    public event Action<KeyObject>? OnKeyObjectCreated;
    public event Action<KeyObject>? OnKeyObjectRemoved;
    public event Action<KeyObject, KeyObject, bool>? OnKeyObjectUpgraded;
    public event Action<KeyObject>? OnKeyObjectEnabled;

    public void Created(KeyObject keyObject)
    {
        OnKeyObjectCreated.CallEach(keyObject);
        OnMapChanged.CallEach();
    }

    public void Removed(KeyObject keyObject)
    {
        OnKeyObjectRemoved.CallEach(keyObject);
        OnMapChanged.CallEach();
    }

    public void Upgraded(KeyObject keyObject, KeyObject oldKeyObject, bool accelerate)
    {
        OnKeyObjectUpgraded.CallEach(keyObject, oldKeyObject, accelerate);
        OnMapChanged.CallEach();
    }

    public void Moved(MapObject mapObject)
    {
        OnMapObjectMoved.CallEach(mapObject);
        OnMapChanged.CallEach();
    }

    public void RoadUpdated()
    {
        OnRoadUpdated.CallEach();
        OnMapChanged.CallEach();
    }

    public void Enabled(KeyObject keyObject)
    {
        OnKeyObjectEnabled.CallEach(keyObject);
        OnMapChanged.CallEach();
    }
}
