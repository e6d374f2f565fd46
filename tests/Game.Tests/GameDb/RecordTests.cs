/*
 * Checks that records read their fields from parsed JSON, write the same fields back and refuse
 * malformed data. The round trip builds its input from each kind's own layout through Filled,
 * while the other tests send hand-written JSON through Read or Map. Entity ids are looked up in
 * the shared Resolver, which knows just 7 and 218, so the expected links and gaps rest on those
 * two ids.
 */
using System.Text.Json;

namespace Ostrevia.Game.Tests;

public class RecordTests
{
    static readonly Resolver Entities = new();

    public static TheoryData<BehaviorsType> Kinds => [.. RecordKind.All.Select(kind => kind.Id)];

    [Theory, MemberData(nameof(Kinds))]
    public void EachKindReadsWhatItWrites(BehaviorsType id)
    {
        var record = RecordKind.Create(id)!;
        var data = Filled(RecordKind.Of(record.GetType()).Layout);

        record.Deserialize(data, Entities);
        var written = record.Serialize();

        // The record writes its kind under id although the input for Deserialize need not hold it,
        // so the expected data gets it here.
        data["id"] = (long)id;
        Assert.Equal(Text(data), Text(written));
        // Filled writes 7 under entity keys, so a link to 7 is expected exactly when the layout
        // has a required entity key at some depth. A link to 8 would mean that some other number
        // was taken for an entity.
        Assert.Equal(RecordKind.Of(record.GetType()).Layout.Keys.Any(NamesAnEntity), record.HasLinksTo(new Entity { Id = 7 }));
        Assert.False(record.HasLinksTo(new Entity { Id = 8 }));
    }

    /// <summary>
    /// The sequences are compared in order, so RecordKind.All must follow the enum's ascending
    /// values as well as cover them.
    /// </summary>
    [Fact]
    public void AllKindsHaveAClass() =>
        Assert.Equal(Enum.GetValues<BehaviorsType>().Where(id => id is not BehaviorsType.None), RecordKind.All.Select(kind => kind.Id));

    /// <summary>
    /// Numbers up to 1 are fractions and larger ones are percentages, capped at 1: 50 gives 0.5,
    /// "1.5" gives 0.015 and "150" gives 1. A plain 1 is on the fraction side and means certain,
    /// not one percent.
    /// </summary>
    [Theory]
    [InlineData("\"0.5\"", 0.5f)]
    [InlineData("50", 0.5f)]
    [InlineData("\"50\"", 0.5f)]
    [InlineData("1", 1f)]
    [InlineData("\"1.5\"", 0.015f)]
    [InlineData("\"150\"", 1f)]
    public void AChanceIsAFractionOrAPercentage(string written, float chance) =>
        Assert.Equal(chance, Read<Drop>($$"""{"items":[{"id":7,"chance":{{written}}}]}""").Items[0].Chance);

    [Fact]
    public void AConditionalDropKnowsNoPercentages()
    {
        var drop = Read<DropConditionalMetaBeh>("""
            {"items":[{"id":7,"count":3,"chance":"50","list_of_conditions":[{"conditionName":2,"operator":1,"value":"12,15"}]},
                      {"id":7,"chance":50,"list_of_conditions":[]}]}
            """);

        // Unlike in Drop, the text "50" stays 50 here and the bare number 50 reads as 0.
        Assert.Equal([50, 0], drop.Items.Select(item => item.DropItem.Chance));
        Assert.Equal(3, drop.Items[0].DropItem.Count);
        Assert.True(drop.HasLinksTo(new Entity { Id = 15 }));
        Assert.False(drop.HasLinksTo(new Entity { Id = 1 }));
    }

    [Fact]
    public void ListsAreSortedAndLeaveOutUnknownEntities()
    {
        var page = Read<StorePage>("""
            {"items":[{"goods_id":7,"cur_id":7,"count":3,"sortNumber":30},{"goods_id":404,"cur_id":7,"sortNumber":"not read"},
                      {"goods_id":7,"cur_id":7,"count":1,"sortNumber":10},{"goods_id":7,"cur_id":7,"count":2,"sortNumber":10}]}
            """);
        // Rows follow sortNumber (10, 10, 30), and the two equal rows come out as they were
        // written. The row with goods 404 is dropped, so the text in its sortNumber does no harm.
        Assert.Equal([1, 2, 3], page.Items.Select(item => item.Count));

        Assert.Null(Read<ItemsGroup>("""{"items":[5,{"id":404}]}""").Items.Single().GameItem);
        // A row without an id falls back to entity 218, which is why the Resolver has to know it.
        Assert.Equal(218, Read<RequirementItems>("""{"items":[{}]}""").Items.Single().GameItem.Id);
    }

