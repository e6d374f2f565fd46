using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Creates, upgrades and removes the buildings of the city, and tells others about it.</summary>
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
    /// Raised with the new key object of an upgraded building. The flag is true when the upgrade was accelerated, or took no time at all.
    /// </summary>
    event Action<KeyObject, bool> OnUpgradeKeyObject;

    event Action<KeyObject> OnRemoveKeyObject;

    /// <summary>Raised once, when all constructions and upgrades that ended while the game was closed have been dealt with.</summary>
    event Action OnAllBuildingsArranged;

    IReadOnlyList<KeyObject> Buildings { get; }

    /// <summary>Creates something that is not a building, such as a vehicle. It does not appear in <see cref="Buildings"/>.</summary>
    void Add(Entity entity, Vector3 position, Orientation orientation, bool isVirtual, Action<KeyObject> callback);

    /// <summary>Removes a building or a vehicle, and frees its ground.</summary>
    void Remove(KeyObject? keyObject);

    IEnumerable<KeyObject> FindByTag(int tagId);
    IEnumerable<KeyObject> FindByEntityId(int entityId);

    /// <summary>Returns how many buildings of this kind and level stand in the city. For an event's building, all its levels count.</summary>
    int GetBuildingGroupCont(Entity building);

    // Nothing in the game uses the event below.
    event Action<KeyObject> OnKeyObjectEnabled;
}
