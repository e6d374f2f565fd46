namespace Ostrevia.Game;

/// <summary>Where the "show me" of each type of quest leads.</summary>
public sealed class QuestRedirect(RedirectCatalogue catalogue, ItemSearch items, IComplexRedirectSystem walkthroughs)
{
    /// <summary>Null where it leads nowhere.</summary>
    public Redirect? Find(Quest quest) => quest.QuestType switch
    {
        QuestType.AcceptGuestPlane => new(Nearness.Startable, () => walkthroughs.AcceptGuestAircraft()),
        QuestType.SendGift => catalogue.SendGift(),
        QuestType.FriendTransportClick => catalogue.VisitFriends(),
        QuestType.LevelUp => catalogue.LevelUp(),
        var type => quest.Items.FirstOrDefault()?.GameItem is { } target ? Find(type, target) : null,
    };

    Redirect? Find(QuestType type, Entity target) => type switch
    {
        QuestType.Build => catalogue.BuildBuilding(target),
        QuestType.Collect or QuestType.CollectWithStorage => Collect(target),
        QuestType.StartFlight => catalogue.StartAircraftTrip(target),
        QuestType.CompleteFlight => catalogue.FinishAircraftTrip(target),
        QuestType.CompleteOrder => target.Id == GameConst.ANY_ORDER_ID ? catalogue.CompleteAnyOrder() : AnyOf(target, catalogue.CompleteOrder),
        QuestType.CollectionComplete => catalogue.ShowCollection(target),
        QuestType.BuyPlane or QuestType.CountOfAircraft or QuestType.CountOfTruck => AnyOf(target, catalogue.BuyTransport),
        QuestType.BuildingContractClicked => AnyOf(target, catalogue.VisitBuilding),
        QuestType.BuffUse => AnyOf(target, catalogue.UseBuff),
        QuestType.UpgradeTransport => catalogue.UpgradeTransport(target),
        _ => null,
    };

    /// <summary>A task may name one thing, or a group of which any will do.</summary>
    static Redirect? AnyOf(Entity target, Func<Entity, Redirect?> find) => target.GetGroup().DefaultIfEmpty(target).Select(find).Nearest();

    Redirect? Collect(Entity item) =>
        item.HasTag(GameConst.PASSENGERS_TAG_ID) ? catalogue.GetPassengers()
        : item.HasTag(GameConst.MONEY_TAG_ID) ? catalogue.GetCoins()
        : item.HasTag(GameConst.EXPERIENCE_TAG_ID) ? catalogue.LevelUp()
        : items.Find(item).FirstOrDefault()?.Redirect;
}
