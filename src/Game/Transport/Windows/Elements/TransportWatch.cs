namespace Ostrevia.Game;

/// <summary>Listens to one vehicle at a time, for a view that shows it.</summary>
/// <param name="onChange">is called when the vehicle's health, upgrades or trip have changed</param>
/// <param name="onTick">is called when the remaining time of the vehicle's trip has changed</param>
public sealed class TransportWatch(Action onChange, Action? onTick = null) : IZCObserver<IContract?>, IZCObserver<ContractState>, IZCObserver<long>
{
    public Transport? Transport { get; private set; }

    /// <summary>The trip of the vehicle, from its start until its reward is collected.</summary>
    public ITimeContract? Trip { get; private set; }

    public bool IsAway => Trip?.State.Value is ContractState.InProgress;

    /// <summary>How much of the trip is over, from 0 to 1. It is 1 without a trip.</summary>
    public float TripPart => IsAway ? 1 - Trip!.Progress : 1;

    /// <summary>Follows another vehicle. Null stops listening.</summary>
    public void Follow(Transport? transport)
    {
        Transport?.OnHealthChanged -= onChange;
        Transport?.TransportUpgrades.OnCharacteristicsUpdated -= onChange;
        Transport?.Contract.RemoveObserver(this);
        Transport = transport;
        Transport?.OnHealthChanged += onChange;
        Transport?.TransportUpgrades.OnCharacteristicsUpdated += onChange;
        Transport?.Contract.AddObserver(this);
        FollowTrip();
    }

    void IZCObserver<IContract?>.Notify(IContract? contract)
    {
        FollowTrip();
        onChange();
    }

    void IZCObserver<ContractState>.Notify(ContractState state) => onChange();

    void IZCObserver<long>.Notify(long timeLeft) => onTick?.Invoke();

    void FollowTrip()
    {
        Trip?.State.RemoveObserver(this);
        Trip?.TimeLeft.RemoveObserver(this);
        Trip = Transport?.Contract.Value as ITimeContract;
        Trip?.State.AddObserver(this);
        Trip?.TimeLeft.AddObserver(this);
    }
}
