namespace Ostrevia.Game;

public enum ContractState { None, InProgress, Completed }

/// <summary>Work that a building or a vehicle does: a construction, a production run, a flight or a trip.</summary>
public interface IContract
{
    /// <summary>
    /// Raised when the work is done. The second value is true when the player has paid to finish the work at once, or when a live event has
    /// ended a truck's trip. A listener may claim the contract immediately.
    /// </summary>
    event Action<IContract, bool> OnCompleted;

    /// <summary>
    /// Tells the service that holds the contract about the end of the work. The service hears of the end before the listeners of
    /// <see cref="OnCompleted"/>, so that the end is always announced before the claim.
    /// </summary>
    Action<IContract, bool>? Holder { get; set; }

    KeyObject KeyObject { get; }
    ObservableValue<ContractState> State { get; }

    /// <summary>Finds the first component of this type. Null when there is none.</summary>
    T? GetContractComponent<T>() where T : class;

    void AddContractComponent(ContractComponent component);

    /// <summary>
    /// Ends the work now, however much time is left, and raises <see cref="OnCompleted"/>. If the player pays for this, the caller has already
    /// taken the price.
    /// </summary>
    void Complete(bool acceleration);

    ContractData Serialize();

    /// <summary>Restores the saved state. The contract must have its components already.</summary>
    void Deserialize(ContractData data);
}

/// <summary>
/// A contract that ends at a certain time, even while the game is closed. Durations are in seconds, and points of time are in unix time.
/// </summary>
public interface ITimeContract : IContract
{
    long FinishUtcUnixTime { get; }
    int DurationSeconds { get; }

    /// <summary>The share of the time that is left: 1 at the start, 0 when the time has run out. Bars show 1 minus this value.</summary>
    float Progress { get; }

    /// <summary>The time that was left at the last update. It is never negative.</summary>
    ObservableLong TimeLeft { get; }

    void Start(long startUtcUnixTime);

    /// <summary>Goes on with the time that was left when the contract was frozen.</summary>
    void StartAfterUnfreezing(long startUnixTime);

    void UpdateTime(long unixTime);

    /// <summary>Sets another time for the end of the work. The time that is left changes with the next update.</summary>
    void SetFinishTime(long finishTime);
}

/// <summary>
/// A contract whose time can stand still. Freeze and unfreeze it through <see cref="IContractService"/>, which also gives it a later end.
/// </summary>
public interface IFrozenContract : ITimeContract
{
    bool Frozen { get; }
    void Freeze();
    void Unfreeze();
}

/// <summary>The only kind of contract. It has no clock of its own: the contract service updates it once a second.</summary>
public sealed class TimeContract(KeyObject keyObject, int durationSeconds) : IFrozenContract
{
    readonly List<ContractComponent> _contractComponents = [];

    public event Action<IContract, bool>? OnCompleted;

    public Action<IContract, bool>? Holder { get; set; }
    public KeyObject KeyObject => keyObject;
    public ObservableValue<ContractState> State { get; } = new(ContractState.None);
    public long FinishUtcUnixTime { get; private set; }
    public int DurationSeconds { get; private set; } = durationSeconds;
    public float Progress { get; private set; }
    public ObservableLong TimeLeft { get; } = new();
    public bool Frozen { get; private set; }

    public T? GetContractComponent<T>() where T : class => _contractComponents.FirstOf<T>();

    public void AddContractComponent(ContractComponent component) => _contractComponents.Add(component);

    public void Start(long startUtcUnixTime)
    {
        FinishUtcUnixTime = startUtcUnixTime + DurationSeconds;
        State.Value = ContractState.InProgress;
        TimeLeft.Value = Math.Max(DurationSeconds, 0);
        UpdateTime(startUtcUnixTime);
    }

    public void StartAfterUnfreezing(long startUnixTime)
    {
        FinishUtcUnixTime = startUnixTime + TimeLeft.Value;
        UpdateTime(startUnixTime);
    }

    public void UpdateTime(long unixTime)
    {
        if (Frozen || State.Value is not ContractState.InProgress) return;
        long timeLeft = Math.Max(FinishUtcUnixTime - unixTime, 0);

        // The progress is set first, since those who observe the time that is left also read the progress.
        Progress = DurationSeconds > 0 ? (float)timeLeft / DurationSeconds : 0;
        TimeLeft.Value = timeLeft;
        if (timeLeft == 0) Complete(acceleration: false);
    }

    public void SetFinishTime(long finishTime) => FinishUtcUnixTime = finishTime;

    public void Complete(bool acceleration)
    {
        State.Value = ContractState.Completed;
        TimeLeft.Value = 0;
        Holder?.Invoke(this, acceleration);
        OnCompleted.CallEach(this, acceleration);
    }

    public void Freeze() => Frozen = true;

    public void Unfreeze() => Frozen = false;

    public ContractData Serialize() => new()
    {
        FinishTime = FinishUtcUnixTime,
        Duration = DurationSeconds,
        Frozen = Frozen,
        State = (int)State.Value,
        TimeLeft = TimeLeft.Value,
        TenderRewardCount = GetContractComponent<ITenderRewardComponent>()?.TenderRewardCount,
    };

    public void Deserialize(ContractData data)
    {
        Frozen = data.Frozen;
        FinishUtcUnixTime = data.FinishTime;
        DurationSeconds = data.Duration;
        State.Value = (ContractState)data.State;
        TimeLeft.Value = data.TimeLeft;
        if (data.TenderRewardCount is { } count) GetContractComponent<ITenderRewardComponent>()?.SetTenderRewardCount(count);
    }
}
