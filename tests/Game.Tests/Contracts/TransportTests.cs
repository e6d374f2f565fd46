/*
 * Checks a truck's upgrades and fuel bonus and the life of a tender, using made-up items and
 * times, so no game has to run. Most tests get their truck from Truck(), whose values the expected
 * numbers come from.
 */
namespace Ostrevia.Game.Tests;

public sealed class TransportTests
{
    /// <summary>
    /// The second speed step is listed before the first, so the right order cannot come from the
    /// list itself.
    /// </summary>
    static Transport Truck() => new(new KeyObject(1, 0, TestItems.With(
        7000,
        GameConst.TRUCK_TAG_ID,
        new Behavior.Transport { Capacity = 5, Health = 100, Stars = 3 },
        new TransportBonusMetaBeh { Bonuses = [new() { TransportBonusType = TransportBonusTypes.FuelBonus, Value = 0.15f }] },
        new TransportUpgrade
        {
            Items =
            [
                new() { TransportUpgradeType = TransportUpgradeTypes.SpeedUpgradeLvl2, Value = 0.25f },
                new() { TransportUpgradeType = TransportUpgradeTypes.SpeedUpgradeLvl1, Value = 0.125f },
            ],
        }), null));

    /// <summary>
    /// The steps' shares are added up: 1000 * (1 - 0.125 - 0.25) = 625. A saved 5 is cut to the two
    /// steps that exist.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1000)]
    [InlineData(1, 1, 875)]
    [InlineData(5, 2, 625)]
    public void SavedStepsComeBackInOrderAndCountAsNoPurchase(int saved, int restored, int seconds)
    {
        var truck = Truck();
        int purchases = 0;
        truck.TransportUpgrades.OnCharacteristicsUpdated += () => purchases++;

        truck.Deserialize(new() { SpeedUpgrade = saved });

        Assert.Equal((restored, seconds, 0), (truck.Serialize().SpeedUpgrade, TransportTools.GetContractDuration(truck, 1000), purchases));
    }

    [Fact]
    public void OnlyFuelIsSaved()
    {
        // The bonus of 0.15 brings diesel from 10 to 8.5, rounded up to 9; bricks keep their 10.
        var items = TransportTools.GetRequirementItems(Truck(), [TestItems.Line(TestItems.Diesel, 10), TestItems.Line(TestItems.Bricks, 10)]);

        Assert.Equal([9, 10], items.Select(item => item.Count));
    }

    [Fact]
    public void TheTripThatFillsATenderBringsTheRestAndStartsTheCooldown()
    {
        var tender = new TruckTender(TestItems.With(7001, 0, new Tender { GameItem = TestItems.Coffee, Count = 8, Cooldown = 60 }));
        // The truck carries 5 of the 8, which leaves 3 for the next trip.
        tender.OnContractStart(tender.GetRewardCount(Truck()), 100);
        Assert.Equal((TruckTenderState.InProgress, 3), (tender.State.Value, tender.GetRewardCount(Truck())));

        tender.OnContractStart(3, 200);
        // The cooldown of 60 counts from the filling trip at 200, so one second is left at 259 and
        // none at 260.
        tender.UpdateCooldown(259);
        Assert.Equal((TruckTenderState.Cooldown, 1L), (tender.State.Value, tender.CurrentCooldown.Value));

        tender.UpdateCooldown(260);
        Assert.Equal(TruckTenderState.Ended, tender.State.Value);
    }
}
