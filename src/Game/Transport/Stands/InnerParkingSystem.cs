using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>
/// A stand that the city has or can get: its number among the stands of its kind, and its entities before and after it is built.
/// </summary>
/// <param name="UnbuiltStandId">the entity of the construction site; -1 for a stand that exists from the start</param>
public sealed record ParkingDbData(int Index, int StandId, int UnbuiltStandId = -1);

/// <summary>The construction site of a stand that the player can buy.</summary>
public sealed record UnbuiltParkingObject(int Index, KeyObject KeyObject);

/// <summary>
/// The stands for one kind of vehicle. <see cref="ParkingSystem"/> adds each stand and each construction site when it appears on the map.
/// </summary>
public abstract class InnerParkingSystem(TransportType transportType, int parkingTagId, int parkingTransportTag) : IShouldInitializeOnGameLoad
{
    public TransportType TransportType => transportType;

    /// <summary>The tag of the stands, whether they are built or not.</summary>
    public int ParkingTagId => parkingTagId;

    /// <summary>The tag of the vehicles that use these stands.</summary>
    public int ParkingTransportTag => parkingTransportTag;

    /// <summary>All stands in the order of their numbers.</summary>
    public List<ParkingDbData> ParkingDbData { get; } = [];

    public List<ParkingObject> Parkings { get; } = [];
    public List<UnbuiltParkingObject> UnbuiltParkings { get; } = [];

    /// <summary>
    /// The construction site of the next stand that is for sale. Stands are sold in the order of their numbers. The player may need a higher
    /// level of another building first. Null when no construction site is left.
    /// </summary>
    public UnbuiltParkingObject? NextUnbuilt => UnbuiltParkings.MinBy(site => site.Index);

    public virtual bool CanUpgradeControlBuilding() => false;

    public bool TryGetNextUnbuiltParking([NotNullWhen(true)] out Entity? entity)
    {
        entity = NextUnbuilt is { } site && IsParkingAvailableForPurchase(site) ? site.KeyObject.Entity : null;
        return entity is not null;
    }

    /// <summary>Called once, when the city and the fleet are restored.</summary>
    public virtual void Deserialize() { }

    Task<LoadingState> IShouldInitializeOnGameLoad.Load()
    {
        ParkingDbData.AddRange(ReadDbData());
        return Task.FromResult(LoadingState.Loaded);
    }

    protected virtual IEnumerable<ParkingDbData> ReadDbData() => [];

    protected virtual bool IsParkingAvailableForPurchase(UnbuiltParkingObject site) => false;
}

/// <summary>A kind without any stands, for entities that are neither stands nor vehicles.</summary>
sealed class MockParkingSystem() : InnerParkingSystem(TransportType.None, parkingTagId: -1, parkingTransportTag: -1);
