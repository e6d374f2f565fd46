namespace Ostrevia.Game;

/// <summary>
/// Leads the player to where he can get or do something. When there is no such place, or when he is in another player's city, a method that
/// returns a bool tells him so and returns false.
/// </summary>
public interface IRedirectSystem
{
    bool CompleteOrder(Entity building);
    bool BuildBuildingById(Entity building);
    bool GetPassengers();
    bool StartAircraftTrip(Entity flight);
    bool FindItem(Entity item);
    bool FindChest(Entity item);
    void RedirectQuest(Quest quest);

    /// <summary>Leads to an order of any restaurant or shop.</summary>
    bool CompleteAnyOrder();

    /// <summary>Finds all places where the player gets an item, sorted by their <see cref="Nearness"/>.</summary>
    List<ItemSource> FindSources(Entity item);

    /// <summary>
    /// Leads to a place that <see cref="FindSources"/> has found earlier. The way there is searched again, since it may be closed by now.
    /// </summary>
    bool Follow(ItemSource source);

    // Nothing in the game uses the members below.
    bool VisitBuildingById(Entity building);
    bool BuyTransportById(Entity transport);
    bool AcceptGuestAircraft();
    bool GetCoins();
    bool ShowCollection(Entity item);
    bool UseBuff(Entity buff);
    bool SendGift();
    bool LevelUpRedirect();
    bool UpgradeTransport(Entity transport);
    bool FinishAircraftTrip(Entity flight);
    bool FinishTruckTrip(Entity tender);
    bool StartTruckTrip(Entity tender);
}
