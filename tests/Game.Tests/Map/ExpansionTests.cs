/*
 * Checks how land is bought block by block: what is paid, which block is proposed next, and when a
 * building on new land wakes up. Three tests lay out a TestCity with its simple prices, and the
 * last plays a PlayedGame with the prices of the content. A block is four by four tiles, so tile
 * (9, 1) lies in block (2, 0); storage and BaseTile count in blocks, purchases and proposals in
 * tiles. Windows take time to open and close, hence the waits between a tap and a press.
 */
using static Ostrevia.Game.Tests.TestCity;

namespace Ostrevia.Game.Tests;

public sealed class ExpansionTests
{
    static InventoryStorageV1 Purse(int certificates, int banknotes) =>
        new() { Items = [new() { ID = GameConst.LAND_CERTIFICATE_ID, Count = certificates }, new() { ID = GameConst.HARD_ID, Count = banknotes }] };

    [Fact]
    public void LandIsPaidForOnceHoweverOftenTheButtonIsPressed()
    {
        using var city = new TestCity(Purse(2, 20));
        var land = city.Services.Get<IExpansionsSystem>();
        city.Control.TapForest((12, 12));
        city.Control.TapForest((9, 1));
        city.Wait(1);
        var window = city.Services.Get<IMainScene>().Interface.Find<ExpansionWindow>()!;
        // This press spends both certificates on the first block. The two presses after it must
        // change nothing, so all 20 banknotes stay although the second button would cost 5.
        window.FirstButton.Press();
        window.FirstButton.Press();
        window.SecondButton.Press();

        Assert.Equal((0, 20), (city.Count(Certificate), city.Count(Banknotes)));
        Assert.Equal(new Tile(2, 0), land.GetAllPurchasedExpansions()[4].BaseTile);
        Assert.False(land.TryShowExpandWindow((9, 1)));

        // The next block costs more, and so does each block after the last step of the prices.
        city.Wait(1);
        // LaterLand takes 9 banknotes at each step: 20 - 9 = 11, then 11 - 9 = 2.
        foreach (var (tile, left) in new[] { (new Tile(13, 1), 11), (new Tile(17, 1), 2) })
        {
            Assert.True(land.TryShowExpandWindow(tile));
            city.Wait(1);
            city.Services.Get<IMainScene>().Interface.Find<ExpansionWindow>()!.SecondButton.Press();
            Assert.Equal(left, city.Count(Banknotes));
            city.Wait(1);
        }

        using var later = city.Reload();
        // A new city owns four blocks and three were bought, which makes 7 in the list but 3 in
        // the counter.
        Assert.Equal(7, later.Services.Get<IExpansionsSystem>().GetAllPurchasedExpansions().Count);
        Assert.Equal(3, later.Storage<ExpansionsStorageV1>().PurchasedExpansions);
    }

    [Fact]
    public void ABuildingWaitsForAllOfItsLand()
    {
        // From (7, 7) the flats reach past tile 8 on both axes and so touch four blocks. Of these
        // only (1, 1) is owned at the start, so it takes three purchases to enable them.
        using var city = new TestCity(new MapStorageV1 { Buildings = [Placed(1, Flats, 7, 7)] });
        var land = city.Services.Get<ExpansionsSystem>();
        var flats = city.Building(1).MapObject!;
        var enabled = new List<KeyObject>();
        city.Objects.OnKeyObjectEnabled += enabled.Add;

        land.PurchaseExpansion((8, 4), isPaid: true);
        land.PurchaseExpansion((4, 8), isPaid: true);
        Assert.False(flats.Enabled);
        land.PurchaseExpansion((8, 8), isPaid: true);
        Assert.True(flats.Enabled);
        Assert.Same(flats.KeyObject, Assert.Single(enabled));
        city.Control.Hold(flats);
        Assert.True(city.Editor.IsActive);
    }

    [Theory]
    [InlineData("0,0 1,0 1,1 0,1", "8; 0", "0; 8")]
    [InlineData("9,9 9,8", "32; 36", "")]
    [InlineData("9,0 8,0", "36; 4", "")]
    public void OnlyLandForSaleIsProposed(string owned, string any, string up)
    {
        // Coordinates must be single digits, since only the characters at 0 and 2 of each pair are
        // read. They name blocks, while the answers are tiles: block (8, 9) is proposed as (32,
        // 36).
        using var city = new TestCity(new ExpansionsStorageV1 { Expansions = [.. owned.Split(' ').Select(pair => (pair[0] - '0', pair[2] - '0'))] });
        var land = city.Services.Get<IExpansionsSystem>();

        Assert.Equal(any, land.TryGetRandomExpansionForBuying(out var tile) ? tile.ToString() : "");
        Assert.Equal(up, land.TryGetUpExpansionForBuying(out tile) ? tile.ToString() : "");
    }

    [Fact]
    public void BanknotesPayTheWholePriceAndLeaveTheCertificates()
    {
        using var game = PlayedGame.Start();
        var land = game.Get<ExpansionsSystem>();
        for (int i = 0; i < 6; i++) BuyAny(game, isPaid: true);
        // Leaves exactly one certificate whatever the count was before: from 3 this gives -2.
        game.Give("land-certificate", 1 - game.Count("land-certificate"));
        game.Give("banknotes", 50);
        int banknotes = game.Count("banknotes");

        Assert.True(land.TryGetRandomExpansionForBuying(out var tile));
        game.Do(() => land.TryShowExpandWindow(tile));
        game.Settle();
        game.Hands.Tap("12");
        Assert.Equal((1, banknotes - 12), (game.Count("land-certificate"), game.Count("banknotes")));
        game.Settle();
        Assert.Null(game.TopWindow);
    }

    static void BuyAny(PlayedGame game, bool isPaid)
    {
        var land = game.Get<ExpansionsSystem>();
        Assert.True(land.TryGetRandomExpansionForBuying(out var tile));
        game.Do(() => land.PurchaseExpansion(tile, isPaid));
    }
}
