namespace Ostrevia.Game;

/// <summary>A window whose coming is recorded under a name.</summary>
public interface IAnalyticWindowNameProvider
{
    string AnalyticWindowName { get; }
}

/// <summary>The window that opens a live event. Only its first showing is recorded.</summary>
public interface IAnalyticStartEventWindowProvider
{
    string EventId { get; }
    bool FirstShow { get; }

    void SetFirstShow(bool firstShow);
}

/// <summary>The window that asks for stars.</summary>
public interface IAnalyticRateGameWindowProvider;

/// <summary>The window of an offer.</summary>
public interface IAnalyticOfferWindowProvider
{
    int OfferId { get; }

    /// <summary>Read when the window closes: the offer was bought, or its gift is ready.</summary>
    bool GetReward { get; }
}
