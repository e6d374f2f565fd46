namespace Ostrevia.Game;

// How goods reach the city, whether they were bought in the shop or taken out of the warehouse.

public sealed class BuildingDelivery(IMapObjectSystem map, IGroupBuildingService groups, ICityParamsConsumptionLimit consumption, IMessageService messages)
{
    /// <summary>All levels count, and the first level names the maximum. Null for a building of which any number may stand.</summary>
    public BuildingLimits? GetLimits(Entity building) =>
        (groups.GetHeadBuilding(building) ?? building).Get<Building>() is { MaxCount: > 0 and var most }
            ? new(map.GetBuildingGroupCont(building), most)
            : null;

    /// <summary>An upgrade adds no building, so the levels below it do not count against its limit.</summary>
    public BuildingLimits? GetLimitsOfLevel(Entity level) => GetLimits(level) is { } limits
        ? limits with { Built = level.GetUpgrades().Prepend(level).Sum(other => map.FindByEntityId(other.Id).Count()) }
        : null;

    /// <summary>False, with a popup, when the city cannot supply the building.</summary>
    public bool CheckConsumption(Entity building, Action? onPopupShowed = null, Action? onCancel = null)
    {
        if (consumption.FindLack(building) is not { } lack) return true;
        messages.SendMessage(new LimitedConsumptionMessage(lack, onPopupShowed, onCancel));
        return false;
    }

    /// <summary>Closes the window and puts the building into the player's hand, unless all of its kind are built.</summary>
    /// <param name="pay">when the building has landed; it flies away again if that fails</param>
    /// <param name="goBack">when the player does not want the building after all</param>
    public void Place(
        WindowModel window, Entity building, PlacingType source, Func<bool> pay, IInventoryItem? price = null, Action? goBack = null)
    {
        if (GetLimits(building) is { IsReached: true })
        {
            messages.SendMessage(new OkPopupKeyMessage("text_building_limit_reached", "building_limit_reached"));
            return;
        }

        window.CloseWindow();
        messages.SendMessage(new StartCityEditorNewBuilding(new(building.GetEntityPrefabName(), building, pay, source) { Price = price, GoBack = goBack }));
    }
}

/// <summary>How many of a kind stand in the city, and how many may.</summary>
public sealed record BuildingLimits(int Built, int Most)
{
    public bool IsReached => Built >= Most;
}

public sealed class VehicleDelivery(ITransportSeller seller, IParkingPopupSystem standPopups, IMarkerSystem markers, IMessageService messages)
{
    /// <summary>
    /// Puts a vehicle on a free stand and celebrates it there, or says that there is none. The window closes unless the player refuses the
    /// way to a stand.
    /// </summary>
    public void Park(WindowModel window, Entity vehicle, Action? onParked = null, Action? onRefused = null)
    {
        seller.Buy(vehicle, Show, Refuse, Refuse);

        void Show(KeyObject parked, Transport _)
        {
            window.CloseWindow();
            onParked?.Invoke();
            if (parked.MapObject is { } place) messages.SendMessage(new FocusTargetMessage(place.Transform.Position));
            markers.MarkKeyObjectWithFirework(parked);
        }

        void Refuse()
        {
            onRefused?.Invoke();
            standPopups.ShowPopupNoFreeStand(TypeOf(vehicle), window.CloseWindow);
        }
    }

    static TransportType TypeOf(Entity vehicle) =>
        vehicle.HasTag(GameConst.AIRCRAFT_TAG_ID) ? TransportType.Aircraft
        : vehicle.HasTag(GameConst.TRUCK_TAG_ID) ? TransportType.Truck
        : TransportType.None;
}

public sealed class PackDelivery(IDropRollService rolls, IDropSystem drops, IDropViewService dropViews)
{
    /// <summary>What finds room in the inventory flies out of the button.</summary>
    /// <param name="pay">not asked for a pack without contents</param>
    public void Open(Entity pack, Button? button, IFlowContext context, Func<bool> pay)
    {
        if (pack.Get<Drop>() is not { } contents) return;
        var rolled = rolls.GetDropRoll().RollItems(contents);
        if (!pay()) return;
        var received = drops.Receive(rolled.ConvertToListItem(), context);
        dropViews.WindowDrop(button, received.Where(item => item.Count > 0).ConvertToListDropInfo());
    }
}
