namespace Ostrevia.Game;

/// <summary>Counts the taps on vehicles in the cities of friends.</summary>
public sealed class FriendTransportClickQuest(Entity entity, IFriendTransportClickDispatcher clicks) : GameQuest(entity)
{
    public override void Subscribe() => clicks.OnTransportClicked += Count;
    public override void Unsubscribe() => clicks.OnTransportClicked -= Count;

    void Count(ClickTransportData click)
    {
        TryAddProgress(click.TransportID, 1);
        TryAddProgress(GameConst.ANY_ID, 1);
    }
}

/// <summary>Counts the gifts to friends that the server has confirmed.</summary>
public sealed class SendGiftQuest(Entity entity, IFriendsSystem friends) : GameQuest(entity)
{
    public override void Subscribe() => friends.OnGiftToFriendSent += Count;
    public override void Unsubscribe() => friends.OnGiftToFriendSent -= Count;

    void Count() => TryAddProgress(GameConst.ANY_GIFT_ID, 1);
}
