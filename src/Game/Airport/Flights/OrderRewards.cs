namespace Ostrevia.Game;

/// <summary>Calculates what the order of a destination pays, both for its card and for the payment.</summary>
public sealed class OrderRewards(IDropProviderService drops, IBuffSystem buffs, IDropSystem payer, IFlightService flights)
{
    /// <summary>Returns everything that the order may pay, without the boost that <see cref="Boosted"/> adds.</summary>
    public List<DropItem> Preview(FlightInfo flight) => drops.GetPreviewDropItems(flight.CurrentOrder?.OrderEntity);

    /// <summary>Returns the tokens of events that the next landing brings, whether or not it fills the order.</summary>
    public List<DropItem> PreviewLandingTokens(FlightInfo flight) =>
        drops.GetPreviewDropItems(flight.FlightEntity).GetSums()
            .FindAll(item => item.IsCertain && item.GameItem.HasTag(GameConst.EVENT_TOKEN_TAG_ID));

    public DropItem Boosted(DropItem item) => buffs.WithExperienceBoost(item);

    /// <summary>Pays a filled order and chooses the next one. An order that is not filled stays as it is.</summary>
    public void Claim(FlightInfo flight)
    {
        if (!flight.IsComplete()) return;
        var drop = drops.GetRolledDropItems(flight.CurrentOrder!.OrderEntity).ConvertAll(Boosted);
        flights.CompleteOrder(flight);
        payer.Celebrate(new(drop), new ClaimDropFlights { FlightId = flight.FlightEntity.Id });
    }
}
