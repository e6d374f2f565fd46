namespace Ostrevia.Playing;

/// <summary>
/// Makes recycling buildings of the canteen kitchen in one game's database, for lack of a running event.
/// They turn 2 wool into 2 silk in ten minutes.
/// </summary>
public static class RecyclingFixture
{
    public const string Kind = "canteen-kitchen", Input = "wool", Output = "silk";
    public const int InputCount = 2, Capacity = 10, SlotPrice = 5;
    public const int Camp = GameConst.PLASTIC_FESTIVAL_CAMP_ID, CampPlant = 1980, CampPlot = 1981, CampFactory = 1982;

    /// <summary>A game that knows the plastic camp with its toy factories, also after a restart. The camp does not stand yet.</summary>
    public static PlayedGame StartWithCampData()
    {
        using var plain = PlayedGame.Start();
        var fuel = FuelOf(plain);
        Convert(plain, fuel);
        var factory = CampBuilding(CampFactory, fuel, plain.Entity(Kind).Get<OrderListMetaBeh>()!);
        var plot = CampBuilding(CampPlot, new NextBuildingAfterUpgrade { GameItem = factory });
        var db = new DbSystem([.. plain.Get<IDb>().GetEntities(), factory, plot, CampBuilding(Camp), CampBuilding(CampPlant)]);
        return PlayedGame.Start(new() { Prepare = services => services.Substitute<IDb>(db) });
    }

    /// <summary>With three open slots and one for sale.</summary>
    public static GenerationSlotsComponent BuildRecyclingPlant(this PlayedGame game)
    {
        var slots = new SlotListMetaBeh();
        for (int i = 0; i < 4; i++) slots.Items.Add(new() { CurrencyGameItem = game.Entity("banknotes"), Count = i < 3 ? 0 : SlotPrice, SortNumber = i });
        Convert(game, slots, GameConst.EVENT_SLOT_PRODUCTION_TAG_ID);
        return game.Component<GenerationSlotsComponent>(game.Build(Kind));
    }

    public static IdleGenerationComponent BuildToyFactory(this PlayedGame game)
    {
        Convert(game, FuelOf(game), GameConst.IDLE_PRODUCTION_TAG_ID);
        return game.Component<IdleGenerationComponent>(game.Build(Kind));
    }

    static MaxFuelCapacityMetaBeh FuelOf(PlayedGame game) => new() { FuelEntity = game.Entity(Input), FuelCapacity = Capacity };

    static Entity CampBuilding(int id, params IBehavior[] records) => new()
    {
        Id = id,
        Tags = [new() { Id = GameConst.FESTIVAL_CAMP_TAG }],
        Behaviors = [new Building { Width = 4, Length = 5 }, .. records],
    };

    static void Convert(PlayedGame game, IBehavior work, params int[] tags)
    {
        for (int level = 1; level <= 2; level++)
        {
            var building = game.Entity($"{Kind}-{level}");
            building.Tags.RemoveAll(tag => tag.Id == GameConst.MANUFACTURING_BUILDING_TAG_ID);
            building.Tags.AddRange(tags.Select(id => new DbTag { Id = id }));
            building.Behaviors.Add(work);
            building.Behaviors.Add(new ContractAcceleration { GameItem = game.Entity("banknotes"), Count = 3 });
            building.Get<Building>()!.AdditionalParams.Clear();

            // Of two records of a kind the first counts.
            building.Get<OrderListMetaBeh>()!.Items[0].GameItem.Behaviors.InsertRange(0,
            [
                new Generation { Interval = level == 1 ? 600 : 480 },
                new RequirementItems { Items = [new() { GameItem = game.Entity(Input), Count = InputCount }] },
                new Drop { Items = [new() { GameItem = game.Entity(Output), Count = level + 1, Chance = 1 }] },
            ]);
        }
    }
}
