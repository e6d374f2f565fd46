using System.Numerics;

namespace Ostrevia.Game;

/// <summary>The buildings of the city: it makes them of what was placed, upgrades them and takes them away.</summary>
public interface IMapObjectSystem
{
    /// <summary>The city has been restored.</summary>
    event Action OnMapCreated;

    /// <summary>A building has come: new, restored, loaded or upgraded.</summary>
    event Action<KeyObject> OnKeyObjectUpdate;

    event Action<KeyObject> OnKeyObjectEnabled;

    /// <summary>The player has placed a new building.</summary>
    event Action<KeyObject> OnNewKeyObject;

    event Action<KeyObject> OnRestoreFromWarehouseKeyObject;

    /// <summary>The new key object, and whether the player has paid to be done at once.</summary>
    event Action<KeyObject, bool> OnUpgradeKeyObject;

    event Action<KeyObject> OnRemoveKeyObject;

    /// <summary>Once, when work that ended while the game was closed is done.</summary>
    event Action OnAllBuildingsArranged;

    IReadOnlyList<KeyObject> Buildings { get; }

    /// <summary>Creates something that moves; it is no building.</summary>
    void Add(Entity entity, Vector3 position, Orientation orientation, bool isVirtual, Action<KeyObject> callback);

    /// <summary>Takes away a building or vehicle, and frees its ground.</summary>
    void Remove(KeyObject? keyObject);

    IEnumerable<KeyObject> FindByTag(int tagId);
    IEnumerable<KeyObject> FindByEntityId(int entityId);

    /// <summary>How many of this kind stand, at whatever level.</summary>
    int GetBuildingGroupCont(Entity building);
}
