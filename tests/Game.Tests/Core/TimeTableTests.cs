/*
 * Checks how the timetable service turns a server answer into past, present and future entries and
 * keeps them current. The service runs on a fake network and a staged clock, so each test decides
 * when an answer arrives and when time passes. The usual path is Load, then an answer, then a look
 * at the service's entries or at the storage. The constructor subscribes to both change events,
 * which write into one shared list, so that the order of events can be compared too.
 */
using MessagePack;

namespace Ostrevia.Game.Tests;

public class TimeTableTests
{
    readonly TimedStage _timed = new();
    readonly FakeNetwork _network = new();
    readonly TimeTableStorageV1 _storage = new();
    readonly TimeTableService _service;
    readonly List<string> _seen = [];

    public TimeTableTests()
    {
        _service = new TimeTableService(_storage, _network, _timed.Clock);
        _service.OnAllTimeTableDataChange += () => _seen.Add("new");
        _service.OnTimetableDataChange += data => _seen.Add($"{data.Timetable.id} {data.TimePeriodType}");
        _timed.Clock.Enable();
    }

    [Fact]
    public async Task WindowsOpenAndCloseOnTime()
    {
        Assert.Equal(LoadingState.Loaded, await _service.Load());
        Assert.Empty(_service.GetAllTimetableData());
        // Load has already finished with an empty timetable, so loading does not wait for the
        // server. The bare 7 is no entry and is dropped without spoiling its neighbours.
        _network.Answer($$"""{ "timetable": [{{Entry(1, -20, -10)}}, {{Entry(2, -5, 5)}}, {{Entry(3, 4, 8)}}, 7] }""");
        Assert.Equal(["1 past", "2 present", "3 future"], Entries());

        // Within these 12 seconds entry 3 opens at 4, entry 2 closes at 5 and entry 3 closes at 8,
        // which gives the order below.
        _timed.Play(12);
        Assert.Equal(["new", "3 present", "2 past", "3 past"], _seen);
        Assert.Equal(["1 past", "2 past", "3 past"], Entries());
    }

    [Fact]
    public void EachPauseBringsANewTimetableUnlessTheServerFails()
    {
        _service.Load();
        Answer($$"""{ "timetable": [{{Entry(1, -5, 50)}}] }""");
        Pause();
        // An answer that cannot be read leaves the earlier timetable in place, whereas the valid
        // but empty object further down clears both the entries and the save.
        Answer("no connection");
        Assert.Equal(["1 present"], Entries());
        Pause();
        Answer($$"""{ "timetable": [{ "id": "not a number" }] }""");
        Assert.Single(_storage.TimeTableSaveData);
        Pause();
        Answer("{ }");
        Assert.Empty(Entries());
        Assert.Empty(_storage.TimeTableSaveData);
    }

    [Theory]
    [InlineData("""  "version": "0.9" """, true)]
    [InlineData("""  "version": "1.0" """, true)]
    [InlineData("""  "version": "1.0.0.0" """, true)]
    [InlineData("""  "version": "1.0.1" """, false)]
    [InlineData("""  "version": "99.0" """, false)]
    [InlineData("""  "version": "soon" """, false)]
    [InlineData("""  "version": "", "platform": "" """, true)]
    [InlineData("""  "platform": "1" """, true)]
    [InlineData("""  "platform": "2" """, false)]
    [InlineData("""  "platform": "desk" """, false)]
    public void AnEntryMaySuitOnlySomeGames(string limits, bool suits)
    {
        _service.Load();
        // The slice cuts off the closing brace of the entry so that the limits can be added before
        // a new one.
        _network.Answer($$"""{ "timetable": [{{Entry(1, -5, 50)[..^1]}}, {{limits}} }] }""");
        Assert.Equal(suits ? 1 : 0, _service.GetAllTimetableData().Count);
        // An entry that does not suit this game is hidden from the list but still saved.
        Assert.Single(_storage.TimeTableSaveData);
    }

    [Fact]
    public void AnEndlessTimetableMakesNoSaveThatIsTooLargeToLoad()
    {
        _service.Load();
        // Over a million characters in each text and as many empty entries would far exceed the
        // limit of 1 << 20 bytes checked below.
        string text = new('1', 1 << 20), empty = string.Concat(Enumerable.Repeat(", {}", 1 << 20));
        _network.Answer($$"""{ "timetable": [{ "version": "{{text}}" }, { "platform": "{{text}}" }, {{Entry(1, -5, 50)}}{{empty}}] }""");
        Assert.Equal("1 present", Entries().First());
        int size = MessagePackSerializer.Serialize(_storage, ProfileSerializer.GetOptions(), TestContext.Current.CancellationToken).Length;
        Assert.InRange(size, 1, 1 << 20);
    }

    IEnumerable<string> Entries() => _service.GetAllTimetableData().Select(data => $"{data.Timetable.id} {data.TimePeriodType}");

    static string Entry(int id, int start, int finish)
    {
        long now = TimedStage.Start.ToUnixTimeSeconds();
        return $$"""{ "id": {{id}}, "timestart": {{now + start}}, "timefinish": {{now + finish}}, "entity_type": 1, "entity_id": 5, "color": 0}""";
    }

    void Answer(string json)
    {
        _network.Answer(json);
        // A frame of no length lets the service take up the answer without moving the clock.
        _timed.Stage.Frame(0);
    }

    void Pause()
    {
        _timed.Minimise(true);
        _timed.Minimise(false);
    }
}
