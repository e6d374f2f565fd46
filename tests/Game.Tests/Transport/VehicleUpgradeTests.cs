/*
 * Buys the upgrades of one aircraft through the window's cards and checks which steps are for sale
 * after each purchase, down to the finished state and the shorter trip.
 */
namespace Ostrevia.Game.Tests;

public sealed class VehicleUpgradeTests
{
    [Fact]
    public void StepsAreSoldInOrderUntilAllStarsAreLit()
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("kingfisher");
        // Exactly the price of the two first steps, so the balance must be 0 after both.
        game.Hold(GameConst.SOFT_ID, 9500 + 7500);
        game.Send(new OpenTransportUpgradeWindowMessage(aircraft));
        var cards = game.View<TransportUpgradeWindow>().Cards;
        // Cards 1 and 3 open only after cards 0 and 2 are bought.
        Assert.Equal([true, false, true, false], ForSale());
        Assert.False(game.Sees("text_transport_upgrade_complete"));

        Buy(0);
        Buy(2);
        Assert.Equal([false, true, false, true], ForSale());
        Assert.Equal(0, game.Count(GameConst.SOFT_ID));

        // The step is bought as soon as its missing parts are there.
        Buy(1);
        Assert.IsType<ItemShortageWindow>(game.TopWindow);
        game.Give("aircraft-parts", 7);
        game.Settle();
        Assert.Equal([false, false, false, false], ForSale());
        Assert.True(game.Sees("text_transport_upgrade_complete"));
        Assert.False(game.Get<ITransportUpgradeController>().TryUpgradeCharacteristic(aircraft, TransportCharacteristic.Fuel, null));
        // Four of the seven parts were spent. The count is read after the refused upgrade, so that
        // call may not take any either.
        Assert.Equal(3, game.Count("aircraft-parts"));
        // A trip of 1000 now takes 850, which is 15 percent less.
        Assert.Equal(850, TransportTools.GetContractDuration(aircraft, 1000));

        List<bool> ForSale() => [.. cards.Cards.Select(card => card.ApplyButton.Active)];

        void Buy(int card)
        {
            game.Hands.Tap(cards.Cards[card].ApplyButton);
            game.Settle();
        }
    }
}
