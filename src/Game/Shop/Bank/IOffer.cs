namespace Ostrevia.Game;

/// <summary>An offer, as windows, cards and the bank see it.</summary>
public interface IOffer
{
    Entity OfferEntity { get; }
    BackgroundTypeContainer BackgroundTypeContainer { get; }

    /// <summary>How long the offer still lasts, in seconds. 0 when it does not run.</summary>
    ObservableInt LeftTime { get; }

    bool IsStarted { get; }
    bool IsFinished { get; }

    /// <summary>Whether the player has bought a product or claimed the reward since the offer began.</summary>
    bool IsPurchased { get; }

    T? GetComponent<T>() where T : class;
}