    [Theory]
    [InlineData(BehaviorsType.ItemsGroup, "{}")]
    [InlineData(BehaviorsType.ItemsGroup, """{"items":null}""")]
    [InlineData(BehaviorsType.Quest, "{}")]
    [InlineData(BehaviorsType.RequirementItems, """{"items":[5]}""")]
    [InlineData(BehaviorsType.Generation, """{"interval":"60"}""")]
    [InlineData(BehaviorsType.OfferCard, """{"timerVisibility":1}""")]
    [InlineData(BehaviorsType.OfferBankPageReplacement, """{"timerVisibility":true}""")]
    [InlineData(BehaviorsType.Drop, """{"items":[{"id":7,"chance":0.5}]}""")]
    [InlineData(BehaviorsType.AccessibilityConditions, """{"items":[{"conditionName":2,"operator":1,"value":"3,,5"}]}""")]
    public void BrokenDataIsRefused(BehaviorsType id, string json) =>
        Assert.ThrowsAny<Exception>(() => RecordKind.Create(id)!.Deserialize(Map(json), Entities));

    [Theory]
    [InlineData("""{"conditionName":2,"operator":1,"value":"3,5,8"}""", GameConditionType.BuildingBuilt, new[] { 3, 5, 8 }, 3)]
    [InlineData("""{"conditionId":1,"operator":2,"value":" 12 "}""", GameConditionType.PlayerLevel, new[] { 12 }, 12)]
    [InlineData("""{"conditionName":1,"operator":2,"value":"ten"}""", GameConditionType.PlayerLevel, new int[0], -1)]
    [InlineData("""{"conditionName":9,"operator":2,"value":"1.2.0"}""", GameConditionType.MinGameVersion, new int[0], -1)]
    public void ConditionsHoldTheirNumbers(string json, GameConditionType type, int[] values, int first)
    {
        // The two leading rows lack a condition type and must be left out, or Single would throw.
        var condition = Read<AccessibilityConditions>($$"""{"items":[{"operator":1,"value":12},{"value":"12"},{{json}}]}""").Conditions.Single();

        Assert.Equal(type, condition.ConditionId);
        // Text without whole numbers, such as "ten" or "1.2.0", leaves Values empty, and
        // ValueIntFirst is then -1.
        Assert.Equal(values, condition.Values);
        Assert.Equal(first, condition.ValueIntFirst);
    }

    static T Read<T>(string json) where T : Record, new()
    {
        var record = new T();
        record.Deserialize(Map(json), Entities);
        return record;
    }

    static Dictionary<string, object?> Map(string json) => (Dictionary<string, object?>)PlainJson.Parse(json)!;

    /// <summary>
    /// Sorts the top level alone; rows inside lists must come back with their keys in the order
    /// Filled gave them.
    /// </summary>
    static string Text(Dictionary<string, object?> data) => JsonSerializer.Serialize(data.OrderBy(pair => pair.Key, StringComparer.Ordinal));

    static bool NamesAnEntity(RecordKey key) => key.Form is JsonForm.Entity && !key.Json.Optional || key.Items?.Keys.Any(NamesAnEntity) is true;

    /// <summary>A record with every key once, each with a value of its own form.</summary>
    static Dictionary<string, object?> Filled(RecordLayout layout) => layout.Keys.ToDictionary(key => key.Name, object? (key) => key.Form switch
    {
        JsonForm.Whole or JsonForm.WholeOrFraction => 5L,
        JsonForm.Truth => true,
        JsonForm.Flag => 1L,
        JsonForm.Fraction or JsonForm.FractionOrWhole or JsonForm.Chance => "0.25",
        JsonForm.Entity => 7L,
        JsonForm.Choice => (long)Enum.GetValuesAsUnderlyingType(key.Choices!).Length - 1,
        JsonForm.List => new List<object?> { Filled(key.Items!) },
        _ => "1.0",
    });

    sealed class Resolver : IResolver
    {
        readonly Entity[] _known = [new() { Id = 7 }, new() { Id = 218 }];

        public Entity? GetEntityById(int entityId) => _known.FirstOrDefault(entity => entity.Id == entityId);
    }
}
