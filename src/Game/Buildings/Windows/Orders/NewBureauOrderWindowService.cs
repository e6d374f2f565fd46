namespace Ostrevia.Game;

/// <summary>Opens the window of an order, for a certain building or for a certain order.</summary>
public sealed class NewBureauOrderWindowService(
    IBureauSystem bureau,
    IMapObjectSystem map,
    IDb db,
    Func<RatingLayout, FlightCardRatingStateModel> makeRating,
    Func<OpenCommercialContractBuildingWindowMessage, FlightCardRatingStateModel, CommercialBuildingWithOrderWindowModel> makeModel,
    IWindowQueueController queue,
    IMessageService messages,
    ILocalizationService texts)
    : IListener<OpenCommercialContractBuildingWindowMessage>, IListener<OpenCommercialContractBuildingWithOrderWindowMessage>
{
    /// <summary>
    /// Opens the window for a building. If the building has no order, another window describes the building instead. If its orders need a
    /// better bureau, a message says so.
    /// </summary>
    public void ReceiveMessage(OpenCommercialContractBuildingWindowMessage message)
    {
        var building = message.BuildingObject;
        if (bureau.GetSlot(building) is null)
        {
            messages.SendMessage(new BuildingInfoWindowMessage(building.Entity, building.MapObject));
            if (map.NeedsBetterBureau(building.Entity, db)) messages.SendMessage(new ToastMessage(texts.Localize("text_orders_need_better_bureau")));
            return;
        }

        var model = makeModel(message, makeRating(RatingLayout.Truck));
        queue.Show<CommercialBuildingWithOrderWindow, CommercialBuildingWithOrderWindowModel, CommercialBuildingWithOrderWindowViewModel>(
            model, WindowPlace.InTurn);
    }

    /// <summary>Opens the window for an order. If the order was replaced meanwhile, the first order is shown.</summary>
    public void ReceiveMessage(OpenCommercialContractBuildingWithOrderWindowMessage message)
    {
        var slots = bureau.GetAllSlots().Values.OfType<BureauOrderSlot>().ToList();
        var slot = slots.Find(held => held.Order.Entity.Id == message.OrderId) ?? slots.FirstOrDefault();
        if (slot is null) Log.Error("[NewBureauOrderWindowService::ReceiveMessage] can't find building");
        else ReceiveMessage(new OpenCommercialContractBuildingWindowMessage(slot.Building, message.UseArrow));
    }
}

public static class NewBureauOrderWindowServiceInstaller
{
    public static void AddNewBureauOrderWindowService(this ServicesSystem services)
    {
        var service = services.New<NewBureauOrderWindowService>();
        var messages = services.Get<IMessageService>();
        messages.AddListener<OpenCommercialContractBuildingWindowMessage>(service);
        messages.AddListener<OpenCommercialContractBuildingWithOrderWindowMessage>(service);
    }
}
