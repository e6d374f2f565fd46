namespace Ostrevia.Game;

/// <summary>
/// Wears vehicles down and repairs them. A vehicle without health has broken down, and cannot be used until its repair is finished.
/// </summary>
public interface ITransportRepairAndDamageController
{
    event Action<Transport> OnTransportBroken;

    /// <summary>Opens the repair window. False when the vehicle has broken down: a popup is then shown instead.</summary>
    bool TryShowWindow(Transport transport);

    /// <summary>
    /// Shows a popup if the vehicle has broken down. True when the popup was shown: the caller must then stop what it was doing.
    /// </summary>
    bool TryShowPopup(Transport transport);

    void AddHealthPoints(Transport transport, int points);
    void TakeHealthPoints(Transport transport, int points);

    /// <summary>Whether the vehicle can make a trip with this damage without breaking down.</summary>
    bool CheckEnoughTransportHealth(Transport transport, RepairAndDamage? damage);

    /// <summary>Returns how long the repair of a broken vehicle still takes, in seconds. 0 or less for a vehicle that works.</summary>
    long LeftTimeAfterCompleteBreak(Transport transport);

    void RepairTransportAfterCompleteBreakdown(Transport transport);

    // Nothing in the game uses the members below.

    /// <summary>Raised when a breakdown has ended, because the player has paid or the time is over.</summary>
    event Action<Transport> OnTransportRepairedByMoney;
}

public sealed class TransportRepairAndDamageController(IDb db, ITimeService time, ILocalizationService texts, IMessageService messages, Till till)
    : ITransportRepairAndDamageController
{
    const int AircraftRepairPageId = 134, TruckRepairPageId = 135;

    /// <summary>The share of its full health that a vehicle gets when it is repaired after a breakdown.</summary>
    const float ShareAfterBreakdown = 0.2f;

    public event Action<Transport>? OnTransportBroken;
    public event Action<Transport>? OnTransportRepairedByMoney;

    public bool TryShowWindow(Transport transport)
    {
        if (TryShowPopup(transport)) return false;
        var page = db.GetEntitiesById(transport.TransportType is TransportType.Truck ? TruckRepairPageId : AircraftRepairPageId);
        if (page is not null) messages.SendMessage(new OpenRepairWindowMessage(transport, page));
        return true;
    }

    public bool TryShowPopup(Transport transport)
    {
        if (!HasTransportBrokenCooldown(transport)) return false;
        ShowPopupWithTimer(transport);
        return true;
    }

    public void AddHealthPoints(Transport transport, int points) => transport.SetHealthPoints(Math.Min(transport.Health + points, transport.MaxHealth));

    public void TakeHealthPoints(Transport transport, int points)
    {
        // The end of the repair is set before the health. Whoever is told of the new health can then already read both.
        int left = Math.Max(transport.Health - points, 0);
        if (left == 0) transport.UpdateTimeAfterCompleteBreak(time.NowUtcUnixTime + transport.RepairTimeForCompleteBreakdown);
        transport.SetHealthPoints(left);
        if (left == 0) OnTransportBroken.CallEach(transport);
    }

    public bool CheckEnoughTransportHealth(Transport transport, RepairAndDamage? damage) => damage is null || transport.Health > damage.DamageValue;

    public long LeftTimeAfterCompleteBreak(Transport transport) => transport.FinishTimeAfterCompleteBreak - time.NowUtcUnixTime;

    public void RepairTransportAfterCompleteBreakdown(Transport transport)
    {
        transport.UpdateTimeAfterCompleteBreak(0);
        AddHealthPoints(transport, Math.Max((int)(transport.MaxHealth * ShareAfterBreakdown), 1));
        OnTransportRepairedByMoney.CallEach(transport);
    }

    bool HasTransportBrokenCooldown(Transport transport) => LeftTimeAfterCompleteBreak(transport) > 0;

    int GetCurrentCost(Transport transport)
    {
        float share = (float)LeftTimeAfterCompleteBreak(transport) / transport.RepairTimeForCompleteBreakdown;
        return (int)MathF.Ceiling(share * transport.SkipCostForCompleteBreakdown);
    }

    void ShowPopupWithTimer(Transport transport)
    {
        int price = GetCurrentCost(transport);
        messages.SendMessage(new BuyAttentionPopupMessage(
            Message: texts.Localize("text_vehicle_maintenance_in_progress_1"),
            BuyButtonText: texts.Localize(GameConst.BTN_SKIP),
            PriceItemId: GameConst.HARD_ID,
            BuyButtonText2: price.Grouped(),
            OnBuyButtonClick: Skip,
            CancelButtonText: texts.Localize(GameConst.BTN_CANCEL),
            OnCancelButtonClick: null,
            Message2: texts.LocalizeFormat("text_vehicle_maintenance_in_progress_2", price.Grouped().Highlight()),
            FinishTime: transport.FinishTimeAfterCompleteBreak,
            AnalyticWindowName: "vehicle_maintenance"));

        void Skip() => till.TakeWhenConfirmed(
            db.GetEntitiesById(GameConst.HARD_ID)!,
            price,
            new AccelerationTransportRepair(transport.KeyObject.Id, transport.KeyObject.Entity.Id),
            isStillWanted: () => HasTransportBrokenCooldown(transport),
            paid: () => RepairTransportAfterCompleteBreakdown(transport));
    }
}

public static class TransportRepairAndDamageControllerRegister
{
    public static void AddTransportRepairAndDamageController(this ServicesSystem services)
    {
        services.Add<ITransportRepairAndDamageController, TransportRepairAndDamageController>();
        services.AddWindow<OpenRepairWindowMessage, TransportRepairWindow, RepairWindowModel, TransportRepairWindowViewModel>();
    }
}
