/*
 * Turns messages about buildings into models and hands these to the window queue. A request for an
 * upgrade from the map takes a detour: its listener looks up the offer and sends an
 * UpgradeBuildingInfoWindowMessage, which the listener for UpgradeBuildingInfoModel then shows.
 */
namespace Ostrevia.Game;

public static class BuildingInfoWindowRegister
{
    /// <summary>
    /// Adds all forms of the building's window. They share one view, so a second request is dropped while one of them is open.
    /// </summary>
    public static void AddBuildingInfoWindow(this ServicesSystem services)
    {
        var messages = services.Get<IMessageService>();
        var queue = services.Get<IWindowQueueController>();
        // Created once and passed to each model, while the models are new for each message.
        var shared = services.New<BuildingInfoServices>();

        messages.AddListener<BuildingInfoWindowMessage>(message => Show(new(shared, message.Entity, message.MapObject)));
        messages.AddListener<BuildingInfoWindowMapUpgradeMessage>(services.New<BuildingInfoWindowMapUpgradeMessageListener>().ReceiveMessage);
        AddState<ConstructionBuildingInfoWindowMessage, ConstructionBuildingInfoModel>();
        AddState<GenerationBuildingInfoWindowMessage, GenerationBuildingInfoModel>();
        AddState<ManufacturingBuildingInfoWindowMessage, ManufacturingBuildingInfoModel>();
        AddState<PassengerConversionBuildingInfoWindowMessage, PassengerConversionBuildingInfoModel>();
        AddState<PreviewBuildingInfoWindowMessage, PreviewBuildingInfoModel>();
        AddState<StoreBuildingInfoWindowMessage, StoreBuildingInfoModel>();
        AddState<UpgradeBuildingInfoWindowMessage, UpgradeBuildingInfoModel>();
        AddState<WarehouseBuildingInfoWindowMessage, WarehouseBuildingInfoModel>();

        // The message and the shared services are passed as constructor arguments, and the
        // container supplies others, such as the IInventoryLimitService of
        // GenerationBuildingInfoModel. The compiler does not check that TModel accepts TMessage.
        void AddState<TMessage, TModel>() where TMessage : notnull where TModel : BuildingInfoModel =>
            messages.AddListener<TMessage>(message => Show(services.New<TModel>(message, shared)));

        void Show(BuildingInfoModel model) => queue.Show<BuildingInfoWindow, BuildingInfoModel, BuildingInfoViewModel>(model);
    }
}
