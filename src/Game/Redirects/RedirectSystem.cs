namespace Ostrevia.Game;

/// <summary>Leads the player to where something is got or done. An operation answers false when there is no such place.</summary>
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

    /// <summary>The sources of an item to which the player can be led right now.</summary>
    List<ItemRedirect> GetItemRedirects(Entity entity);
}

/// <summary>One source of an item.</summary>
/// <param name="TargetEntity">the flight, tender, building, chest or order; its name follows the description</param>
public sealed record ItemRedirect(Entity? TargetEntity, string DescriptionKey, Action Redirect);

/// <summary>Leads nowhere.</summary>
public sealed class StandInRedirects(IMessageService messages, ILocalizationService texts) : IRedirectSystem
{
    public bool VisitBuildingById(Entity building) => false;
    public bool CompleteOrder(Entity building) => false;
    public bool BuildBuildingById(Entity building) => false;
    public bool GetPassengers() => false;
    public bool BuyTransportById(Entity transport) => false;
    public bool AcceptGuestAircraft() => false;
    public bool FinishAircraftTrip(Entity flight) => false;
    public bool StartAircraftTrip(Entity flight) => false;
    public bool FinishTruckTrip(Entity tender) => false;
    public bool StartTruckTrip(Entity tender) => false;
    public bool GetCoins() => false;
    public bool FindItem(Entity item) => false;
    public bool ShowCollection(Entity item) => false;
    public bool UseBuff(Entity buff) => false;
    public bool SendGift() => false;
    public bool LevelUpRedirect() => false;
    public bool UpgradeTransport(Entity transport) => false;
    public void RedirectQuest(Quest quest) { }
    public List<ItemRedirect> GetItemRedirects(Entity entity) => [];

    public bool FindChest(Entity item)
    {
        messages.SendMessage(new ToastMessage(texts.Localize("text_chest_found")));
        return true;
    }
}

public static class RedirectSystemRegistrator
{
    public static void AddRedirectSystem(this ServicesSystem services) => services.Add<IRedirectSystem, StandInRedirects>();
}
