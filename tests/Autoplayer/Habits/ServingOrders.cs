namespace Ostrevia.Autoplayer;

/// <summary>Hands restaurants the goods that they have ordered.</summary>
public sealed class ServingOrders(Player player) : Habit(player)
{
    public override bool TryAct()
    {
        var bureau = Get<IBureauSystem>();
        if (!bureau.TryGetReadySlot(out var slot)) return false;

        int before = bureau.TotalOrdersCompleted;
        var window = Player.Open<CommercialBuildingWithOrderWindow>(slot.Building);

        // The order may have run out on the way there.
        if (!bureau.CanCompleteOrder(bureau.GetSlot(slot.Building))) return false;
        Player.Press(window.CompleteButton, () => bureau.TotalOrdersCompleted > before);
        return Player.Did("order", slot.Order.Entity);
    }
}
