namespace Ostrevia.Game;

/// <summary>The state of a chain, or of one of its steps.</summary>
public enum ChainState { None, Executing, Finished }

/// <summary>One step of a chain, such as the take-off. Each object is used only once.</summary>
public abstract class TripChainElement
{
    const float CheckSeconds = 0.5f;

    float _wait;

    public ChainState State { get; private set; }

    /// <summary>Whether the chain may be cut short during this step, for example by a new chain of the same vehicle.</summary>
    public virtual bool CanSkip => true;

    protected ChainInfo Chain { get; private set; } = null!;
    protected KeyObject Vehicle => Chain.Transport;

    public void SetContext(ChainInfo chain) => Chain = chain;

    public void StartExecute()
    {
        State = ChainState.Executing;
        Start();
    }

    /// <summary>Calls <see cref="DoUpdate"/> at once, and then every half second.</summary>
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
    /// Puts everything where it would be after the step, and gives up what the step has reserved. When a chain is stopped, all its steps are
    /// reset in their order, even steps that have ended or have not begun.
    /// </summary>
    protected virtual void Reset() { }
}

/// <summary>
/// A step that ends as soon as it starts. A reset does the same as the step itself, unless a derived class overrides <see cref="Reset"/>.
/// </summary>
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

/// <summary>A step that tries something every half second until it succeeds.</summary>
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

    /// <summary>Gives up what the aircraft no longer needs after the clip.</summary>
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

    /// <summary>
    /// Gives the aircraft a set of clips, and plays the clip of this step. The aircraft keeps the set until <see cref="FinishAnimation"/>.
    /// </summary>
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
