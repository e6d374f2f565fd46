using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>
/// The state of a <see cref="TruckTender"/>. Disabled: the trips belong to a later level of the bureau, or to an event that is over.
/// InProgress: trucks have set off for a part of the amount. Cooldown: the next round has not begun yet. Ended: the next round begins within a
/// second.
/// </summary>
public enum TruckTenderState { Disabled, Available, InProgress, Cooldown, Ended }

/// <summary>
/// An amount of one resource that trucks bring in several trips. When trucks have set off for all of it, the round is over, and no trip can
/// start for a while. Then the next round begins with the full amount.
/// </summary>
public sealed class TruckTender
{
    public TruckTender(Entity tenderEntity) => Setup(tenderEntity);

    /// <summary>The entity with the terms of the trips. Its id is saved.</summary>
    public Entity TenderEntity { get; private set; }

    public Tender TenderBehavior { get; private set; }

    /// <summary>The resource that the trucks bring. No two tenders have the same resource.</summary>
    public Entity RewardEntity => TenderBehavior.GameItem;

    /// <summary>The level of the bureau that offers the trips. Null for trips that only a live event has offered.</summary>
    public Entity? BuildingEntity { get; set; }

    /// <summary>The live event that offers the trips. Null when the bureau offers them.</summary>
    public Entity? EntityProvider { get; set; }

    /// <summary>How much of the resource was brought in this round. Cargo counts as soon as its truck leaves.</summary>
    public ObservableInt CurrentCount { get; } = new();

    public ObservableInt MaxCount { get; } = new();

    /// <summary>How long no trip can start between two rounds, in seconds.</summary>
    public ObservableInt Cooldown { get; } = new();

    public ObservableValue<TruckTenderState> State { get; } = new(TruckTenderState.Disabled);

    /// <summary>How many seconds are left until the next round begins.</summary>
    public ObservableLong CurrentCooldown { get; } = new();

    /// <summary>The unix time at which the next round begins.</summary>
    public long EndCooldownTime { get; private set; }

    /// <summary>The amount for which no truck has set off yet.</summary>
    public int Remains => Math.Max(MaxCount.Value - CurrentCount.Value, 0);

    /// <summary>Whether a truck can set off.</summary>
    public bool IsOpen => State.Value is TruckTenderState.Available or TruckTenderState.InProgress;

    public bool IsCooling => State.Value is TruckTenderState.Cooldown or TruckTenderState.Ended;

    /// <summary>
    /// Whether the tender must keep its terms and its count, even if the bureau now offers other terms. This is so when a part was already
    /// brought, or while the tender waits for its next round.
    /// </summary>
    public static bool IsUnderWay(TruckTenderState state) => state is TruckTenderState.InProgress or TruckTenderState.Cooldown;

    /// <summary>Takes over the terms of an entity with a <see cref="Tender"/> record. The count and the state stay as they are.</summary>
    [MemberNotNull(nameof(TenderEntity), nameof(TenderBehavior))]
    public void Setup(Entity tenderEntity)
    {
        TenderBehavior = tenderEntity.Get<Tender>() ?? throw new ArgumentException($"{tenderEntity} is no tender.", nameof(tenderEntity));
        TenderEntity = tenderEntity;
        MaxCount.Value = TenderBehavior.Count;
        Cooldown.Value = TenderBehavior.Cooldown;
    }

    /// <summary>Returns how much this truck would bring: a full load, or the missing amount if that is less.</summary>
    public int GetRewardCount(Transport transport) => Math.Min(transport.Cargo, Remains);

    public void OnContractStart(int rewardCount, long contractStartTime)
    {
        CurrentCount.Value = Math.Min(MaxCount.Value, CurrentCount.Value + rewardCount);
        bool isFull = CurrentCount.Value >= MaxCount.Value;
        if (isFull)
        {
            EndCooldownTime = contractStartTime + Cooldown.Value;
            CurrentCooldown.Value = Cooldown.Value;
        }
        State.Value = isFull ? TruckTenderState.Cooldown : TruckTenderState.InProgress;
    }

    public void UpdateCooldown(long currentTime)
    {
        if (currentTime >= EndCooldownTime) SkipCooldown();
        else CurrentCooldown.Value = EndCooldownTime - currentTime;
    }

    public void SkipCooldown()
    {
        CurrentCooldown.Value = 0;
        State.Value = TruckTenderState.Ended;
    }

    public TenderData Serialize() => new()
    {
        ID = TenderEntity.Id,
        State = (int)State.Value,
        EndCooldownTime = EndCooldownTime,
        CurrentCount = CurrentCount.Value,
    };

    public void Deserialize(TenderData data)
    {
        EndCooldownTime = data.EndCooldownTime;
        CurrentCount.Value = data.CurrentCount;
        State.Value = (TruckTenderState)data.State;
    }
}
