namespace Ostrevia.Game;

/// <summary>Decides where the "show me" of each type of quest leads.</summary>
public sealed class QuestRedirect(BuildingGoals buildings, VehicleGoals vehicles, PlayerGoals player, ItemSearch items, IComplexRedirectSystem walkthroughs)
{
    /// <summary>Finds the way to where the player can do a quest. Null when there is no way.</summary>
    public Redirect? Find(Quest quest) => quest.QuestType switch
    {
        QuestType.AcceptGuestPlane => new(Nearness.Startable, () => walkthroughs.AcceptGuestAircraft()),
        QuestType.SendGift => player.SendGift(),
        QuestType.FriendTransportClick => player.VisitFriends(),
        QuestType.LevelUp => player.LevelUp(),
        var type => quest.Items.FirstOrDefault() is { GameItem: { } target, Count: var count } ? Find(type, target, count) : null,
    };

    Redirect? Find(QuestType type, Entity target, int count) => type switch
    {
        QuestType.Build => buildings.BuildBuildings(target, count),
        QuestType.Collect or QuestType.CollectWithStorage => Collect(target),
        QuestType.StartFlight => vehicles.StartAircraftTrip(target),
        QuestType.CompleteFlight => vehicles.FinishAircraftTrip(target),
        QuestType.CompleteOrder => target.Id == GameConst.ANY_ORDER_ID ? buildings.CompleteAnyOrder() : AnyOf(target, buildings.CompleteOrder),
        QuestType.CollectionComplete => buildings.ShowCollection(target),
        QuestType.BuyPlane or QuestType.CountOfAircraft or QuestType.CountOfTruck => AnyOf(target, vehicles.BuyTransport),
        QuestType.BuildingContractClicked => AnyOf(target, buildings.VisitBuilding),
        QuestType.BuffUse => AnyOf(target, player.UseBuff),
        QuestType.UpgradeTransport => vehicles.UpgradeTransport(target),
        _ => null,
    };

    /// <summary>Finds the nearest way to a target: one thing, or a group of things of which any will do.</summary>
    static Redirect? AnyOf(Entity target, Func<Entity, Redirect?> find) => target.GetGroup().DefaultIfEmpty(target).Select(find).Nearest();

    Redirect? Collect(Entity item) =>
        item.HasTag(GameConst.PASSENGERS_TAG_ID) ? player.GetPassengers()
        : item.HasTag(GameConst.MONEY_TAG_ID) ? player.GetCoins()
        : item.HasTag(GameConst.EXPERIENCE_TAG_ID) ? player.LevelUp()
        : items.FindBest(item);
}
