namespace Ostrevia.Game;

/// <summary>Another player: a friend, somebody who asks to be one, or a row of a leaderboard.</summary>
public sealed class FriendInfo
{
    public int Uid { get; set; }
    public FriendProfileData ProfileData { get; set; } = new();

    /// <summary>A built-in friend, whom every player has.</summary>
    public bool IsDefault { get; set; }
}

/// <summary>What others see of a player.</summary>
public sealed class FriendProfileData
{
    /// <summary>Typed by that player: show it as plain text.</summary>
    public string Name { get; set; } = "";

    public int IconId { get; set; }
    public int Level { get; set; }

    /// <summary>The rank.</summary>
    public int Status { get; set; }
}
