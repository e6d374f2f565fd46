namespace Ostrevia.Game;

/// <summary>The weekly leaderboards. A mode is the id of a flight, or of a building that takes orders.</summary>
public interface IRatingSystem
{
    /// <summary>A reward or a leaderboard has changed, or a request for one has failed.</summary>
    event Action OnRatingRewardChanged;

    /// <summary>Unix seconds at which the week ends.</summary>
    int FinishTime { get; }

    Drop? GetRewardByPlace(int place);

    /// <summary>True when the server was asked; <see cref="OnRatingRewardChanged"/> follows then.</summary>
    bool RequestUpdateFlightsRating(int flightId);

    /// <summary>None when the player has not scored in this mode this week.</summary>
    WeekRating? GetRatingList(int mode);
}

/// <summary>Nobody is ranked.</summary>
public sealed class StandInRatings : IRatingSystem
{
    public event Action OnRatingRewardChanged { add { } remove { } }

    public int FinishTime => 0;

    public Drop? GetRewardByPlace(int place) => null;

    public bool RequestUpdateFlightsRating(int flightId) => false;

    public WeekRating? GetRatingList(int mode) => null;
}

public static class RatingSystemRegistrator
{
    public static void AddRatingSystem(this ServicesSystem services) => services.Add<IRatingSystem, StandInRatings>();
}
