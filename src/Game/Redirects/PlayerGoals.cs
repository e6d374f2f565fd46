using static Ostrevia.Game.GameConst;
using static Ostrevia.Game.Nearness;

namespace Ostrevia.Game;

/// <summary>Finds the ways of "show me" to passengers, coins, levels and boosts, and to friends and visitors.</summary>
public sealed class PlayerGoals(
    BuildingGoals buildingGoals,
    VehicleGoals vehicleGoals,
    BuildingSteps buildings,
    StoreSteps stores,
    RewardSteps rewards,
    FriendSteps friends,
    VisitorSteps visitors,
    IRunwaysSystem runways,
    IWindowQueueController windows)
{
    /// <summary>
    /// Leads to a new house, since passengers come from houses. The way first closes the bank, the shop and the hangar, since their windows
    /// would cover the house.
    /// </summary>
    public Redirect? GetPassengers() => FindHomes() is not { } homes ? null : homes with
    {
        Go = Close<BankWindow>() + Close<ShopWindow>() + Close<HangarWindow3_0>() + homes.Go,
    };

    Redirect? FindHomes() =>
        buildings.UnderConstruction(RESIDENTIAL_TAG_ID)
        ?? stores.InWarehouse(RESIDENTIAL_TAG_ID)
        ?? stores.InShop(RESIDENTIAL_TAG_ID);

    /// <summary>Leads to coins. The shops of the city pay without the player's help, so no way leads to them.</summary>
    public Redirect? GetCoins() => buildings.WithFinished(SOFT_ID) ?? vehicleGoals.FinishFlight() ?? AcceptGuestAircraft();

    /// <summary>Leads to the quests, since they pay experience.</summary>
    public Redirect? LevelUp() => rewards.LastQuest();

    /// <param name="kind">null for any kind of guest</param>
    public Redirect? AcceptGuestAircraft(Entity? kind = null) =>
        visitors.GuestAircraftOnStand(kind)
        ?? visitors.LandingGuestAircraft(kind)
        ?? visitors.Radar(kind);

    /// <summary>Leads to a runway that suits a guest. Null when the city already has one: the guest then comes by itself.</summary>
    public Redirect? RaiseRunwayFor(Entity guest) => runways.AllowsRunwayToStartFlight(guest) ? null :
        buildingGoals.Raise(RUNWAY_TAG_ID, runway => runway.GetGroup().Contains(guest));

    /// <summary>
    /// Leads to the delivery truck that brings an item, or to the unloading station, where the player collects its gifts. While the city does
    /// not have the restaurant that the truck serves, leads to where the player gets this restaurant.
    /// </summary>
    public Redirect? FindItemFromIdleTruck(Entity item) => visitors.ItemFromIdleTruck(item, buildingGoals.BuildBuilding);

    public Redirect? UseBuff(Entity buff) =>
        stores.LongestBuffInWarehouse(buff)
        ?? stores.ShortestBuffInShop(buff);

    public Redirect SendGift() => new(Startable, friends.SendGift);

    public Redirect VisitFriends() => new(Startable, friends.ShowFriends);

    Action Close<TView>() where TView : WindowView => () => windows.GetWindowViewData<TView>()?.GetModel().Close();
}
