/*
 * Checks that Shares.Add rounds each share up on its own and stops at int.MaxValue.
 */
namespace Ostrevia.Game.Tests;

public sealed class SharesTests
{
    /// <summary>
    /// 100 * 0.3f comes out slightly above 30, so it rounds up to 31.
    /// </summary>
    [Theory]
    [InlineData(100, 0.2f, 120)]
    [InlineData(100, 0.3f, 131)]
    [InlineData(101, 0.15f, 117)]
    [InlineData(1, 0.001f, 2)]
    [InlineData(100, 0, 100)]
    [InlineData(20_000_000, 0.1f + 0.2f + 0.3f, 32_000_000)]
    [InlineData(int.MaxValue, 2, int.MaxValue)]
    public void AShareIsRoundedUp(int amount, float share, int expected) => Assert.Equal(expected, Shares.Add(amount, share));

    /// <summary>
    /// Two shares of 0.5 become 1 each, giving 12; summed first, they would give 11.
    /// </summary>
    [Fact]
    public void EachBonusIsRoundedOnItsOwn() => Assert.Equal(12, Shares.Add(10, 0.05f, 0.05f));
}
