namespace Ostrevia.Game;

/// <summary>What the hangar and the garage show of a flight or a trip, apart from its time.</summary>
/// <param name="Name">the name of the destination or of the goods</param>
/// <param name="Picture">fills the space for pictures on a card, whatever its size</param>
public sealed record TripDescription(string Name, Picture? Picture, IReadOnlyList<TicketFigure> Rewards)
{
    /// <summary>The stars of the destination. Null when there are none to earn.</summary>
    public int? Stars { get; init; }

    /// <summary>The rarity of the goods. Null for a flight.</summary>
    public RarityType? Rarity { get; init; }
}
