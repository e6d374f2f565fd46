using System.Globalization;

namespace Ostrevia.Game;

/// <summary>What other players see of a player.</summary>
public sealed class FriendProfileData
{
    /// <summary>The name that the player has typed. Show it as plain text, without reading tags.</summary>
    public string Name { get; set; } = "";

    public int IconId { get; set; }
    public int Level { get; set; }

    /// <summary>The player's rank in the career.</summary>
    public int Status { get; set; }

    /// <summary>The time at which the player was last in the game, in unix time. 0 when the server did not say.</summary>
    public long LastTimeInGame { get; set; }

    public int Population { get; set; }
    public int FlightMastering { get; set; }
    public int TruckMastering { get; set; }

    /// <summary>
    /// The name for use within another text. Every "&lt;" is replaced by a similar sign, so the game does not read a part of the name as a tag.
    /// </summary>
    public string PlainName => Name.Replace('<', '‹');

    /// <summary>The key of the portrait. While the profile is unknown, the usual portrait is shown.</summary>
    public string AvatarKey => EntityExtension.GetSpriteResourceNameById(IconId == 0 ? GameConst.AVATAR_MALE : IconId);

    /// <summary>Whether the server has told nothing about this player yet.</summary>
    public bool IsEmpty => LastTimeInGame == 0 && Level == 0 && Status == 0;
}

/// <summary>A player, or a gift from a player. Lists compare these objects by identity.</summary>
public abstract class MessageInfoWithProfileData : IMessageInfo
{
    public int Uid { get; set; }

    /// <summary>The profile of the player. Empty until it has been fetched.</summary>
    public FriendProfileData ProfileData { get; set; } = new();

    /// <summary>The player's id as text. Friend codes, analytics and saved visits use this form.</summary>
    public string UidText => Uid.ToString(CultureInfo.InvariantCulture);

    public abstract MailMessageType Type { get; }
}

/// <summary>A friend, somebody who asks to be a friend or is asked, a suggestion, or anybody in a rating, also the player himself.</summary>
public sealed class FriendInfo : MessageInfoWithProfileData
{
    public override MailMessageType Type => MailMessageType.FriendRequest;
}

/// <summary>A gift from a player. Its contents are decided when it is collected.</summary>
public sealed class GiftInfo : MessageInfoWithProfileData
{
    /// <summary>The id of the gift. 0 when it comes from a built-in friend.</summary>
    public int Id { get; init; }

    /// <summary>The time at which the gift was sent, in unix time.</summary>
    public long ReceivingTime { get; init; }

    public override MailMessageType Type => MailMessageType.Gift;
}
