/*
 * Adapts the shared fleet window to aircraft. The base model hands Describe to the stand cards and
 * to the ticket of the selected aircraft, and Describe turns a flight's contract into a name, a
 * poster, rewards and stars. The view and its view model add the passenger widget to what their
 * base classes already build and bind.
 */
namespace Ostrevia.Game;

/// <summary>The player's aircraft.</summary>
public sealed class AircraftHangarModel3_0 : FleetWindowModel, ISettlesNotifications
{
    readonly IMasteringService _mastering;

    public AircraftHangarModel3_0(IFleetActions actions, FleetWindowServices services, IMasteringService mastering, ITimeService time)
        : base(TransportType.Aircraft, actions, services)
    {
        _mastering = mastering;
        ResourcePanel = [services.Panels.Kerosene(), services.Panels.Hard(), services.Panels.Soft()];
        Passengers = new(services.Panels, time);
        Passengers.SetLevel(services.Levels.CurrentLevel);
    }

    public override IReadOnlyList<CurrencyPanelModel> ResourcePanel { get; }
    public CitizensWidgetModel Passengers { get; }
    public bool ShowsNotifications => true;

    public bool Settles(INotificationProvider notification) => notification is AircraftNotification;

    /// <summary>
    /// Without a destination, the name is empty and both poster and stars are null. Rewards with a
    /// chance below 1 are left out, so a drop with chance 0.5 does not appear on the ticket.
    /// </summary>
    protected override TripDescription Describe(Transport transport, IContract trip)
    {
        var destination = trip.GetContractComponent<IDataComponent>()?.Data;
        var drop = trip.GetContractComponent<StandardRewardComponent>()?.GetAllDrop() ?? [];
        var poster = destination is not null && Assets.Picture(destination.GetBigSpriteResourceName()) is { } picture ? Scenery.Of(picture) : null;
        return new(destination?.LocalizeName(Services.Texts) ?? "", poster, [.. drop.Where(item => item.Chance >= 1).Select(WithBoost)])
        {
            Stars = destination is null ? null : _mastering.GetMastering(destination)?.GetCurrentLevel()?.Level,
        };
    }

    /// <summary>
    /// Experience and the soft currency each have their own buff; other items keep their count. If
    /// a buff turns 100 into 120, IsRaised is true; if the count stays 100, it is false.
    /// </summary>
    TripReward WithBoost(DropItem item)
    {
        int count = item.GameItem.HasTag(GameConst.EXPERIENCE_TAG_ID) ? Services.Buffs.Increase(EffectType.ExperienceIncreaseAll, item.Count)
            : item.GameItem.Id == GameConst.SOFT_ID ? Services.Buffs.Increase(EffectType.ContractProfitIncrease, item.Count)
            : item.Count;
        return new(item.GameItem, count, IsRaised: count != item.Count);
    }
}

public sealed class HangarWindow3_0 : FleetWindow
{
    public readonly CitizensWidgetView Passengers;

    public HangarWindow3_0() : this(new CitizensWidgetView()) { }

    /// <summary>
    /// Takes the widget as a parameter because the base constructor and the field need the same
    /// instance, and the field is what the view model binds.
    /// </summary>
    HangarWindow3_0(CitizensWidgetView passengers) : base(FleetWindowKind.Aircraft, passengers) => Passengers = passengers;
}

public sealed class HangarViewModel3_0 : FleetWindowViewModel<AircraftHangarModel3_0, HangarWindow3_0>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
        [.. base.CreateBinders(), new CitizensWidgetViewModel().Setup(Model.Passengers, View.Passengers)];
}
