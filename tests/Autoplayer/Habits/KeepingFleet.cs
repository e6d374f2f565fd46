/*
 * Keeps the vehicles in shape with at most one deed per call, and returns whether there was one.
 * Idle vehicles come first, each checked for a repair and then for an upgrade; purchases follow,
 * aircraft before trucks, and the speeding up of running trips comes last. This order also settles
 * who gets the coins, because repairs, upgrades and purchases can all spend them. Nothing is
 * remembered between calls: health, stock and contracts are read afresh.
 */
namespace Ostrevia.Autoplayer;

/// <summary>Repairs, upgrades and buys vehicles, and spends what is in a nearly full tank on vehicles that are under way.</summary>
public sealed class KeepingFleet(Player player) : FleetHabit(player)
{
    const double Worn = 0.3, MostOfTheCoins = 0.8, ClearlyLarger = 1.2;
    const int AircraftRepairPage = 134, TruckRepairPage = 135;

    public override bool TryAct() =>
        Fleet.Where(IsIdle).Any(vehicle => Repair(vehicle) || Upgrade(vehicle))
        || Buy(TransportType.Aircraft)
        || Buy(TransportType.Truck)
        || Fleet.Any(Hurry);

    bool Repair(Transport vehicle)
    {
        // Read before the press, because a rise above this number is the sign that the kit has
        // worked.
        int health = vehicle.Health;
        if (Get<ITransportRepairAndDamageController>().LeftTimeAfterCompleteBreak(vehicle) > 0) return false;

        // The kits of which the player has most are used as soon as none of them is wasted. A worn vehicle is also worth a purchase.
        var kits = Game.Entity(vehicle.TransportType is TransportType.Truck ? TruckRepairPage : AircraftRepairPage).Get<StorePage>()!.Items;
        bool isWorn = health < vehicle.MaxHealth * Worn;
        // A worn vehicle may waste up to three tenths of a kit: at health 29 of 100 a kit of 100
        // passes, since 70 is no more than the missing 71. Kits in stock outrank those still to be
        // bought, whose count is 0, and the healing power only breaks ties.
        var chosen = kits
            .Where(kit => Game.Count(kit.GoodsGameItem) > 0 || (isWorn && kit.CurrencyGameItem.Id == SOFT_ID && kit.Count <= Coins))
            .Where(kit => !isWorn || HealthOf(kit) * 0.7 <= vehicle.MaxHealth - health)
            .MaxBy(kit => (Game.Count(kit.GoodsGameItem), HealthOf(kit)));
        // Only the kit chosen above is measured here. At health 80 of 100, a most plentiful kit of
        // 30 means waiting, even if one of 10 is in stock.
        if (chosen is null || (!isWorn && HealthOf(chosen) > vehicle.MaxHealth - health)) return false;

        var window = Player.Open<TransportRepairWindow>(Visit(vehicle).ButtonsZone.RepairButton);
        Player.Press(window.Cards.Cards.First(card => card.Item == chosen.GoodsGameItem).Button, () => vehicle.Health > health);
        return Player.Did("repair", vehicle.KeyObject.Entity);

        static int HealthOf(StorePage.StorePageItem kit) => kit.GoodsGameItem.Get<RepairAndDamage>()!.DamageValue;
    }

    bool Upgrade(Transport vehicle)
    {
        var upgrades = vehicle.TransportUpgrades;
        // The first characteristic in enum order with an affordable step wins. Coins must cover
        // the price two and a half times, so a step for 1000 needs 2500; any other item must cover
        // it just once.
        var step = Enum.GetValues<TransportCharacteristic>().Select(upgrades.GetNextUpgrade)
            .FirstOrDefault(step => step is not null && Game.Count(step.PriceItem) >= step.Count * (step.PriceItem.Id == SOFT_ID ? 2.5 : 1));
        if (upgrades.IsAtLimit || step is null) return false;

        var window = Player.Open<TransportUpgradeWindow>(Visit(vehicle).ButtonsZone.UpgradeButton);
        Player.Press(window.Cards.Cards.First(card => card.Kind == step.TransportUpgradeType).ApplyButton, () => upgrades.Upgrades.Contains(step));
        return Player.Did("vehicle upgrade", vehicle.KeyObject.Entity);
    }

    /// <summary>
    /// Buys the largest vehicle that the player can afford. Where no stand is free, the smallest one of the fleet makes way for it.
    /// </summary>
    bool Buy(TransportType type)
    {
        // A task names a model by a group that holds nothing else.
        var groups = Wanted(QuestType.CountOfAircraft).Select(task => task.Get<ItemsGroup>()?.Items ?? []);
        List<Entity> wanted = [.. groups.Where(models => models.Count == 1).Select(models => models[0].GameItem)];
        // A model that a task asks for beats a larger one, because true sorts above false;
        // capacity decides the rest.
        var best = Offers
            .Where(offer => Get<ITransportSystem>().GetTransportType(offer.GoodsGameItem) == type && offer.Count <= Coins * MostOfTheCoins)
            .Where(offer => type is TransportType.Truck || Get<IRunwaysSystem>().AllowsRunwayToStartFlight(offer.GoodsGameItem))
            .MaxBy(offer => (wanted.Contains(offer.GoodsGameItem), RoomOf(offer)));
        if (best is null) return false;
        if (FleetOf(type).Count() >= Get<IParkingSystem>().GetParkingsAmount(type))
        {
            var smallest = FleetOf(type).MinBy(vehicle => vehicle.DefaultCapacity)!;
            bool isBetter = wanted.Contains(best.GoodsGameItem) || RoomOf(best) > smallest.DefaultCapacity * ClearlyLarger;
            // Against a smallest vehicle of 50, a model that no task asks for needs a capacity
            // above 60. While that smallest vehicle is under way, nothing is bought, as no other
            // is considered for sale.
            if (!isBetter || !IsIdle(smallest) || Level < 3) return false;
            Player.PressAndConfirm(Visit(smallest).ButtonsZone.SellButton, "btn_sell", () => !Fleet.Contains(smallest));
            Player.ReturnToCity();
        }

        Buy(best);
        return Player.Did("vehicle", best.GoodsGameItem);

        static int RoomOf(StorePage.StorePageItem offer) => offer.GoodsGameItem.Get<Behavior.Transport>()!.Capacity;
    }

    bool Hurry(Transport vehicle)
    {
        if (vehicle.Contract.Value is not ITimeContract { TimeLeft.Value: > 25 and < 1200 } trip || trip.IsCompleted()) return false;
        if (trip.GetContractComponent<IAccelerateContractComponent>() is not { } hurry || hurry.AccelerationItem() is not { } fuel) return false;
        // What remains after paying must exceed 70% of the limit, or 35% once the player has idled
        // for 40 seconds. With a limit of 100 and 90 in the tank, a cost of 15 passes and a cost
        // of 20 does not.
        if (Game.Count(fuel) - hurry.GetCurrentCost() <= LimitOf(fuel.Id) * (Player.SecondsIdle >= 40 ? 0.35 : 0.7)) return false;
        if (vehicle.TransportType is TransportType.Aircraft && Game.Count(PASSENGERS_ID) <= LimitOf(PASSENGERS_ID) * 0.4) return false;

        Player.Press(Visit(vehicle).ContractCard.SpeedUpButton, () => !trip.IsRunning());
        return Player.Did("trip hurried");
    }
}
