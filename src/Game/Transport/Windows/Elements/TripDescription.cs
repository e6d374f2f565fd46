namespace Ostrevia.Game;

/// <summary>What hangar and garage tell of a flight or a trip, beside its time.</summary>
/// <param name="Name">the destination, or the goods</param>
/// <param name="Picture">fills a card's picture of any size</param>
public sealed record TripDescription(string Name, Picture? Picture, IReadOnlyList<TicketFigure> Rewards)
{
    /// <summary>Of the destination; null where there is no mastery.</summary>
    public int? Stars { get; init; }

    /// <summary>Of the goods; null for a flight.</summary>
    public RarityType? Rarity { get; init; }
}
