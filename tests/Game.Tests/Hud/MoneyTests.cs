/*
 * Checks that the coin counter waits for winnings to arrive but drops at once when coins are
 * spent.
 */
namespace Ostrevia.Game.Tests;

public sealed class MoneyTests
{
    [Fact]
    public void WhatWasWonCountsWhenItArrivesAndWhatWasSpentAtOnce()
    {
        using var city = new TestCity();
        var inventory = city.Services.Get<IInventoryService>();
        string Shown() => city.Services.Get<IMainScene>().Interface.Find<HUDView>()!.ResourcesWidget.Soft.Amount.Text;

        inventory.AddItem(TestCity.Coins, 1200, new DebugFlowContext());
        city.Services.Get<IDropViewService>().WorldDrop(ListItemExtension.ConvertToListDropInfo(TestCity.Coins, 1000));
        Assert.Equal("0", Shown());
        // The inventory holds 1200 already; the 1000 dropped coins show after two seconds, the 200
        // without a drop within five more.
        city.Wait(2);
        Assert.Equal("1000", Shown());
        city.Wait(5);
        Assert.Equal("1200", Shown());

        inventory.TryTakeItem(TestCity.Coins, 300, new DebugFlowContext());
        Assert.Equal("900", Shown());
    }
}
