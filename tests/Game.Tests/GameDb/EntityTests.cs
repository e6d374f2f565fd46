/*
 * Checks what the extension methods derive from an entity: pictures, parking places, store pages
 * and the rows of its parameter lists. Each test builds its entities by hand, mostly through
 * Tagged, and adds just the behaviors that the method should read. Texts gives keys and plain
 * numbers back, so the expected rows show the key and the raw value. Apart from Coins and Texts,
 * which no test changes, nothing is shared.
 */
using System.Numerics;
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game.Tests;

public class EntityTests
{
    static readonly Entity Coins = new() { Id = SOFT_ID };
    static readonly KeysAsTexts Texts = new();

    [Fact]
    public void OwnPicturesReplaceThoseOfTheId()
    {
        var entity = Tagged(60);
        Assert.Equal(("Images/i60[i60]", "Images/big_i60[big_i60]"), (entity.GetSpriteResourceName(), entity.GetBigSpriteResourceName()));

        // The first item of an art type decides. The first Default has no value, so the picture of
        // the id stays and "Late" is never reached, while Big takes its own picture.
        entity.Behaviors.Add(new ArtMetaBeh { Items =
        [
            new() { ArtType = ArtTypes.Big, Value = "Large" },
            new() { ArtType = ArtTypes.Default },
            new() { ArtType = ArtTypes.Default, Value = "Late" },
        ] });
        Assert.Equal(("Images/i60[i60]", "Large"), (entity.GetSpriteResourceName(), entity.GetBigSpriteResourceName()));
        // Some ids borrow the picture of another: 4 gives i2199, not i4.
        Assert.Equal("Images/i2199[i2199]", EntityExtension.GetSpriteResourceNameById(4));
    }

    /// <summary>
    /// All rows ask for place 2. Guests stand in a row at x 90, and a higher level moves them along
    /// z, from 39.18 to 41.6. The player's own aircraft stand at z 156 and move along x, from 57.85
    /// to 60.14. Guests have no visual type, yet their levels differ, so the level cannot come from
    /// that type alone.
    /// </summary>
    [Theory]
    [InlineData(142, true, VisualTransportType.None, 1, 42 + 48, 39.18f)]
    [InlineData(500, true, VisualTransportType.None, 3, 42 + 48, 41.6f)]
    [InlineData(30, false, VisualTransportType.Sparrow, 1, 57.85f, 108 + 48)]
    [InlineData(31, false, VisualTransportType.Hawk, 3, 60.14f, 108 + 48)]
    public void LargeAircraftStandFurtherOut(int id, bool guest, VisualTransportType look, int level, float x, float z)
    {
        var aircraft = Tagged(id, guest ? GUEST_AIRCRAFT_TAG_ID : AIRCRAFT_TAG_ID);
        aircraft.Behaviors.Add(new Behavior.Transport { VisualTransportType = look });

        Assert.Equal(level, aircraft.GetAircraftLevel());
        Assert.Equal(new Vector3(x, 0, z), aircraft.GetAircraftParkingStartPosition(2));
    }

    [Fact]
    public void TheMainStoreIsSearchedSectionBySection()
    {
        // The price doubles as a mark that tells which page an item was found on.
        Entity Page(
            int id,
            int price) => new() { Id = id, Behaviors = [new StorePage { Items = [new() { GoodsGameItem = Coins, CurrencyGameItem = Coins, Count = price }] }] };
        Entity Group(int id, params Entity[] members) =>
            new() { Id = id, Behaviors = [new ItemsGroup { Items = [.. members.Select(member => new EntityItem { GameItem = member })] }] };
        // The main store holds two sections. Entity 11 has no page and must be passed over, so the
        // search finds page 12, with price 1, before page 14. GetStorePageItem prefers the page
        // outside the main store, with price 3.
        var db = new DbSystem(Group(MAIN_STORE_ID, Group(10, new Entity { Id = 11 }, Page(12, 1)), Group(13, Page(14, 2))), Page(ITEM_SHORTAGE_STORE_ID, 3));

        Assert.Equal(1, db.GetMainStorePageItem(SOFT_ID)!.Count);
        Assert.Equal(3, db.GetStorePageItem(SOFT_ID)!.Count);
        Assert.Null(db.GetMainStorePageItem(HARD_ID));
    }

