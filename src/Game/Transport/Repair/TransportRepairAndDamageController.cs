namespace Ostrevia.Game;

/// <summary>Wears vehicles and repairs them. One whose health is gone stands still until its repair timer ends.</summary>
public interface ITransportRepairAndDamageController
{
    event Action<Transport> OnTransportBroken;

    /// <summary>A breakdown has ended, by payment or by its timer.</summary>
    event Action<Transport> OnTransportRepairedByMoney;

    /// <summary>Opens the repair window. False when the breakdown popup is shown instead.</summary>
    bool TryShowWindow(Transport transport);

    /// <summary>True when the vehicle has broken down: the popup is then shown, and the caller stops.</summary>
    bool TryShowPopup(Transport transport);

    void AddHealthPoints(Transport transport, int points);
    void TakeHealthPoints(Transport transport, int points);

    /// <summary>False when a trip with this damage would be the vehicle's last before a breakdown.</summary>
    bool CheckEnoughTransportHealth(Transport transport, RepairAndDamage? damage);

    /// <summary>In seconds; not above 0 for a vehicle that runs.</summary>
    long LeftTimeAfterCompleteBreak(Transport transport);

    void RepairTransportAfterCompleteBreakdown(Transport transport);
}
