using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>A stand that the city has or may get: its place among those of its kind, and the entities of its two forms.</summary>
/// <param name="UnbuiltStandId">-1 for a stand that is there from the start</param>
public sealed record ParkingDbData(int Index, int StandId, int UnbuiltStandId = -1);

/// <summary>The site of a stand that is still for sale.</summary>
public sealed record UnbuiltParkingObject(int Index, KeyObject KeyObject);

/// <summary>The stands of one kind of vehicle. <see cref="ParkingSystem"/> fills the lists as the buildings come.</summary>
public abstract class InnerParkingSystem(TransportType transportType, int parkingTagId, int parkingTransportTag) : IShouldInitializeOnGameLoad
{
    public TransportType TransportType => transportType;

    /// <summary>The tag of the stands, built or not.</summary>
    public int ParkingTagId => parkingTagId;

    /// <summary>The tag of the vehicles.</summary>
    public int ParkingTransportTag => parkingTransportTag;

    /// <summary>In the order of their indices.</summary>
    public List<ParkingDbData> ParkingDbData { get; } = [];

    public List<ParkingObject> Parkings { get; } = [];
    public List<UnbuiltParkingObject> UnbuiltParkings { get; } = [];

    /// <summary>Stands are sold in the order of their indices.</summary>
    public UnbuiltParkingObject? NextUnbuilt => UnbuiltParkings.MinBy(site => site.Index);

    public virtual bool CanUpgradeControlBuilding() => false;

    public bool TryGetNextUnbuiltParking([NotNullWhen(true)] out Entity? entity)
    {
        entity = NextUnbuilt is { } site && IsParkingAvailableForPurchase(site) ? site.KeyObject.Entity : null;
        return entity is not null;
    }

    /// <summary>Once, when the city and the fleet are back.</summary>
    public virtual void Deserialize() { }

    Task<LoadingState> IShouldInitializeOnGameLoad.Load()
    {
        ParkingDbData.AddRange(ReadDbData());
        return Task.FromResult(LoadingState.Loaded);
    }

    protected virtual IEnumerable<ParkingDbData> ReadDbData() => [];

    protected virtual bool IsParkingAvailableForPurchase(UnbuiltParkingObject site) => false;
}

/// <summary>Answers for all that is neither a stand nor a vehicle.</summary>
sealed class MockParkingSystem() : InnerParkingSystem(TransportType.None, parkingTagId: -1, parkingTransportTag: -1);
