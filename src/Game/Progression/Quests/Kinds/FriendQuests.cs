namespace Ostrevia.Game;

/// <summary>Counts the player's taps on parked aircraft and trucks in friends' cities.</summary>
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

/// <summary>Counts the player's gifts to friends, as soon as the server has confirmed them.</summary>
public sealed class SendGiftQuest(Entity entity, IFriendsSystem friends) : GameQuest(entity)
{
    public override void Subscribe() => friends.OnGiftToFriendSent += Count;
    public override void Unsubscribe() => friends.OnGiftToFriendSent -= Count;

    void Count() => TryAddProgress(GameConst.ANY_GIFT_ID, 1);
}
