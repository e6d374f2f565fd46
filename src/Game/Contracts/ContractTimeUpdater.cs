namespace Ostrevia.Game;

/// <summary>Tells all contracts the time, once a second.</summary>
public sealed class ContractTimeUpdater
{
    readonly List<ITimeContract> _contracts = [];
    readonly ITimeService _timeService;
    bool _isHalted;

    public ContractTimeUpdater(ITimeService timeService)
    {
        _timeService = timeService;
        timeService.OnUtcUnixTimeUpdate += now =>
        {
            if (!_isHalted) Update(now);
        };
    }

    public void StartContract(ITimeContract contract) => Add(contract).Start(_timeService.NowUtcUnixTime);

    public void LoadContract(ITimeContract contract) => Add(contract).UpdateTime(_timeService.NowUtcUnixTime);

    public void StartAfterUnfreezing(ITimeContract contract) => Add(contract).StartAfterUnfreezing(_timeService.NowUtcUnixTime);

    public void RemoveContract(ITimeContract contract) => _contracts.Remove(contract);

    /// <summary>
    /// Stops telling the time, so that no contract ends by itself until <see cref="Resume"/>. The times at which the contracts end do not
    /// change.
    /// </summary>
    public void Halt() => _isHalted = true;

    public void Resume() => _isHalted = false;

    /// <summary>
    /// Tells all contracts the time now, without waiting for the next second, and also while the time is halted. Nothing in the game uses this
    /// method.
    /// </summary>
    public void ForceUpdate() => Update(_timeService.NowUtcUnixTime);

    ITimeContract Add(ITimeContract contract)
    {
        if (!_contracts.Contains(contract)) _contracts.Add(contract);
        return contract;
    }

    void Update(long now)
    {
        // A contract that completes may remove itself and others from the list, so the loop runs from the end and checks the length.
        for (int i = _contracts.Count - 1; i >= 0; i = Math.Min(i, _contracts.Count) - 1) _contracts[i].UpdateTime(now);
    }
}
