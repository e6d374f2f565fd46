namespace Ostrevia.Game;

/// <summary>
/// Lets the citizens of a house leave one by one. Each citizen goes to a school that has room for him, or else to a bus stop.
/// </summary>
public sealed class IdleResidentialComponent : BuildingComponent, IGenerationComponent, IDependentOnRoadsComponent, IDeactivatedComponent
{
    /// <summary>Bonuses and boosts together shorten the time between two departures by this share at most.</summary>
    const float MostSaved = 0.75f;

    /// <summary>
    /// The first citizen leaves after a random share of the usual time, so that after loading not all houses send somebody at the same time.
    /// This is the smallest possible share.
    /// </summary>
    const float ShortestFirstWait = 0.2f;

    readonly ICitizenWalks _walkers;
    readonly IBuildingBonusService _bonuses;
    readonly IBuffSystem _buffs;
    readonly Random _random;
    readonly WalkerTimer _timer;
    readonly int[] _walkerIds;
    readonly int _citizens;
    bool _isFirstStart = true;

    public IdleResidentialComponent(
        KeyObject keyObject, BuildingServices services, ICitizenWalks walkers, IBuildingBonusService bonuses, IBuffSystem buffs, Stage stage)
        : base(keyObject, services)
    {
        _walkers = walkers;
        _bonuses = bonuses;
        _buffs = buffs;
        _random = stage.Random;
        _timer = new(services.Time, _random, SendWalker);
        _walkerIds = keyObject.Entity.Get<ItemsGroup>() is { Items.Count: > 0 } own ? [.. own.Items.Select(item => item.GameItem.Id)] : GameConst.WalkerIds;
        _citizens = CountCitizens(keyObject.Entity);
    }

    /// <summary>Returns how many citizens leave the house during one interval.</summary>
    public static int CountCitizens(Entity home) => home.Get<Drop>()?.Items.Find(item => item.GameItem.HasTag(GameConst.PASSENGERS_TAG_ID))?.Count ?? 0;

    /// <summary>Returns how many seconds pass between two citizens who leave a house. The house must have citizens.</summary>
    /// <param name="saved">the share that bonuses and boosts save together</param>
    public static decimal GetSecondsPerCitizen(Entity home, float saved) =>
        home.GetInterval() * (1 - (decimal)Math.Min(saved, MostSaved)) / CountCitizens(home);

    public void AutoStart()
    {
        if (_timer.IsSet || _citizens <= 0 || !Active) return;
        float share = _isFirstStart ? float.Lerp(ShortestFirstWait, 1, _random.NextSingle()) : 1;
        _isFirstStart = false;
        _timer.Start(Math.Max(share * GetSecondsPerWalker(), 1));
    }

    public void CancelContract() => _timer.Stop();

    public void Deactivate() => _timer.Stop();

    public void Freeze() => _timer.Frozen = true;

    public void UnFreeze()
    {
        _timer.Frozen = false;
        AutoStart();
    }

    float GetSecondsPerWalker()
    {
        float bonus = _bonuses.GetBonuses(KeyObject).GetValueOrDefault(BuildingBonusTypes.ResidentialBonus);
        return (float)GetSecondsPerCitizen(KeyObject.Entity, bonus + _buffs.GetModifier(EffectType.PassengerDropIncrease));
    }

    void SendWalker()
    {
        if (!Active || KeyObject.MapObject is not { } home) return;
        bool hasLeft = _walkers.WalkToPassengerConversionBuilding(_walkerIds.Random(_random), home)
            || _walkers.Walk(_walkerIds.Random(_random), home, PassengerType.Common);
        if (hasLeft) AutoStart();
        else _timer.Retry();
    }
}
