namespace Ostrevia.Game;

/// <summary>What windows, cards and the bank read of an offer.</summary>
public interface IOffer
{
    Entity OfferEntity { get; }
    BackgroundTypeContainer BackgroundTypeContainer { get; }

    /// <summary>In seconds; 0 unless it runs.</summary>
    ObservableInt LeftTime { get; }

    bool IsStarted { get; }
    bool IsFinished { get; }

    /// <summary>A product has been bought, or the reward claimed, in this run.</summary>
    bool IsPurchased { get; }

    T? GetComponent<T>() where T : class;
}
