namespace Ostrevia.Game;

/// <summary>What the order of a destination pays: its card and its claim both ask here.</summary>
public sealed class OrderRewards(
    IDropProviderService drops, IBuffSystem buffs, IInventoryService inventory, IFlightService flights, IMessageService messages)
{
    /// <summary>All that it may pay, without boosts.</summary>
    public List<DropItem> Preview(FlightInfo flight) => drops.GetPreviewDropItems(flight.CurrentOrder?.OrderEntity);

    /// <summary>What each landing brings for a running event, whether or not it completes the order.</summary>
    public IEnumerable<DropItem> PreviewLandingTokens(FlightInfo flight) =>
        drops.GetPreviewDropItems(flight.FlightEntity).Where(item => item.GameItem.HasTag(GameConst.EVENT_TOKEN_TAG_ID) && item.Chance >= 1);

    public DropItem Boosted(DropItem item) =>
        item.GameItem.HasTag(GameConst.EXPERIENCE_TAG_ID) ? item.WithCount(buffs.Increase(EffectType.ExperienceIncreaseAll, item.Count)) : item;

    /// <summary>Pays a complete order and draws the next one. Any other order stays as it is.</summary>
    public void Claim(FlightInfo flight)
    {
        if (!flight.IsComplete()) return;
        var drop = drops.GetRolledDropItems(flight.CurrentOrder!.OrderEntity).ConvertAll(Boosted);
        flights.CompleteOrder(flight);
        if (drop.Count == 0) return;

        inventory.AddItems(drop.ConvertToListItem(), new ClaimDropFlights { FlightId = flight.FlightEntity.Id });
        messages.SendMessage(new RewardMessage(drop));
    }
}
