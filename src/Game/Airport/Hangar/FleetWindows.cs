/*
 * Opens and closes the windows for the player's trucks and aircraft. The transport type selects
 * the window, and every type except Truck gets the aircraft variant. Both ways of showing a window
 * go through Open and differ only in the start values that they set on the model.
 */
namespace Ostrevia.Game;

public sealed class FleetWindows(
    IWindowQueueController queue,
    Func<FleetWindowServices> makeServices,
    Func<IFleetActions, FleetWindowServices, AircraftHangarModel3_0> makeHangar,
    Func<IFleetActions, FleetWindowServices, TruckGarageModel3_0> makeGarage) : IFleetWindows
{
    public void Show(TransportType type, IFleetActions actions, KeyObject? vehicle = null, HighlightButtonType? button = null) =>
        Open(type, actions, model =>
        {
            model.FirstVehicle = vehicle;
            model.HighlightedButton = button;
        });

    public void ShowOnEmptyStand(TransportType type, IFleetActions actions) => Open(type, actions, model => model.OpensOnEmptyStand = true);

    /// <summary>
    /// Does nothing if the queue has no model of that window.
    /// </summary>
    public void CloseTripChoice(TransportType type)
    {
        if (type is TransportType.Truck) queue.GetWindowModel<SelectTenderModel>()?.Close();
        else queue.GetWindowModel<SelectFlightModel2>()?.Close();
    }

    /// <summary>
    /// Closes the main window first, then the choice of a trip that may be open as well.
    /// </summary>
    public void CloseAll(TransportType type)
    {
        if (type is TransportType.Truck) queue.GetWindowModel<TruckGarageModel3_0>()?.Close();
        else queue.GetWindowModel<AircraftHangarModel3_0>()?.Close();
        CloseTripChoice(type);
    }

    void Open(TransportType type, IFleetActions actions, Action<FleetWindowModel> aim)
    {
        if (type is TransportType.Truck)
            queue.Show<GarageWindow3_0, TruckGarageModel3_0, GarageWindowViewModel3_0>(Make(makeGarage), WindowPlace.InTurn);
        else
            queue.Show<HangarWindow3_0, AircraftHangarModel3_0, HangarViewModel3_0>(Make(makeHangar), WindowPlace.InTurn);

        // Runs before queue.Show, as its result is an argument of that call. So the queue receives
        // a model that already has its start values, such as the first vehicle.
        TModel Make<TModel>(Func<IFleetActions, FleetWindowServices, TModel> make) where TModel : FleetWindowModel
        {
            var model = make(actions, makeServices());
            aim(model);
            return model;
        }
    }
}

public static class FleetWindowsRegister
{
    public static void AddFleetWindows(this ServicesSystem services)
    {
        // The three factory delegates that FleetWindows takes in its constructor are not
        // registered here.
        services.Add<IFleetWindows, FleetWindows>();
        services.AddWindow<SelectAircraftMessage, SelectAircraftWindow, SelectAircraftWindowModel, SelectAircraftWindowViewModel>();
    }
}
