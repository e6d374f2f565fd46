using System.Globalization;

namespace Ostrevia.Game;

/// <summary>What others see of a player.</summary>
public sealed class FriendProfileData
{
    /// <summary>Typed by that player: show it as plain text.</summary>
    public string Name { get; set; } = "";

    public int IconId { get; set; }
    public int Level { get; set; }

    /// <summary>The rank.</summary>
    public int Status { get; set; }

    /// <summary>Unix time; 0 when the server did not tell.</summary>
    public long LastTimeInGame { get; set; }

    public int Population { get; set; }
    public int FlightMastering { get; set; }
    public int TruckMastering { get; set; }

    /// <summary>The name for use within another text: no tag can begin in it.</summary>
    public string PlainName => Name.Replace('<', '‹');

    /// <summary>The key of the portrait; of the usual one while the profile is unknown.</summary>
    public string AvatarKey => EntityExtension.GetSpriteResourceNameById(IconId == 0 ? GameConst.AVATAR_MALE : IconId);

    /// <summary>The server has told nothing of this player yet.</summary>
    public bool IsEmpty => LastTimeInGame == 0 && Level == 0 && Status == 0;
}

/// <summary>Another player, or something from one. Lists compare these by identity.</summary>
public abstract class MessageInfoWithProfileData : IMessageInfo
{
    public int Uid { get; set; }

    /// <summary>Empty until the profiles have been fetched.</summary>
    public FriendProfileData ProfileData { get; set; } = new();

    /// <summary>The uid as the friend code, the analytics and the saved visits write it.</summary>
    public string UidText => Uid.ToString(CultureInfo.InvariantCulture);

    public abstract MailMessageType Type { get; }
}

/// <summary>A friend, somebody who asks or is asked to be one, a suggestion, or a row of a leaderboard.</summary>
public sealed class FriendInfo : MessageInfoWithProfileData
{
    public override MailMessageType Type => MailMessageType.FriendRequest;
}

/// <summary>A gift from the player with this uid. It has no contents: they are rolled when it is collected.</summary>
public sealed class GiftInfo : MessageInfoWithProfileData
{
    /// <summary>0 for the gift of a built-in friend.</summary>
    public int Id { get; init; }

    /// <summary>The unix time at which it was sent.</summary>
    public long ReceivingTime { get; init; }

    public override MailMessageType Type => MailMessageType.Gift;
}
