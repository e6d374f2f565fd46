/*
 * Turns each "show me" request into one move of the player. A request first asks the goal classes,
 * the quest switch or the item search for a way, which only looks and may give null.
 * RedirectRunner then either refuses with a toast or calls the way's Go, and the bool tells which
 * of the two happened, not whether the goal was reached. The registrator at the end builds these
 * objects in order of dependency and lets two messages start redirects as well.
 */
namespace Ostrevia.Game;

public sealed class RedirectSystem(
    BuildingGoals buildings,
    VehicleGoals vehicles,
    PlayerGoals player,
    QuestRedirect quests,
    ItemSearch items,
    RedirectRunner runner,
    IRedirectEventDispatcher events) : IRedirectSystem
{
    public bool VisitBuildingById(Entity building) => runner.Run(buildings.VisitBuilding(building));
    public bool CompleteOrder(Entity building) => runner.Run(buildings.CompleteOrder(building));
    public bool BuildBuildingById(Entity building) => runner.Run(buildings.BuildBuilding(building));
    public bool GetPassengers() => runner.Run(player.GetPassengers());
    public bool BuyTransportById(Entity transport) => runner.Run(vehicles.BuyTransport(transport));
    public bool AcceptGuestAircraft() => runner.Run(player.AcceptGuestAircraft());
    public bool FinishAircraftTrip(Entity flight) => runner.Run(vehicles.FinishAircraftTrip(flight));
    public bool StartAircraftTrip(Entity flight) => runner.Run(vehicles.StartAircraftTrip(flight));
    public bool FinishTruckTrip(Entity tender) => runner.Run(vehicles.FinishTruckTrip(tender));
    public bool StartTruckTrip(Entity tender) => runner.Run(vehicles.StartTruckTrip(tender));
    public bool GetCoins() => runner.Run(player.GetCoins());
    public bool FindItem(Entity item) => runner.Run(items.FindBest(item));
    /// <summary>
    /// Takes the first source that the search lists. An empty list gives null, which the runner
    /// answers with a toast and false.
    /// </summary>
    public bool FindChest(Entity item) => runner.Run(items.FindAll(item).FirstOrDefault()?.Redirect);
    public bool ShowCollection(Entity item) => runner.Run(buildings.ShowCollection(item));
    public bool UseBuff(Entity buff) => runner.Run(player.UseBuff(buff));
    public bool SendGift() => runner.Run(player.SendGift());
    public bool LevelUpRedirect() => runner.Run(player.LevelUp());
    public bool UpgradeTransport(Entity transport) => runner.Run(vehicles.UpgradeTransport(transport));
    public bool CompleteAnyOrder() => runner.Run(buildings.CompleteAnyOrder());
    /// <summary>
    /// Only looks and moves nothing. The player is led on when one of these sources is passed to
    /// Follow.
    /// </summary>
    public List<ItemSource> FindSources(Entity item) => items.FindAll(item);
    public bool Follow(ItemSource source) => runner.Run(source.Seek());

    /// <summary>
    /// The event goes out after the attempt even when the runner refused, so listeners can't take
    /// it as a sign that a way was found.
    /// </summary>
    public void RedirectQuest(Quest quest)
    {
        runner.Run(quests.Find(quest));
        events.RedirectQuestEventDispatch();
    }
}

/// <summary>
/// Leads the player along the way that was found. If there is no way, a message says so, since the window with the "show me" button may already
/// be closed.
/// </summary>
public sealed class RedirectRunner(
    IMessageService messages, ILocalizationService texts, IVisitServiceProvider visits, ICityEditorController editor)
{
    /// <summary>
    /// Leads the player along a way. False when there is no way, or when he is in another player's city: all ways lead through his own city.
    /// </summary>
    public bool Run(Redirect? way)
    {
        // Comes before the null check, so a visitor is told to go home even when no way was found.
        if (visits.IsVisiting) return Refuse("text_friend_visit_go_home_first");
        if (way is null) return Refuse("text_cannot_complete_action");
        // The editor has to close before Go, which may move the camera or open a window.
        if (editor.IsActive) editor.CloseWindow();
        way.Go();
        return true;
    }

    bool Refuse(string key)
    {
        messages.SendMessage(new ToastMessage(texts.Localize(key)));
        return false;
    }
}

public static class RedirectSystemRegistrator
{
    public static void AddRedirectSystem(this ServicesSystem services)
    {
        services.Add(services.New<RedirectRunner>());
        services.Add(services.New<BuildingSteps>());
        services.Add(services.New<StoreSteps>());
        services.Add(services.New<VisitorSteps>());
        services.Add<IComplexRedirectSystem, ComplexRedirectSystem>();
        services.Add(services.New<RewardSteps>());
        services.Add(services.New<BuildingGoals>(services.New<OrderSteps>()));
        services.Add(services.New<VehicleGoals>(services.New<FleetSteps>(), services.New<VehicleSearchSteps>()));
        // PlayerGoals takes BuildingGoals, VehicleGoals and the steps added above, so it has to
        // stay below them. FriendSteps is handed over directly and not added as a service.
        services.Add(services.New<PlayerGoals>(services.New<FriendSteps>()));
        services.Add(services.New<ItemSearch>());
        var redirects = services.Add<IRedirectSystem>(services.New<RedirectSystem>(services.New<QuestRedirect>()));

        var messages = services.Get<IMessageService>();
        // The result is dropped here, but a refusal still shows its toast.
        messages.AddListener<GetPassengersRedirectMessage>(_ => redirects.GetPassengers());
        messages.AddListener<BuildBuildingRedirectMessage>(message => redirects.BuildBuildingById(message.Building));
    }
}
