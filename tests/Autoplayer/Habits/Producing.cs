/*
 * Looks through working buildings for a single production deed: collecting a finished product or
 * starting a new run. TryAct tries generators, then manufacturers, then workshop slots, and stops
 * at the first success. Both Run methods treat a missing contract as a chance to start, while an
 * existing one must be completed and its reward must fit. Nothing is remembered between calls.
 */
namespace Ostrevia.Autoplayer;

/// <summary>Collects what buildings have made, and keeps factories and workshops busy.</summary>
public sealed class Producing(Player player) : Habit(player)
{
    const int EnoughOfAnItem = 15, EnoughForRepairs = 5, SpareBanknotes = 90;
    const double MostOfTheCoins = 0.08, NearlyFull = 0.8;

    public override bool TryAct() => Working<GenerationComponent>().Any(Collect) || Working<ManufacturingComponent>().Any(Run)
        || Working<GenerationSlotsComponent>().Any(workshop => workshop.Slots.Index().Any(slot => Run(workshop, slot.Index)));

    /// <summary>
    /// Leaves out buildings that are inactive, hidden on the map or frozen for want of a road, so
    /// that no tap is spent on them.
    /// </summary>
    IEnumerable<T> Working<T>() where T : BuildingComponent => Components.GetAllComponentsOfType<T>()
        .Where(work => work is { Active: true, KeyObject.MapObject.Enabled: true })
        .Where(work => !Components.HasActiveComponent<FreezeOnRoadMissingComponent>(work.KeyObject));

    bool Collect(GenerationComponent plant)
    {
        if (plant.Contract is not { } run || !run.IsCompleted() || !HasRoomFor(run)) return false;
        // The tap has worked once the plant no longer holds the contract captured above.
        Player.TapPlate(plant.KeyObject, () => plant.Contract != run);
        return Player.Did("harvest", plant.KeyObject.Entity);
    }

    bool Run(ManufacturingComponent factory)
    {
        var run = factory.Contract;
        if (!(run is null ? IsWorthStarting(factory.Order) : run.IsCompleted() && HasRoomFor(run))) return false;
        Player.TapPlate(factory.KeyObject, () => Game.TopWindow is BuildingInfoWindow);
        Player.Press(Player.Window<BuildingInfoWindow>().ActionButton, () => factory.Contract != run);
        return Player.Did(run is null ? "production started" : "product", factory.Order);
    }

    bool Run(GenerationSlotsComponent workshop, int place)
    {
        var slot = workshop.Slots[place];
        var order = slot.OrderData.Order;
        var run = slot.Contract;
        // A bought slot must have cooled down. One still to be bought must leave the spare
        // banknotes: at a price of 10, the player needs 100.
        bool isFree = slot.WasBought ? slot.Cooldown <= Get<ITimeService>().NowUtcUnixTime : Banknotes >= slot.Count + SpareBanknotes;
        if (!(run is null ? isFree && IsWorthStarting(order) : run.IsCompleted() && HasRoomFor(run))) return false;

        var cards = Player.Open<WorkshopWindow>(workshop.KeyObject).Find<SlotCardList>()!;
        // The slot's place also serves as index among the visible cards, so both lists must run in
        // the same order.
        var card = All<SlotCardView>(cards).FindAll(card => card.IsOn)[place];
        if (!slot.WasBought) Player.Press(Reach(card.UnopenedButton), () => slot.WasBought);

        // While the player reaches for the button, citizens may fill the terminal. Then the last few of a dormitory are lost.
        Player.PressAndConfirm(Reach(run is null ? card.ReadyToRecycleButton : card.ClaimButton), "btn_collect", () => slot.Contract != run);
        return Player.Did(run is null ? "production started" : "product", order);

        View Reach(View button) => Player.ScrollTo(cards.Find<ScrollView>()!, () => button);
    }

    static bool HasRoomFor(IContract run) => run.GetContractComponent<IRewardComponent>()!.FindLost().Count == 0;

    /// <summary>
    /// An order may take at most 8 percent of the coins: with 1000 coins, one that needs 81 is
    /// refused. Only its first product is checked against the stock.
    /// </summary>
    bool IsWorthStarting(Entity order)
    {
        var needs = order.GetRequirementItems();
        return Inventory.CanTakeItems(needs)
            && !needs.Exists(need => need.Entity.Id == SOFT_ID && need.Count > Coins * MostOfTheCoins)
            && !HasEnough(ProductsOf(order)[0].GameItem);
    }

    /// <summary>
    /// Coins and products that a collecting quest wants are never enough. Otherwise a limit of 50
    /// gives a threshold of 40, and without a limit 5 repair items or 15 others suffice.
    /// </summary>
    bool HasEnough(Entity product) => product.Id != SOFT_ID && !Wanted(QuestType.Collect).Contains(product)
        && Game.Count(product) >= (LimitOf(product.Id) is < int.MaxValue and var limit ? limit * NearlyFull
            : product.HasBehaviour<RepairAndDamage>() ? EnoughForRepairs : EnoughOfAnItem);

    List<DropItem> ProductsOf(Entity order) => Get<IDropProviderService>().GetPreviewDropItems(order);
}
