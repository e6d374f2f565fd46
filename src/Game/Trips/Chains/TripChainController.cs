namespace Ostrevia.Game;

/// <summary>Runs a chain: the steps with which one vehicle leaves or comes home. At most one new step begins in a frame.</summary>
public sealed class TripChainController
{
    readonly TripChainElement[] _steps;
    int _index;

    public TripChainController(KeyObject vehicle, params TripChainElement[] steps)
    {
        Vehicle = vehicle;
        _steps = steps;
        var chain = new ChainInfo(vehicle);
        foreach (var step in steps) step.SetContext(chain);
    }

    public KeyObject Vehicle { get; }

    /// <summary>Whether the chain brings its vehicle home from a trip.</summary>
    public bool FinishAnimation { get; init; }

    public ChainState State { get; private set; }

    /// <summary>The step that is running.</summary>
    public TripChainElement? Current => State is ChainState.Executing ? _steps[_index] : null;

    public bool CanSkip => Current?.CanSkip ?? true;

    public void Run()
    {
        State = ChainState.Executing;
        _steps[0].StartExecute();
    }

    public void Update(float dt)
    {
        Current?.Update(dt);
        if (Current is not { State: ChainState.Finished }) return;
        if (++_index < _steps.Length) _steps[_index].StartExecute();
        else State = ChainState.Finished;
    }

    /// <summary>Stops the chain and puts the vehicle where the whole chain would have left it, even if the chain has not begun.</summary>
    public void Stop()
    {
        if (State is ChainState.Finished) return;
        State = ChainState.Finished;
        foreach (var step in _steps) step.Stop();
    }
}
