namespace Ostrevia.Game;

/// <summary>A kind of hint that the assistant can give.</summary>
public interface IGameAssistentChain
{
    /// <summary>Returns how likely the hint is to be chosen. 0 when there is nothing to show.</summary>
    float GetWeight();

    KeyObject? FindTarget();

    /// <summary>Called when the hint was given.</summary>
    void Finish() { }
}

/// <summary>Tells which buildings the airport has, and what the player could pay for.</summary>
sealed class AirportSites(IMapObjectSystem map, IDb db, IInventoryService inventory)
{
    public const int THIRD_PARKING_SLOT = 358, FOURTH_PARKING_SLOT = 360;

    public KeyObject? Find(int entityId) => map.FindByEntityId(entityId).FirstOrDefault();

    public bool Has(int entityId) => Find(entityId) is not null;

    public bool CanPayFor(int entityId) => db.GetMainStorePageItem(entityId) is { } price && inventory.CanTakeItem(price.CurrencyGameItem, price.Count);
}

/// <summary>Suggests buying an aircraft for an empty stand.</summary>
sealed class BuyAircraftGameAssistentChain(IParkingSystem stands, ITransportSystem fleet, IInventoryService inventory) : IGameAssistentChain
{
    public float GetWeight()
    {
        int aircraft = fleet.GetTransportAmountByType(TransportType.Aircraft);
        bool hasRoom = FindTarget() is not null && stands.GetParkingsAmount(TransportType.Aircraft) != aircraft;
        return hasRoom && inventory.GetItemCount(GameConst.SOFT_ID) >= aircraft ? 1 : 0;
    }

    public KeyObject? FindTarget() => stands.FindEmptyParking(TransportType.Aircraft)?.KeyObject;
}

/// <summary>Suggests buying the third or fourth aircraft stand.</summary>
sealed class BuyParkingGameAssistantChain(AirportSites sites) : IGameAssistentChain
{
    /// <summary>Raised when the hint was given. Nothing in the game uses this event.</summary>
    public event Action? OnFinish;

    int NextStand => sites.Has(AirportSites.THIRD_PARKING_SLOT) ? AirportSites.FOURTH_PARKING_SLOT : AirportSites.THIRD_PARKING_SLOT;

    public float GetWeight() => !sites.Has(AirportSites.FOURTH_PARKING_SLOT) && sites.CanPayFor(NextStand) ? 1 : 0;

    /// <summary>
    /// Finds the construction site of the stand. For these two stands, the id of the site is one lower than the id of the stand.
    /// </summary>
    public KeyObject? FindTarget() => sites.Find(NextStand - 1);

    public void Finish() => OnFinish.CallEach();
}

/// <summary>
/// Suggests buying the next section of the terminal. The second section is suggested only when the airport has its third aircraft stand, and
/// the third section only when it has its fourth.
/// </summary>
sealed class BuySectionGameAssistantChain(AirportSites sites) : IGameAssistentChain
{
    /// <summary>The ids of each section: first that of its construction site, then those of its levels.</summary>
    static readonly int[][] Sections = [GameConst.AnyTerminalSection1, GameConst.AnyTerminalSection2, GameConst.AnyTerminalSection3];

    /// <summary>Raised when the hint was given. Nothing in the game uses this event.</summary>
    public event Action? OnFinish;

    int Proposable => sites.Has(AirportSites.FOURTH_PARKING_SLOT) ? 3 : sites.Has(AirportSites.THIRD_PARKING_SLOT) ? 2 : 1;

    int[]? Next
    {
        get
        {
            int next = 1 + Array.FindLastIndex(Sections, section => section.Skip(1).Any(sites.Has));
            return next < Proposable ? Sections[next] : null;
        }
    }

    public float GetWeight() => Next is [_, var firstLevel, ..] && sites.CanPayFor(firstLevel) ? 1 : 0;

    public KeyObject? FindTarget() => Next is [var site, ..] ? sites.Find(site) : null;

    public void Finish() => OnFinish.CallEach();
}

/// <summary>Suggests collecting from a building or a vehicle that has finished its work.</summary>
sealed class CollectBuildingGameAssistentChain(IContractService contracts) : IGameAssistentChain
{
    public float GetWeight() => FindTarget() is null ? 0 : 2;

    public KeyObject? FindTarget() => contracts.GetContracts().FirstOrDefault(contract => contract.IsCompleted())?.KeyObject;
}

/// <summary>Suggests opening the radar when it lists a guest and an aircraft stand is empty.</summary>
sealed class GuestFlightGameAssistentChain(IParkingSystem stands, IGuestAircraftService guests, IMapObjectSystem map) : IGameAssistentChain
{
    const int BUILDING_RADAR = 129;

    public float GetWeight() =>
        stands.FindEmptyParking(TransportType.Aircraft) is not null && guests.GuestAircrafts.Any(slot => slot.Value is not null) ? 1 : 0;

    public KeyObject? FindTarget() => map.FindByEntityId(BUILDING_RADAR).FirstOrDefault();
}
