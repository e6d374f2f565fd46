namespace Ostrevia.Game;

/// <summary>Where the "show me" of each type of quest leads.</summary>
public sealed class QuestRedirect(RedirectCatalogue catalogue, IComplexRedirectSystem walkthroughs, IRedirectHelper helper, IMapObjectSystem map)
{
    /// <summary>Null where it leads nowhere.</summary>
    public Action? Find(Quest quest) => quest.QuestType switch
    {
        QuestType.AcceptGuestPlane => walkthroughs.AcceptGuestAircraft,
        QuestType.SendGift => catalogue.SendGift(),
        QuestType.LevelUp => catalogue.LevelUp(),
        var type => Try(quest.Items.FirstOrDefault()?.GameItem, target => Find(type, target)),
    };

    static Action? Try(Entity? target, Func<Entity, Action?> redirect) => target is null ? null : redirect(target);

    Action? Find(QuestType type, Entity target) => type switch
    {
        QuestType.Build => catalogue.BuildBuilding(target),
        QuestType.Collect or QuestType.CollectWithStorage => Collect(target),
        QuestType.StartFlight => catalogue.StartAircraftTrip(target),
        QuestType.CompleteFlight => catalogue.FinishAircraftTrip(target),
        QuestType.CompleteOrder => Try(GetOrderBuilding(target), catalogue.CompleteOrder),
        QuestType.CollectionComplete => catalogue.ShowCollection(target),
        QuestType.BuyPlane => catalogue.BuyTransport(target),
        QuestType.CountOfAircraft or QuestType.CountOfTruck => Try(target.GetGroup().FirstOrDefault(), catalogue.BuyTransport),
        QuestType.BuildingContractClicked => Try(target.GetGroup().FirstOrDefault(IsPlaced), catalogue.VisitBuilding),
        QuestType.BuffUse => Try(target.GetGroup().FirstOrDefault(), catalogue.UseBuff),
        QuestType.UpgradeTransport => catalogue.UpgradeTransport(target),
        _ => null,
    };

    Action? Collect(Entity item) =>
        item.HasTag(GameConst.PASSENGERS_TAG_ID) ? catalogue.GetPassengers()
        : item.HasTag(GameConst.MONEY_TAG_ID) ? catalogue.GetCoins()
        : catalogue.FindItem(item);

    Entity? GetOrderBuilding(Entity target) =>
        target.HasBehaviour<ItemsGroup>() ? target.GetGroup().FirstOrDefault()
        : target.IsBuilding() ? target
        : helper.GetCommercialBuildingWithOrder();

    bool IsPlaced(Entity building) => map.FindByEntityId(building.Id).Any();
}
