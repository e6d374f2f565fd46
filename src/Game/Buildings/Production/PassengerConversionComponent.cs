namespace Ostrevia.Game;

public sealed record PassengerConversionBuildingInfoWindowMessage(PassengerConversionComponent Component);

/// <summary>Belongs to a school. A citizen walks in, is trained, and walks to a bus stop as a specialist. The training costs nothing.</summary>
public sealed class PassengerConversionComponent : ProductionComponent, IDeactivatedComponent
{
    const EffectType Boost = EffectType.SpecCitizenProductionBoost;

    /// <summary>How long citizens walk to a school across a large city, in seconds.</summary>
    const int LongWalk = 120;

    readonly ICitizenWalks _walkers;
    readonly IBuffSystem _buffs;
    readonly WalkerTimer _retry;

    /// <summary>
    /// By how many seconds a boost has shortened the present training. This number is not saved, so it is null for a training that comes from
    /// the save. Further boosts do not shorten such a training.
    /// </summary>
    int? _secondsSaved;

    int _pupilsComing, _pupilsWaiting;

    public PassengerConversionComponent(KeyObject keyObject, BuildingServices services, ICitizenWalks walkers, IBuffSystem buffs, Stage stage)
        : base(keyObject, keyObject.Entity.GetRecipe()!, services)
    {
        _walkers = walkers;
        _buffs = buffs;
        _retry = new(services.Time, stage.Random, SendSpecialist);
        if (Specialist is null)
        {
            Log.Error("problem with PassengerConversionComponent");
            return;
        }

        PassengerType = Specialist.GetTypeByPassengerEntity();
        walkers.OnWalkerFinish += OnWalkerFinish;
        buffs.OnAddBuff += OnAddBuff;
    }

    public Entity Order => Recipe;
    public Drop? Drop => Order.Get<Drop>();

    /// <summary>The item that the trained citizen becomes when he reaches the terminal.</summary>
    public Entity? Specialist => Drop?.Items.FirstOrDefault()?.GameItem;

    public PassengerType PassengerType { get; }

    /// <summary>
    /// Whether the citizens who are on their way to the school, or wait there for their training, keep it busy until another one could arrive.
    /// </summary>
    public bool IsSlotBusy => (_pupilsComing + _pupilsWaiting) * Duration >= LongWalk;

    /// <summary>How many citizens wait here beyond the one whom the school saves.</summary>
    public int UnsavedPupils => Math.Max(_pupilsWaiting - 1, 0);

    /// <summary>The strongest boost for schools that is running. Boosts without an end are left out. Null when there is no boost.</summary>
    public IBuff? Buff => _buffs.GetBuffs().Where(buff => buff.EndTime is not null && ShareOf(buff) > 0).MinBy(ShareOf);

    /// <summary>The share of the usual time that a training takes with the present <see cref="Buff"/>. 0 when there is no boost.</summary>
    public float Modifier => Buff is { } buff ? ShareOf(buff) : 0;

    /// <summary>How long a training takes that starts now, in seconds.</summary>
    public int Duration => GetDuration(Generation, Modifier);

    /// <param name="share">the share of the usual time that a training takes with a boost; 0 without one</param>
    public static int GetDuration(Generation training, float share) =>
        share is > 0 and < 1 ? Math.Max(Shares.Of(training.Interval, share), 1) : training.Interval;

    /// <summary>Reserves a place for a citizen who sets out to the school. False when enough citizens are on their way or wait there.</summary>
    public bool TakeSlot()
    {
        if (IsSlotBusy) return false;
        _pupilsComing++;
        return true;
    }

    /// <summary>Ends the reservation of a citizen who was on his way here.</summary>
    public void ReleaseSlot() => _pupilsComing--;

    /// <summary>Ends the reservations of all citizens who were on their way here. Those who are already inside stay.</summary>
    public void ReleaseAllSlots() => _pupilsComing = 0;

    /// <summary>Sends those away who wait for their training, and returns how many they are.</summary>
    public int TakePupils()
    {
        int pupils = _pupilsWaiting;
        _pupilsWaiting = 0;
        return pupils;
    }

    public void OpenWindow() => Services.Messages.SendMessage(new PassengerConversionBuildingInfoWindowMessage(this));

    /// <summary>Shows an explanation of the specialist beside the button.</summary>
    public void ShowDrop(View button)
    {
        if (Specialist is null) Log.Error($"entity without drop:{Order}");
        else Services.Messages.SendMessage(new ItemHintPopupMessage(Specialist, button.ScreenBounds));
    }

    public void StartContract()
    {
        if (!IsIdle) return;
        _secondsSaved = 0;
        Run();
        ApplyBoost();
    }

    public override void CancelContract()
    {
        _retry.Stop();
        if (Release() is { } contract) Services.Contracts.CancelContract(contract);
        ShowWork();
    }

    public override void Freeze()
    {
        _retry.Frozen = true;
        base.Freeze();
    }

    public override void UnFreeze()
    {
        _retry.Frozen = false;
        base.UnFreeze();
        ApplyBoost();
    }

    public void Deactivate()
    {
        _retry.Stop();
        _walkers.OnWalkerFinish -= OnWalkerFinish;
        _buffs.OnAddBuff -= OnAddBuff;
    }

    public override IBuildingComponentData Serialize() => new PassengerConversionComponentData
    {
        Contract = Contract?.Serialize(),
        IsPupilWaiting = _pupilsWaiting > 0,
    };

    public override bool TryDeserialize(IBuildingComponentData data)
    {
        if (data is not PassengerConversionComponentData saved) return false;
        _pupilsWaiting = saved.IsPupilWaiting ? 1 : 0;
        RestoreRun(saved.Contract);
        if (Contract.IsCompleted()) _retry.Retry();
        return true;
    }

    protected override void Complete(bool acceleration)
    {
        base.Complete(acceleration);

        // A saved training may end while the map is being restored. Nobody can walk before the map is complete, so the specialist tries again
        // later.
        if (_secondsSaved is null) _retry.Retry();
        else SendSpecialist();
    }

    static float ShareOf(IBuff buff) => buff.TryGet(Boost, out float share) ? share : 0;

    void OnAddBuff(Entity buff) => ApplyBoost();

    void OnWalkerFinish(MapObject place)
    {
        if (place != KeyObject.MapObject) return;
        ReleaseSlot();
        if (Contract is null)
        {
            StartContract();
            return;
        }

        _pupilsWaiting++;
        Services.Storage.SetDirty();
    }

    /// <summary>
    /// Shortens the present training. The new length is counted from the start of the training, so that a second boost does not save the same
    /// time again.
    /// </summary>
    void ApplyBoost()
    {
        if (!Contract.IsRunning() || Frozen || _secondsSaved is not { } saved) return;
        int gain = Contract.DurationSeconds - Duration - saved;
        if (gain <= 0) return;

        _secondsSaved += gain;
        Services.Storage.SetDirty();
        Contract.SetFinishTime(Contract.FinishUtcUnixTime - gain);
        Contract.UpdateTime(Services.Time.NowUtcUnixTime);
    }

    void SendSpecialist()
    {
        if (Frozen || KeyObject.MapObject is not { } school || !_walkers.Walk(PassengerType.GetCitizenVisualPeopleId(), school, PassengerType))
        {
            _retry.Retry();
            return;
        }

        // The contract itself pays nothing: the player gets the specialist when the bus has brought him to the terminal.
        CancelContract();
        if (_pupilsWaiting == 0) return;
        _pupilsWaiting--;
        StartContract();
    }
}
