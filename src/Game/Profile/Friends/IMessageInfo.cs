namespace Ostrevia.Game;

public enum MailMessageType { Gift, FriendRequest, TechnicalMessage, AllianceInvite, RatingReward }

/// <summary>Something that the mail can show.</summary>
public interface IMessageInfo
{
    MailMessageType Type { get; }
}
