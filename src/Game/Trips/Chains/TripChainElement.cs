namespace Ostrevia.Game;

/// <summary>Of a chain, and of each of its steps.</summary>
public enum ChainState { None, Executing, Finished }

/// <summary>One step of a chain. It serves one vehicle once.</summary>
public abstract class TripChainElement
{
    const float CheckSeconds = 0.5f;

    float _wait;

    public ChainState State { get; private set; }

    /// <summary>False for a step that no other chain may cut short.</summary>
    public virtual bool CanSkip => true;

    protected ChainInfo Chain { get; private set; } = null!;
    protected KeyObject Vehicle => Chain.Transport;

    public void SetContext(ChainInfo chain) => Chain = chain;

    public void StartExecute()
    {
        State = ChainState.Executing;
        Start();
    }

    /// <summary>Calls <see cref="DoUpdate"/> the first time, and then every half second.</summary>
    public void Update(float dt)
    {
        _wait -= dt;
        if (_wait > 0 || State is not ChainState.Executing) return;
        _wait = CheckSeconds;
        DoUpdate();
    }

    public void Stop()
    {
        Reset();
        State = ChainState.Finished;
    }

    protected void FinishExecute() => State = ChainState.Finished;

    protected virtual void Start() { }

    protected virtual void DoUpdate() { }

    /// <summary>
    /// Leaves at once what the step leaves in the end, and gives up what it holds. A stopped chain resets all its steps in their
    /// order, also those that are done or have not begun.
    /// </summary>
    protected virtual void Reset() { }
}

/// <summary>A step that is done as soon as it starts, and does the same when it is reset.</summary>
public abstract class InstantChainElement : TripChainElement
{
    protected abstract void Apply();

    protected sealed override void Start()
    {
        Apply();
        FinishExecute();
    }

    protected override void Reset() => Apply();
}

/// <summary>A step that tries something every half second, until it succeeds.</summary>
public abstract class WaitingChainElement : TripChainElement
{
    protected abstract bool TryProceed();

    protected sealed override void DoUpdate()
    {
        if (TryProceed()) FinishExecute();
    }
}

/// <summary>A step that plays one of the <see cref="AircraftClips"/> to its end.</summary>
public abstract class ClipChainElement(IFlyAnimation flyAnimation) : TripChainElement
{
    protected abstract string Clip { get; }

    protected override void Start() => Play();

    /// <summary>Gives up what the aircraft no longer needs at the end of the clip.</summary>
    protected virtual void Leave() { }

    protected override void Reset()
    {
        FinishAnimation();
        Leave();
    }

    protected void Play()
    {
        if (Vehicle.MapObject is { } aircraft) flyAnimation.PlayAnimation(aircraft.Transform, Clip, End);
        else End();
    }

    /// <summary>For the first clip of a chain: gives the aircraft its set of clips, which it keeps until <see cref="FinishAnimation"/>.</summary>
    protected async Task LoadAndPlay(string set, Action? onPlaying = null)
    {
        if (Vehicle.MapObject is { } aircraft) await flyAnimation.CreateAnimation(aircraft.Transform, set);
        if (State is not ChainState.Executing)
        {
            FinishAnimation();
            return;
        }

        Play();
        onPlaying?.Invoke();
    }

    protected void FinishAnimation()
    {
        if (Vehicle.MapObject is { } aircraft) flyAnimation.FinishAnimation(aircraft.Transform);
    }

    void End()
    {
        Leave();
        FinishExecute();
    }
}
