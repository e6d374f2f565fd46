/*
 * Starts a played game whose database also holds a small festival camp with a factory that runs on
 * fuel. Start borrows item entities from a plain game, builds the camp's entities around them, and
 * starts a second game with the enlarged database in the place of IDb.
 */
namespace Ostrevia.Game.Tests;

/// <summary>The game's own data, and a plastic camp whose toy factories make 3 beams of 2 bricks in a minute.</summary>
static class FestivalFixture
{
    public const int Camp = GameConst.PLASTIC_FESTIVAL_CAMP_ID;
    public const int Recycling = 1980;
    public const int FactoryPlot = 1981;
    public const int Factory = 1982;

    /// <summary>The camp is known, but does not stand yet.</summary>
    public static PlayedGame Start()
    {
        // This game ends with the method, but its entities live on in the database of the game
        // that is returned.
        using var plain = PlayedGame.Start();
        var order = new Entity
        {
            Id = 990_001,
            Behaviors =
            [
                new Generation { Interval = 60 },
                new RequirementItems { Items = [new() { GameItem = plain.Entity("bricks"), Count = 2 }] },
                new Drop { Items = [new() { GameItem = plain.Entity("beams"), Count = 3, Chance = 1 }] },
                new ContractAcceleration { GameItem = plain.Entity("banknotes"), Count = 2 },
            ],
        };
        // Eleven bricks are enough for five runs of two and leave one over, so the tank does not
        // come out even.
        var fuel = new MaxFuelCapacityMetaBeh { FuelEntity = plain.Entity("bricks"), FuelCapacity = 11 };
        // The entities point at each other directly, so the order must exist before the factory,
        // and the factory before the plot that becomes it.
        var factory = Building(Factory, fuel, new OrderListMetaBeh { Items = [new() { GameItem = order }] });
        var plot = Building(FactoryPlot, new NextBuildingAfterUpgrade { GameItem = factory });
        var db = new DbSystem([.. plain.Get<IDb>().GetEntities(), order, factory, plot, Building(Camp), Building(Recycling)]);
        return PlayedGame.Start(new() { Prepare = services => services.Substitute<IDb>(db) });
    }

    /// <summary>
    /// Each one gets the camp's tag and the same ground of 4 by 5, and the given records follow the
    /// Building record.
    /// </summary>
    static Entity Building(int id, params IBehavior[] records) => new()
    {
        Id = id,
        Tags = [new() { Id = GameConst.FESTIVAL_CAMP_TAG }],
        Behaviors = [new Building { Width = 4, Length = 5 }, .. records],
    };
}
