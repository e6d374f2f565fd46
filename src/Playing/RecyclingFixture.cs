namespace Ostrevia.Playing;

/// <summary>Makes recycling buildings of the canteen kitchen in one game's database, for lack of a running event. They turn wool into silk.</summary>
public static class RecyclingFixture
{
    public const string Kind = "canteen-kitchen", Input = "wool", Output = "silk";
    public const int InputCount = 2, Capacity = 10, SlotPrice = 5;

    /// <summary>With three open slots and one for sale.</summary>
    public static GenerationSlotsComponent BuildRecyclingPlant(this PlayedGame game)
    {
        var slots = new SlotListMetaBeh();
        for (int i = 0; i < 4; i++) slots.Items.Add(new() { CurrencyGameItem = game.Entity("banknotes"), Count = i < 3 ? 0 : SlotPrice, SortNumber = i });
        return game.Component<GenerationSlotsComponent>(Build(game, slots, GameConst.EVENT_SLOT_PRODUCTION_TAG_ID));
    }

    public static IdleGenerationComponent BuildToyFactory(this PlayedGame game) =>
        game.Component<IdleGenerationComponent>(Build(game, new MaxFuelCapacityMetaBeh { FuelEntity = game.Entity(Input), FuelCapacity = Capacity }));

    static KeyObject Build(PlayedGame game, IBehavior work, params int[] tags)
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

        return game.Build(Kind);
    }
}
