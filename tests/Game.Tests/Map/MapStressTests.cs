/*
 * Drives one city through a random series of edits and compares it after each with a small ledger
 * of coins and owned buildings. Edit picks and plays an action, the main loop lets a random time
 * pass and sometimes restarts the city from its own save, and Check compares map, roads and
 * inventory with the ledger. Buy and Answer are the places that change the ledger, so a new edit
 * that spends coins or adds or removes a building must do the same. One Random serves all choices,
 * so adding or reordering a draw changes what an old seed plays.
 */
using System.Globalization;
using static Ostrevia.Game.Tests.TestCity;

namespace Ostrevia.Game.Tests;

/// <summary>
/// Plays random edits, quits in the middle of them, and looks each time for the same city. This plays more of them: <c>EDITS=20000 dotnet run
/// --project tests/Game.Tests -- -class '*MapStressTests'</c>. With <c>SEED</c> it plays the same edits again.
/// </summary>
public sealed class MapStressTests(ITestOutputHelper output)
{
    /// <summary>The number of edits between two restarts. A restart costs as much as a hundred edits.</summary>
    const int EditsPerRestart = 50;

    /// <summary>
    /// An unset or unreadable variable leaves 600 edits, which makes about 12 restarts.
    /// </summary>
    static readonly int Edits = Number("EDITS") ?? 600;
    static readonly Entity[] Kinds = [Cottage, Flats, TallFlats];

    readonly int _seed = Number("SEED") ?? Environment.TickCount;

    /// <summary>What the player must own: coins, and buildings wherever they are.</summary>
    int _coins = 1_000_000, _owned = 3;

    [Fact]
    public void NoEditLosesOrDoublesAnything()
    {
        output.WriteLine($"SEED={_seed}");
        var random = new Random(_seed);
        // The ledger starts from these values: three buildings and _coins. The tall flats at (17,
        // 17) stand outside the land owned at the start, so the edits also meet a building that
        // still waits for its land.
        var city = new TestCity(
            new MapStorageV1 { Buildings = [Placed(1, Flats, 1, 1), Placed(2, Cottage, 5, 5), Placed(3, TallFlats, 17, 17)] },
            new RoadsStorageV1 { Roads = [.. Enumerable.Range(0, 30).Select(y => (-1, y)), (0, 0), (1, 0)] },
            new InventoryStorageV1 { Items = [new() { ID = GameConst.SOFT_ID, Count = _coins }, new() { ID = GameConst.LAND_CERTIFICATE_ID, Count = 400 }] });
        for (int i = 0; i < Edits; i++)
        {
            string edit = Edit(city, random);
            try
            {
                // One time in four no time passes, so that the next edit comes in the middle of
                // what the last one started.
                if (random.Next(4) > 0) city.Wait(random.NextSingle() * 0.6f);
                // The chance is one in fifty at each edit, so restarts fall at random moments,
                // also while a building is in the air.
                if (random.Next(EditsPerRestart) == 0) city = Restart(city);
                Check(city);
            }
            catch (Exception exception)
            {
                // The seed and the number of the edit are what is needed to play the failure
                // again.
                throw new InvalidOperationException($"After edit {i} ({edit}) of SEED={_seed}", exception);
            }
        }

        city.Dispose();
    }

    string Edit(TestCity city, Random random)
    {
        var building = city.Objects.Buildings.Count > 0 ? city.Objects.Buildings[random.Next(city.Objects.Buildings.Count)] : null;
        // Tiles run from 0 to 11 on both axes, while the land owned at the start ends at 7, so
        // some taps fall on forest.
        Tile tile = (random.Next(12), random.Next(12));
        var kind = Kinds[random.Next(Kinds.Length)];
        // A roll whose condition does not hold falls to the default and taps a tile, as do 14 and
        // 15. A 4 with a cottage, for example, upgrades nothing and taps.
        switch (random.Next(16))
        {
            case 0:
                city.Build(kind, () => Buy(city));
                return "buy";
            case 1 when city.Count(kind) > 0:
                // Unpacking leaves the ledger alone, since a stored building was already counted
                // as owned.
                city.Build(kind, () => city.Services.Get<IInventoryService>().TryTakeItem(kind, 1, new BuyExpansionContext(0)), PlacingType.FromWarehouse);
                return "unpack";
            case 2 when building is not null:
                city.Control.Hold(building.MapObject!);
                return "hold";
            case 3 when building is not null:
                city.Control.Tap(building.MapObject!);
                return "tap a building";
            case 4 when building?.Entity == Flats:
                city.Services.Get<IUpgradeBuildingSystem>().Upgrade(building, TallFlats, random.Next(2) == 0);
                return "upgrade";
            case 5 when city.Services.Get<IExpansionsSystem>().TryGetRandomExpansionForBuying(out var land):
                city.Services.Get<ExpansionsSystem>().PurchaseExpansion(land, isPaid: true);
                return "land";
            case 6:
                city.Hud.Turn.Press();
                return "turn";
            case 7 or 8:
                city.Hud.Save.Press();
                return "save";
            case 9:
                city.Hud.Cancel.Press();
                return "cancel";
            case 10:
                city.Hud.Roads.Press();
                return "roads";
            case 11:
                city.Hud.Buildings.Press();
                return "buildings";
            case 12 when city.Editor.IsActive && city.Hud.Sell.IsOn:
                city.Hud.Sell.Press();
                return Answer(city, "btn_sell");
            case 13 when city.Editor.IsActive && city.Hud.Store.IsOn:
                city.Hud.Store.Press();
                return Answer(city, "btn_store");
            default:
                city.Control.Tap(tile);
                return $"tap {tile}";
        }
    }

