namespace Ostrevia.Game;

/// <summary>Leads the player to where something is got or done. Where there is no such place, an operation says so and answers false.</summary>
public interface IRedirectSystem
{
    bool VisitBuildingById(Entity building);
    bool CompleteOrder(Entity building);
    bool BuildBuildingById(Entity building);
    bool GetPassengers();
    bool BuyTransportById(Entity transport);
    bool AcceptGuestAircraft();
    bool FinishAircraftTrip(Entity flight);
    bool StartAircraftTrip(Entity flight);
    bool FinishTruckTrip(Entity tender);
    bool StartTruckTrip(Entity tender);
    bool GetCoins();
    bool FindItem(Entity item);
    bool FindChest(Entity item);
    bool ShowCollection(Entity item);
    bool UseBuff(Entity buff);
    bool SendGift();
    bool LevelUpRedirect();
    bool UpgradeTransport(Entity transport);
    void RedirectQuest(Quest quest);

    /// <summary>A contract of any shop.</summary>
    bool CompleteAnyOrder();

    /// <summary>All places of an item, the nearest first. <see cref="FindItem"/> leads to the first.</summary>
    List<ItemSource> FindSources(Entity item);

    /// <summary>Leads to a place that <see cref="FindSources"/> has found, whatever has happened there since.</summary>
    bool Follow(ItemSource source);
}
