namespace Ostrevia.Game;

/// <summary>What the hangar and the garage show of a flight or a trip, apart from its time.</summary>
/// <param name="Name">the name of the destination or of the goods</param>
/// <param name="Picture">the picture of the destination or of the goods; it can fill an area of any shape</param>
public sealed record TripDescription(string Name, Picture? Picture, IReadOnlyList<TicketFigure> Rewards)
{
    /// <summary>How many stars the player has for the destination. Null when the trip earns no stars.</summary>
    public int? Stars { get; init; }

    /// <summary>The rarity of the goods. Null for a flight.</summary>
    public RarityType? Rarity { get; init; }
}
