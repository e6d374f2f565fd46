namespace Ostrevia.Game;

/// <summary>A window whose appearance is recorded under a name.</summary>
public interface IAnalyticWindowNameProvider
{
    string AnalyticWindowName { get; }
}

/// <summary>A window that shows or announces an event. The analytics record it only when it opens by itself.</summary>
public interface IAnalyticStartEventWindowProvider
{
    string EventId { get; }
    bool FirstShow { get; }

    void SetFirstShow(bool firstShow);
}

/// <summary>The window that asks how many stars the player gives the game.</summary>
public interface IAnalyticRateGameWindowProvider;

/// <summary>The window of an offer.</summary>
public interface IAnalyticOfferWindowProvider
{
    int OfferId { get; }

    /// <summary>Whether the player has bought the offer, or its gift is ready. This is read when the window closes.</summary>
    bool GetReward { get; }
}
