using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>
/// A disabled tender belongs to a later level of the bureau, or to an event that is over. An ended one has cooled down and opens
/// again within the second.
/// </summary>
public enum TruckTenderState { Disabled, Available, InProgress, Cooldown, Ended }

/// <summary>A quantity of one resource that trucks bring in, trip by trip. When all is on its way, the tender cools down and starts over.</summary>
public sealed class TruckTender
{
    public TruckTender(Entity tenderEntity) => Setup(tenderEntity);

    /// <summary>Its id is the one that is saved.</summary>
    public Entity TenderEntity { get; private set; }

    public Tender TenderBehavior { get; private set; }

    /// <summary>The resource. No two tenders have the same.</summary>
    public Entity RewardEntity => TenderBehavior.GameItem;

    /// <summary>The level of the bureau that offers the tender.</summary>
    public Entity? BuildingEntity { get; set; }

    /// <summary>The live event that offers the tender.</summary>
    public Entity? EntityProvider { get; set; }

    /// <summary>Cargo counts when its truck leaves.</summary>
    public ObservableInt CurrentCount { get; } = new();

    public ObservableInt MaxCount { get; } = new();

    /// <summary>The seconds of a whole cooldown.</summary>
    public ObservableInt Cooldown { get; } = new();

    public ObservableValue<TruckTenderState> State { get; } = new(TruckTenderState.Disabled);

    /// <summary>The seconds that are left of the cooldown.</summary>
    public ObservableLong CurrentCooldown { get; } = new();

    /// <summary>UTC unix seconds.</summary>
    public long EndCooldownTime { get; private set; }

    /// <summary>What no truck has set off for yet.</summary>
    public int Remains => Math.Max(MaxCount.Value - CurrentCount.Value, 0);

    /// <summary>A truck may set off for it.</summary>
    public bool IsOpen => State.Value is TruckTenderState.Available or TruckTenderState.InProgress;

    public bool IsCooling => State.Value is TruckTenderState.Cooldown or TruckTenderState.Ended;

    /// <summary>A tender that is partly delivered or cools down keeps its terms and its count, whatever the bureau offers meanwhile.</summary>
    public static bool IsUnderWay(TruckTenderState state) => state is TruckTenderState.InProgress or TruckTenderState.Cooldown;

    /// <summary>Takes the terms of an entity with a <see cref="Tender"/> record. Count and state stay as they are.</summary>
    [MemberNotNull(nameof(TenderEntity), nameof(TenderBehavior))]
    public void Setup(Entity tenderEntity)
    {
        TenderBehavior = tenderEntity.Get<Tender>() ?? throw new ArgumentException($"{tenderEntity} is no tender.", nameof(tenderEntity));
        TenderEntity = tenderEntity;
        MaxCount.Value = TenderBehavior.Count;
        Cooldown.Value = TenderBehavior.Cooldown;
    }

    /// <summary>What the truck would bring: its cargo, or the rest of the tender if that is less.</summary>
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
