namespace Ostrevia.Game;

// Nothing in the game uses the commands in this file at present. Prizes are claimed, and seasons closed, without them.

/// <summary>A command that asks no server, and so succeeds at once.</summary>
public abstract class AbstractCommand
{
    public event Action? OnSuccess;

    /// <summary>Would be raised with the code of an error. A command that asks no server has none.</summary>
    public event Action<int> OnFailed { add { } remove { } }

    public abstract string Name { get; }

    public void Exec()
    {
        ParseSuccessData(null);
        OnSuccess.CallEach();
    }

    protected virtual void ParseSuccessData(Dictionary<string, object?>? data) { }
}

public sealed class CmdAcceptRatingReward : AbstractCommand
{
    public CmdAcceptRatingReward(RatingRewardInfo reward) { }

    public override string Name => "accept_rating_reward";
}

/// <summary>Hands out four samples of prizes, for trying out whatever shows prizes.</summary>
public sealed class CmdEndOfWeeklyRankingSeason : AbstractCommand
{
    static readonly RatingRewardInfo[] Samples = [.. Enumerable.Range(1, 4).Select(place => new RatingRewardInfo(FlightId: place, place, Ts: place, []))];

    public event Action<IReadOnlyList<RatingRewardInfo>>? OnRatingRewardReceived;

    public override string Name => "end_of_weekly_ranking_season";

    protected override void ParseSuccessData(Dictionary<string, object?>? data) => OnRatingRewardReceived.CallEach(Samples);
}