    /// <summary>
    /// 3600 seconds for 6 citizens make 600 for each. A bonus of 0.15 leaves 600 x 0.85 = 510.
    /// Bonus and buff multiply instead of adding up: 600 x 0.5 x 0.5 = 150, where a sum would leave
    /// no wait at all. The value turns green as soon as it is shortened.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "600", false)]
    [InlineData(0.15f, 0, "510", true)]
    [InlineData(0.5f, 0.5f, "150", true)]
    public void NeighboursAndBuffsShortenTheWaitForCitizens(float bonus, float buff, string time, bool green)
    {
        var house = Tagged(18, RESIDENTIAL_TAG_ID);
        var citizens = new Drop { Items = [new() { GameItem = Tagged(12, PASSENGERS_TAG_ID), Count = 6 }] };
        house.Behaviors.AddRange([new Building(), new Generation { Interval = 3600 }, citizens]);
        var boosts = new BuildingBoosts(new Dictionary<BuildingBonusTypes, float> { [BuildingBonusTypes.ResidentialBonus] = bonus }, _ => buff);

        Assert.Equal(
            new("text_generation_time", time, "IconsClean/Ico_Passangers", green ? MainGreenColor : MainDarkColor, MainDarkColor),
            house.GetBuildingParameters(Texts, boosts: boosts)[0]);
    }

    [Fact]
    public void ABuildingShowsWhatItGivesAndTakes()
    {
        var shop = Tagged(56, COMMERCIAL_TAG_ID);
        shop.Behaviors.AddRange([
            new Building
            {
                // The second need for electricity has no value and must not get a row of its own.
                Width = 2, Length = 1, AdditionalParams = [
                    new() { BuildingConsumptionType = BuildingConsumptionTypes.CitizensConsumption, Value = 3 },
                    new() { BuildingConsumptionType = BuildingConsumptionTypes.ElectricityConsumption, Value = 4 },
                    new() { BuildingConsumptionType = BuildingConsumptionTypes.ElectricityConsumption }],
            },
            new Drop { Items = [new() { GameItem = Tagged(1), Count = 5 }, new() { GameItem = Coins, Count = 100 }] },
            new Generation { Interval = 30 },
            new GameParamsModifiers { Parameters =
            [
                new() { ParameterId = GameParamsModifiersTypes.BuildingPopulationLimit, Value = 7 },
                new() { ParameterId = GameParamsModifiersTypes.CoinsAccumulationTime, Value = 60 },
            ] },
            new BuildingBonusMetaBeh { Bonuses =
            [
                new() { BuildingBonusType = BuildingBonusTypes.None },
                new() { BuildingBonusType = BuildingBonusTypes.CommercialBonus, Radius = 2, Value = 0.15f },
            ] }]);
        // The exact income would be 100 x 1.15 x 1.001 = 115.115. The expected 117 is above even
        // that number rounded up, so the result depends on how the steps are rounded.
        var boosts = new BuildingBoosts(new Dictionary<BuildingBonusTypes, float> { [BuildingBonusTypes.CommercialBonus] = 0.15f }, _ => 0.001f);

        // The callback accepts the need for citizens and rejects the one for electricity, which is
        // why electricity is the one red row.
        var rows = shop.GetBuildingParameters(Texts, (type, _, _) => type is BuildingConsumptionTypes.CitizensConsumption, boosts);

        // The order of the rows is part of the check. The drop that is not coins, the population
        // limit and the bonus of type None have no row.
        Assert.Equal(["text_income 117", "text_param_size 2x1", "text_param_population 3", "text_param_electricity -4",
            "text_max_offline_time 60", "text_param_coins_bonus +15%", "text_param_bonus_range 2"], rows.Select(row => $"{row.Name} {row.Value}"));
        Assert.Equal("text_param_electricity", rows.Single(row => row.Color == MainColorRed).Name);
        // Improvements keep what the building gives and leave out its size and its needs.
        Assert.Equal(
            ["text_income", "text_max_offline_time", "text_param_coins_bonus", "text_param_bonus_range"],
            shop.GetBuildingImprovements(Texts).Select(row => row.Name));
        Assert.Empty(Coins.GetParameters(Texts));
    }

    [Fact]
    public void AVehicleShowsItsStrengths()
    {
        var truck = Tagged(100, TRUCK_TAG_ID);
        // The bonus is stored as a fraction and shown as a saving: 0.125 becomes -12.5%.
        truck.Behaviors.AddRange(
        [
            new Behavior.Transport { Health = 100, Capacity = 20 },
            new TransportBonusMetaBeh { Bonuses = [new() { TransportBonusType = TransportBonusTypes.FuelBonus, Value = 0.125f }] },
        ]);

        Assert.Equal(
            ["text_vehicle_durability 100", "text_truck_capacity 20", "text_upg_fuel_desc -12.5%"],
            truck.GetParameters(Texts).Select(row => $"{row.Name} {row.Value}"));
    }

    static Entity Tagged(int id, params int[] tags) => new() { Id = id, Tags = [.. tags.Select(tag => new DbTag { Id = tag })] };
}
