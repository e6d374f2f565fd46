using System.Numerics;

namespace Ostrevia.Game;

/// <summary>The buildings of the city. It creates them from what was placed, upgrades them and removes them.</summary>
public interface IMapObjectSystem
{
    /// <summary>Raised when the saved city has been restored.</summary>
    event Action OnMapCreated;

    /// <summary>Raised when a building has come, whether it is new, restored or upgraded.</summary>
    event Action<KeyObject> OnKeyObjectUpdate;

    /// <summary>Raised when the player has placed a new building.</summary>
    event Action<KeyObject> OnNewKeyObject;

    event Action<KeyObject> OnRestoreFromWarehouseKeyObject;

    /// <summary>
    /// Raised with the new key object of an upgraded building, and with whether the player has paid to finish the upgrade at once.
    /// </summary>
    event Action<KeyObject, bool> OnUpgradeKeyObject;

    event Action<KeyObject> OnRemoveKeyObject;

    /// <summary>Raised once, after all work is done that ended while the game was closed.</summary>
    event Action OnAllBuildingsArranged;

    IReadOnlyList<KeyObject> Buildings { get; }

    /// <summary>Creates something that moves, such as a vehicle. It is no building.</summary>
    void Add(Entity entity, Vector3 position, Orientation orientation, bool isVirtual, Action<KeyObject> callback);

    /// <summary>Removes a building or a vehicle, and frees its ground.</summary>
    void Remove(KeyObject? keyObject);

    IEnumerable<KeyObject> FindByTag(int tagId);
    IEnumerable<KeyObject> FindByEntityId(int entityId);

    /// <summary>How many buildings of this kind stand in the city, at whatever level.</summary>
    int GetBuildingGroupCont(Entity building);

    // Nothing in the game uses the members below.
    event Action<KeyObject> OnKeyObjectEnabled;
}
