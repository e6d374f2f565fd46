namespace Ostrevia.Game;

/// <summary>What the order of a destination pays: its card and its claim both ask here.</summary>
public sealed class OrderRewards(IDropProviderService drops, IBuffSystem buffs, IDropSystem payer, IFlightService flights)
{
    /// <summary>All that it may pay, without boosts.</summary>
    public List<DropItem> Preview(FlightInfo flight) => drops.GetPreviewDropItems(flight.CurrentOrder?.OrderEntity);

    /// <summary>What the next landing is sure to bring, whether or not it completes the order: tokens of events, or a souvenir.</summary>
    public List<DropItem> PreviewLanding(FlightInfo flight) => drops.GetPreviewDropItems(flight.FlightEntity).FindAll(item => item.Chance >= 1);

    public DropItem Boosted(DropItem item) => buffs.WithExperienceBoost(item);

    /// <summary>Pays a complete order and draws the next one. Any other order stays as it is.</summary>
    public void Claim(FlightInfo flight)
    {
        if (!flight.IsComplete()) return;
        var drop = drops.GetRolledDropItems(flight.CurrentOrder!.OrderEntity).ConvertAll(Boosted);
        flights.CompleteOrder(flight);
        payer.Celebrate(new(drop), new ClaimDropFlights { FlightId = flight.FlightEntity.Id });
    }
}
