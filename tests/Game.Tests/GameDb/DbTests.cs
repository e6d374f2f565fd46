/*
 * Feeds DbSystem with small databases in JSON and checks what it indexes, what it skips and what
 * it refuses. Row and Json build the text in the form that ReadDb expects, with the behaviors of
 * an entity as JSON inside a string. City is the shared sound example, whose odd entries must be
 * skipped without failing the read. Broken databases must throw and leave IsDbRead false.
 */
using System.Text;
using System.Text.Json;

namespace Ostrevia.Game.Tests;

public class DbTests
{
    /// <summary>
    /// Hangar 5 mixes usable records with ones to skip: ids 0 and 900 and the bare number 7. The
    /// links (404, 2) and (5, 404) name an entity and a tag that do not exist. Rows 6, 30 and 31
    /// cover three ways to have no behaviors: an empty string, null and an empty list.
    /// </summary>
    static readonly string City = Json(
        [
            Row(5, "Hangar", """[{"id":8,"itemId":6},{"id":0},{"id":900},7,{"id":1,"interval":30},{"id":1,"interval":60}]"""),
            Row(6, "Large hangar", ""),
            Row(30, "Small aircraft"),
            Row(31, "Large aircraft", "[]"),
            Row(48, "Any aircraft may fly this"),
            Row(49, "Only the large one", """[{"id":16,"items":[{"id":31}]}]"""),
        ],
        (5, 103), (30, 2), (31, 2), (48, 86), (49, 86), (404, 2), (5, 404), (5, 549));

    [Fact]
    public void AnEncipheredDatabaseIsReadAndIndexed()
    {
        var cipher = new CryptoSystem([.. Enumerable.Range(0, 16).Select(i => (byte)i)]);
        string asset = cipher.EncodeUtf8InBase64(City);
        // The same text gives a different result at each encoding, so the test can only compare
        // what comes back from decoding.
        Assert.NotEqual(asset, cipher.EncodeUtf8InBase64(City));

        var db = new DbSystem();
        db.ReadDb(cipher.DecodeUtf8FromBase64(asset));

        var hangar = db.GetEntitiesById(5)!;
        Assert.True(db.IsDbRead);
        Assert.Null(db.GetEntitiesById(404));
        Assert.Equal([103, 549], hangar.Tags.Select(tag => tag.Id));
        Assert.Same(db.GetEntitiesById(6), hangar.Get<NextBuildingAfterUpgrade>()!.GameItem);
        Assert.Equal([30, 60], hangar.GetAll<Generation>().Select(record => record.Interval));
        Assert.Equal([30, 31], db.GetEntitiesByTagId(2).Select(entity => entity.Id));
        // Tags without entities share one list, so a lookup that finds nothing creates none.
        Assert.Same(db.GetEntitiesByTagId(1), db.GetEntitiesByTagId(3));
    }

    [Fact]
    public void FlightsWithoutAListAreOpenToAllAircraft()
    {
        var db = Read(City);
        var index = db.AircraftsFlightContainer;

        // Flight 48 has no list and so takes both aircraft; flight 49 names 31 alone. The index
        // must agree in the other direction, and building 5, being no aircraft, has no flights.
        Assert.Equal([30, 31], Ids(index.GetAircraftsByFlight(db.GetEntitiesById(48))));
        Assert.Equal([31], Ids(index.GetAircraftsByFlight(db.GetEntitiesById(49))));
        Assert.Equal([48], Ids(index.GetFlightsByAircraft(db.GetEntitiesById(30))));
        Assert.Equal([48, 49], Ids(index.GetFlightsByAircraft(db.GetEntitiesById(31))));
        Assert.Empty(index.GetFlightsByAircraft(db.GetEntitiesById(5)));
    }

    /// <summary>
    /// The first text only describes the fault and becomes the name of the rows. A case with its
    /// own JSON ignores the numbers; the others get two rows, and only entity 48 is tagged as a
    /// flight.
    /// </summary>
    [Theory]
    [InlineData("no such list", "{}")]
    [InlineData("an id twice", null, 5, 5)]
    [InlineData("a flight for a building", null, 5, 48, """[{"id":16,"items":[{"id":5}]}]""")]
    [InlineData("records that are no list", null, 5, 6, "{}")]
    [InlineData("a record of a wrong type", null, 5, 6, """[{"id":1,"interval":"60"}]""")]
    public void BrokenDatabasesAreRefused(string fault, string? json, int first = 0, int second = 0, string records = "")
    {
        var db = new DbSystem();
        json ??= Json([Row(first, fault), Row(second, fault, records)], (48, 86));

        Assert.ThrowsAny<Exception>(() => db.ReadDb(Encoding.UTF8.GetBytes(json)));
        Assert.False(db.IsDbRead);
    }

    [Fact]
    public void TheWordListHasNoEmptyWord()
    {
        var db = new DbSystem();
        // Cutting at the commas gives five parts. Blanks and line breaks at the ends are trimmed,
        // which leaves two parts empty to be dropped, while the blank inside "two words" stays.
        db.ReadProfanityFilter(" one, two words ,, three,\n");
        Assert.Equal(["one", "two words", "three"], db.GetProfanityFilterListEn());
    }

    [Fact]
    public void TwoThousandEntitiesAreFoundWithoutGarbage()
    {
        // One chance is a number and the other a text, and both are read, although an interval
        // written as text is refused.
        const string Records =
            """[{"id":9,"width":2,"length":3},{"id":3,"items":[{"id":5,"count":1,"chance":1},{"id":6,"count":2,"chance":"0.5"}]},{"id":1,"interval":9}]""";
        string json = Json(
            [.. Enumerable.Range(5, 2000).Select(id => Row(id, "Building", Records))],
            [.. Enumerable.Range(5, 2000).Select(id => (id, id % 50))]);
        var db = Read(json);

        int Look(int times)
        {
            int sum = 0;
            for (int i = 0; i < times; i++)
                foreach (var entity in db.GetEntitiesByTagId(i % 50)) sum += db.GetEntitiesById(entity.Id)!.Get<Drop>()!.Items.Count;
            return sum;
        }

        // The first round lets one-time work happen before the measurement. The second must then
        // not allocate a single byte on this thread.
        Look(50);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Look(50);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    static DbSystem Read(string json)
    {
        var db = new DbSystem();
        db.ReadDb(Encoding.UTF8.GetBytes(json));
        return db;
    }

    static IEnumerable<int> Ids(List<Entity> entities) => entities.Select(entity => entity.Id);

    static object Row(int id, string name, string? behavior = null) => new { id, sortnum = id, name, behavior };

    /// <summary>
    /// A tag is written once for each of its links, so the tag list may repeat an id; for entities
    /// that is an error. Tag 404 is left out on purpose, to give links without a target.
    /// </summary>
    static string Json(object[] entities, params (int Entity, int Tag)[] links) => JsonSerializer.Serialize(new
    {
        entity = entities,
        tag = links.Where(link => link.Tag != 404).Select(link => new { id = link.Tag, name = $"tag {link.Tag}" }),
        link_entity_tag = links.Select(link => new { entity_id = link.Entity, tag_id = link.Tag }),
    });
}