    /// <summary>
    /// The ledger moves only after the inventory has really given up the coins; a refused payment
    /// must leave both untouched.
    /// </summary>
    bool Buy(TestCity city)
    {
        if (!city.Services.Get<IInventoryService>().TryTakeItem(Coins, 100, new BuyExpansionContext(0))) return false;
        _coins = _coins - 100;
        _owned = _owned + 1;
        return true;
    }

    string Answer(TestCity city, string button)
    {
        city.Wait(0.6f);
        var (buttons, coins) = (new Hands(city.Stage), city.Count(Coins));
        // Selling flats adds 400 coins and takes one building off. A stored building stays owned,
        // because Check also counts those in the inventory.
        void Sold(KeyObject building) => (_coins, _owned) = (_coins + building.Entity.Get<Building>()!.CoinRefund, _owned - 1);
        city.Services.Get<ICityBuilderSeller>().OnSell += Sold;
        buttons.Tap(button);
        city.Wait(0.6f);
        // Without this, the handler would stay on and the next sale would be booked twice.
        city.Services.Get<ICityBuilderSeller>().OnSell -= Sold;
        return button;
    }

    /// <summary>Restarts, and expects the same buildings at the places where the player has put them.</summary>
    static TestCity Restart(TestCity city)
    {
        var later = city.Reload();
        // Both cities are alive here, and the comparison goes by order too, so a restart must keep
        // the order of buildings, roads and land.
        Assert.Equal(Look(city), Look(later));
        city.Dispose();
        return later;

        static IEnumerable<string> Look(TestCity city)
        {
            // Saving happens at once, but the lines below are read only during the comparison,
            // which is why the old city is disposed after it.
            city.Save();
            return city.Saved.Buildings.Select(data => $"{data.KeyObjectID}: {data.EntityID} at {data.Tile} {data.Orientation}")
                .Concat(city.Storage<RoadsStorageV1>().Roads.Select(road => $"{road}"))
                .Concat(city.Storage<ExpansionsStorageV1>().Expansions.Select(land => $"{land}"));
        }
    }

    void Check(TestCity city)
    {
        // A building that stands covers all of its tiles and no other; one in the air covers none.
        var covered = city.Map.GetObjects().Where(standing => standing.KeyObject is not null).CountBy(standing => standing).ToDictionary();
        // The map lists an object once for each tile it covers, so standing flats of 2 by 3 must
        // be counted 6 times.
        foreach (var (standing, tiles) in covered) Assert.Equal(standing.Size.X * standing.Size.Y, tiles);
        // At most one building may be missing from the map, the one that the editor holds.
        Assert.InRange(city.Objects.Buildings.Count - covered.Count, 0, 1);
        Assert.All(city.Roads.GetAllRoadsTiles(), tile => Assert.True(city.Map.GetContent(tile, out var road) && road.KeyObject is null));

        Assert.Equal(_coins, city.Count(Coins));
        // Buildings on the map and in the inventory together make the owned ones: two placed and
        // one stored are 3.
        Assert.Equal(_owned, city.Objects.Buildings.Count + Kinds.Sum(city.Count));
    }

    static int? Number(string name) => int.TryParse(Environment.GetEnvironmentVariable(name), CultureInfo.InvariantCulture, out int number) ? number : null;
}
