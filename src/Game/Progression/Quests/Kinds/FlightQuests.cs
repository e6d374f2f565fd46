namespace Ostrevia.Game;

/// <summary>Counts flights and trips by road to a destination when they start.</summary>
public sealed class StartFlightGameQuest(Entity entity, IContractService contracts) : GameQuest(entity)
{
    public override void Subscribe() => contracts.OnContractStart += Count;
    public override void Unsubscribe() => contracts.OnContractStart -= Count;

    void Count(KeyObject owner, IContract contract)
    {
        if (contract.GetContractComponent<IDataComponent>() is { } destination) TryAddProgress(destination.Data.Id, 1);
    }
}

/// <summary>Counts flights and trips by road, to one destination or to any, when their reward is claimed.</summary>
public sealed class CompleteFlightGameQuest(Entity entity, IContractService contracts) : GameQuest(entity)
{
    public override void Subscribe() => contracts.OnContractClaim += Count;
    public override void Unsubscribe() => contracts.OnContractClaim -= Count;

    void Count(KeyObject owner, IContract contract)
    {
        if (contract.GetContractComponent<IDataComponent>()?.Data is not { } destination) return;
        TryAddProgress(destination.Id, 1);

        // Constructions also have an entity as their data, but are no trips.
        if (!owner.Entity.IsBuilding()) TryAddProgress(GameConst.ANY_ID, 1);
        if (destination.HasTag(GameConst.FLIGHT_TAG_ID)) TryAddProgress(GameConst.ANY_FLIGHT_ID, 1);
    }
}

/// <summary>Sent when the player has collected the reward of a guest aircraft.</summary>
public sealed record GuestAircraftQuestMessage(KeyObject Aircraft, int Count = 1) : INews;

/// <summary>Counts the guest aircraft that the player has served.</summary>
public sealed class AcceptGuestPlaneGameQuest(Entity entity, IMessageService messages) : GameQuest(entity), IListener<GuestAircraftQuestMessage>
{
    public override void Subscribe() => messages.AddListener(this);
    public override void Unsubscribe() => messages.RemoveListener(this);

    public void ReceiveMessage(GuestAircraftQuestMessage message) => AddToGroupsAndItem(message.Aircraft.Entity, message.Count);
}
