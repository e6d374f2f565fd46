namespace Ostrevia.Game;

// The ways in which goods reach the city, whether the player has bought them or taken them out of the warehouse.

public sealed class BuildingDelivery(
    IMapObjectSystem map,
    ICityParamsConsumptionLimit consumption,
    IWindowQueueController windows,
    IMessageService messages)
{
    /// <summary>
    /// Returns how many buildings of this kind and level stand in the city, and how many may stand there at once. Null when there is no limit.
    /// </summary>
    public BuildingLimits? GetLimits(Entity building) =>
        building.Get<Building>() is { MaxCount: > 0 and var most } ? new(map.GetBuildingGroupCont(building), most) : null;

    /// <summary>Whether the city has enough electricity for the building. If not, a popup tells the player so.</summary>
    public bool CheckConsumption(Entity building, Action? onPopupShowed = null, Action? onCancel = null)
    {
        if (consumption.FindLack(building) is not { } lack) return true;
        messages.SendMessage(new LimitedConsumptionMessage(lack, onPopupShowed, onCancel));
        return false;
    }

    /// <summary>
    /// Closes the window and those that it covers, and lets the player place the building on the map. If the city already has all buildings of
    /// this kind that it may have, a popup says so.
    /// </summary>
    /// <param name="pay">takes the price when the player has put the building down; if the payment fails, the building disappears</param>
    public void Place(WindowModel window, Entity building, PlacingType source, Func<bool> pay)
    {
        if (GetLimits(building) is { IsReached: true })
        {
            messages.SendMessage(new OkPopupKeyMessage("text_building_limit_reached", "building_limit_reached"));
            return;
        }

        windows.Leave([.. windows.OpenWindows.SkipWhile(open => open.GetModel() != window)]);
        messages.SendMessage(new StartCityEditorNewBuilding(new(building.GetEntityPrefabName(), building, pay, source)));
    }
}

/// <summary>How many buildings of a kind stand in the city, and how many the city may have.</summary>
public sealed record BuildingLimits(int Built, int Most)
{
    public bool IsReached => Built >= Most;
}

public sealed class VehicleDelivery(
    ITransportSeller seller,
    ITransportSystem fleet,
    IParkingPopupSystem standPopups,
    IMarkerSystem markers,
    IMessageService messages)
{
    /// <summary>
    /// Closes the window, puts a vehicle on a free stand, and celebrates it there. If the city has no stand left for the vehicle, a popup says
    /// so. In most cases, the popup offers to show where the player can get a free stand.
    /// </summary>
    /// <param name="onParked">takes what the player gives for the vehicle</param>
    public void Park(WindowModel window, Entity vehicle, Action onParked)
    {
        window.CloseWindow();
        seller.Buy(vehicle, Show, Refuse, Refuse);

        void Show(KeyObject parked, Transport _)
        {
            onParked();
            if (parked.MapObject is { } place) messages.SendMessage(new FocusTargetMessage(place.Transform.Position));
            markers.MarkKeyObjectWithFirework(parked);
        }

        void Refuse() => standPopups.ShowPopupNoFreeStand(fleet.GetTransportType(vehicle));
    }
}

public sealed class PackDelivery(IDropRollService rolls, IDropSystem drops, IDropViewService dropViews)
{
    /// <summary>Gives the player the contents of a pack. The contents fly out of the button.</summary>
    /// <param name="pay">takes the price; not called for a pack without contents</param>
    public void Open(Entity pack, Button? button, IFlowContext context, Func<bool> pay)
    {
        if (pack.Get<Drop>() is not { } contents) return;
        var rolled = rolls.GetDropRoll().RollItems(contents);
        if (!pay()) return;
        var received = drops.Receive(rolled.ConvertToListItem(), context);
        dropViews.WindowDrop(button, received.Where(item => item.Count > 0).ConvertToListDropInfo());
    }
}
