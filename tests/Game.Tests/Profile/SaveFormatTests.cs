/*
 * Pins the save format to recorded MessagePack bytes, written as hexadecimal text. AssertBytes
 * checks what the game writes, Read checks what it makes of shorter, longer or unknown records,
 * and FaultOf checks how it refuses broken ones. They share the options of ProfileSerializer, so a
 * change there or in the order of fields shows up here. Such a change would also affect cities
 * that players have already saved.
 */
using MessagePack;

namespace Ostrevia.Game.Tests;

public class SaveFormatTests
{
    [Fact]
    public void WritesTheRecordedBytes()
    {
        // Serialized as its interface, a value is wrapped in a pair of class number and fields: 92
        // opens the pair and D200000000 is the number 0 in full width. BuildingData below is
        // written as its own class and has no such pair.
        AssertBytes<IMapStorage>("92D2000000009290C2", new MapStorageV1());
        AssertBytes<IProfileId>("92D200000000DC001BC000C0C0C2CA00000000C0C000C2C2C2C2C200C000C200C200000000C2C2C2", new ProfileIdV1());
        // The values are chosen to need different widths: 128 becomes CC80, -33 becomes D0DF and
        // 70,000 becomes CE00011170.
        AssertBytes("98CC800093CA3F800000CA40000000CA4040000092D0DFCE000111700200C29192D20000000291C0", new BuildingData
        {
            KeyObjectID = 128,
            Position = (1, 2, 3),
            Tile = (-33, 70_000),
            Orientation = Orientation.Turn180,
            Components = [new GenerationComponentData()],
        });
        AssertBytes("96CF000000012A05F20005C3010207", new ContractData
        {
            FinishTime = 5_000_000_000,
            Duration = 5,
            Frozen = true,
            State = 1,
            TimeLeft = 2,
            TenderRewardCount = 7,
        });
        AssertBytes("94CD033C09000C", new OrderSlotData { EntityID = 828, StartUnixTime = 9, KeyObjectId = 12 });
        AssertBytes("9ACD1389C2C2C2C0C000000090", new OfferSaveData { EntityId = 5001 });
        AssertBytes("9381089201000000", new AdvStorageV1 { Items = { [AdvPlace.RetentionReward] = new() { Counter = 1 } } });
        // Values of events keep their type by their width: the int 1 is written as D2 with four
        // bytes, the long 1 as D3 with eight.
        AssertBytes("93C082A161D200000001A162D3000000000000000103", new AnalyticEvent { Data = new() { ["a"] = 1, ["b"] = 1L }, TableId = 3 });
        AssertBytes("92C000", new QuestData());
    }

    [Fact]
    public void ReadsRecordsOfOtherVersions()
    {
        // The building has two fields here, and those that are missing get their defaults.
        var map = (MapStorageV1)Read<IMapStorage>("92009191920102")!;
        var building = Assert.Single(map.Buildings);
        Assert.Null(building.Components);
        Assert.False(map.WereUnlockedBuildingsDefaultMigrate);

        // Unknown parts and surplus fields are skipped, and lists that are nil are empty.
        var components = Read<BuildingData>("980000" + "93000000" + "920000" + "0000C2" + "93920291C092090192D20000000392C0C3")!.Components!;
        // The numbers 2 and 3 are read in short and in full width alike. The unknown 9 becomes
        // null and keeps its place in the list.
        Assert.Equal([typeof(GenerationComponentData), null, typeof(UpgradeBuildingComponentData)], components.Select(component => component?.GetType()));
        var vehicle = Read<TransportData>("9702" + "960900010203CD05DC" + "C0C0C0C008");
        Assert.Equal((9, 3, 8), (vehicle.Properties.Health, vehicle.Properties.FuelUpgrade, vehicle.ID));
        Assert.Empty(Read<InventoryStorageV1>("91C0").Items);
        Assert.Null(Read<QuestData>("92C000").Tasks);
        Assert.Null(Read<IRoadsStorage>("920190"));

        var visits = Read<VisitStorageV1>("928081A13591912E");
        Assert.Equal([46L], visits.GuestClicks["5"].Clicks);
        Assert.False(visits.OwesClear);

        var data = Read<AnalyticEvent>("93C083A161D200000001A162D30000000000000001A1630703").Data!;
        // Assert.Equal tells the types apart: D2 gives an int, D3 a long, and a 7 in a single byte
        // comes back as a byte.
        Assert.Equal<object?>([1, 1L, (byte)7], data.Values);
    }

    [Theory]
    [InlineData("93D200000000929000C2", "Invalid Union data was detected. Type:global::Game.Pack.ProfileService.IInventoryStorage")]
    [InlineData("92009191C0", "typecode is null, struct not supported")]
    [InlineData("920091DD7FFFFFFF", "Attempted to read past the end of the stream.")]
    public void RefusesWhatMakesNoSense(string bytes, string message) => Assert.Equal(message, FaultOf<IInventoryStorage>(bytes));

    [Fact]
    public void RefusesARoadWithoutATile() => Assert.Equal("Data is Nil, ValueTuple can not be null.", FaultOf<IRoadsStorage>("92009191C0"));

    static void AssertBytes<T>(string expected, T value) =>
        Assert.Equal(
            expected,
            Convert.ToHexString(MessagePackSerializer.Serialize(value, ProfileSerializer.GetOptions(), TestContext.Current.CancellationToken)));

    static string FaultOf<T>(string bytes)
    {
        // MessagePack wraps a fault once for each level of nesting, so the innermost message is
        // the one that names the cause.
        Exception? exception = Assert.Throws<MessagePackSerializationException>(() => Read<T>(bytes));
        while (exception.InnerException is not null) exception = exception.InnerException;
        return exception.Message;
    }

    static T Read<T>(string bytes) =>
        MessagePackSerializer.Deserialize<T>(Convert.FromHexString(bytes), ProfileSerializer.GetOptions(), TestContext.Current.CancellationToken);
}
