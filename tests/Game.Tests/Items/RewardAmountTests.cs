/*
 * Checks how reward amounts grow with the player's level, and that the preview of a flight leaves
 * out an item the player holds plenty of.
 */
namespace Ostrevia.Game.Tests;

public sealed class RewardAmountTests
{
    /// <summary>
    /// The numbers fit compound growth from level 1: 50 * 1.15 * 1.15 = 66.1 gives 66, 50 * 1.15^29
    /// is about 2879 and ends at 2900, and 3 * 1.05 = 3.15 stays 3.
    /// </summary>
    [Theory]
    [InlineData(50, 0.15, 1, 50)]
    [InlineData(50, 0.15, 3, 66)]
    [InlineData(50, 0.15, 30, 2900)]
    [InlineData(3, 0.05, 2, 3)]
    public void AnAmountGrowsWithTheLevelInRoundSteps(int atFirst, double growth, int level, int amount) =>
        Assert.Equal(amount, GrowingRewards.Grow(atFirst, growth, level));

    [Fact]
    public void ANewLevelIsWorthMoreFromItsFirstMoment()
    {
        using var game = PlayedGame.Start();
        int before = game.CoinsFrom("friendly-wave"), later = GrowingRewards.Grow(before, 0.15, 10);
        Assert.Equal(later, game.AtLevel(10).CoinsFrom("friendly-wave"));
        using var restarted = game.Restart();
        Assert.Equal(later, restarted.CoinsFrom("friendly-wave"));
    }

    [Fact]
    public void AFlightBringsNothingOfWhichThePlayerHasEnough()
    {
        using var game = PlayedGame.Start();
        var order = game.Flight("clover-field").Orders[0];
        Assert.Contains(game.Entity("bricks"), Promised());
        game.Give("bricks", 1000);
        Assert.DoesNotContain(game.Entity("bricks"), Promised());
        Assert.Contains(game.Entity("beams"), Promised());

        // Asks the service anew at each call, so the later calls see the bricks given in between.
        IEnumerable<Entity> Promised() => game.Get<IDropProviderService>().GetPreviewDropItems(order).Select(item => item.GameItem);
    }
}
