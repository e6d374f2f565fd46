/*
 * Checks how the till refuses a price the player cannot pay, which message it sends for missing
 * money or goods, and that it takes payment in full or not at all.
 */
namespace Ostrevia.Game.Tests;

public sealed class TillTests
{
    [Fact]
    public void MissingMoneyIsCountedTogetherAndMissingGoodsAreOffered()
    {
        using var game = PlayedGame.Start();
        var (coins, bricks) = (game.Entity("coins"), game.Entity("bricks"));
        game.Hold("coins", 100);
        var lacks = game.Hear<NotEnoughCurrencyMessage>();
        var shortages = game.Hear<ItemShortageMessage>();

        // Each line alone fits into the 100 coins, but together they ask for 130.
        Assert.False(TryTake(new(coins, 80), new(coins, 50)));
        Assert.Equal(coins, Assert.Single(lacks).Entity);
        Assert.False(TryTake(new(coins, 200), new(bricks, 2)));
        Assert.Equal([bricks], Assert.Single(shortages).Items.Select(item => item.Entity));
        // Coins were short the second time too, yet only the bricks were reported, so the count of
        // lacks stays at 1. Neither refusal took a coin.
        Assert.Equal((1, 100), (lacks.Count, game.Count("coins")));

        game.Give("bricks", 2);
        Assert.True(TryTake(new(coins, 80), new(bricks, 2)));
        Assert.Equal((20, 0), (game.Count("coins"), game.Count("bricks")));

        bool TryTake(params InventoryItem[] price)
        {
            bool isTaken = false;
            game.Do(() => isTaken = game.Get<Till>().TryTake([.. price], new CheatContext()));
            return isTaken;
        }
    }
}
