using System.Text;

namespace Ostrevia.ContentBuilder.Tests;

public sealed class AssetTests
{
    readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("assets");

    /// <summary>What authors write in short must be complete when it reaches the game.</summary>
    [Fact]
    public void TheGameReadsWhatWasWritten()
    {
        new Content(Repository.Content).Write(_folder.FullName);
        var cipher = new CryptoSystem(Convert.FromBase64String(Read(CryptoSystem.KeyAsset)));
        var db = new DbSystem();
        db.ReadDb(cipher.DecodeUtf8FromBase64(Read("db_entity")));
        string russian = Encoding.UTF8.GetString(cipher.DecodeUtf8FromBase64(Read("localize_Russian")));

        var diner = db.GetEntitiesById(GameConst.DINER_ENTITY_ID)!;
        Assert.Equal(90, diner.Get<Generation>()!.Interval);
        Assert.Equal((GameConst.SOFT_ID, 16, 1f), diner.Get<Drop>()!.Items.Select(line => (line.GameItem.Id, line.Count, line.Chance)).Single());

        // The levels of a family share what they do not say themselves, and follow one another.
        var second = diner.Get<NextBuildingAfterUpgrade>()!.GameItem;
        Assert.Equal((1, 1, 2), (second.Get<Building>()!.Width, second.Get<Building>()!.Length, second.Get<Building>()!.Level));
        Assert.Equal("Diner", second.Name);

        // A stand is sold in the shop while its site waits, for the levels that the tower asks for.
        var stand = db.GetEntitiesById(GameConst.THIRD_AIRCRAFT_PARKING_ID)!;
        Assert.Equal(["PlayerLevel MoreOrEqual 7", "BuildingBuilt Equal 357", "BuildingBuilt MoreOrEqual 356", "BuildingBuilt MoreOrEqual 5605"],
            stand.Get<AccessibilityConditions>()!.Conditions.Select(condition => $"{condition.ConditionId} {condition.Operator} {condition.Value}"));

        // Large aircraft land from the third level of a runway on, and a flight's list can begin with one of them.
        Assert.Equal(
            [false, false, true, true],
            World.Levels(db.GetEntitiesById(GameConst.LEFT_RUNWAY_ID)!).Select(runway => runway.GetGroup().Any(plane => plane.Name == "Coast Albatross")));
        Assert.Equal("Kingfisher", db.GetEntitiesById(5808).GetGroup().First().Name);

        Assert.Contains("\"n56\":\"Кафе\"", russian);
        Assert.Contains("\"d56\":\"Блинчики", russian);
    }

    string Read(string asset) => File.ReadAllText(Path.Combine(_folder.FullName, $"{asset}.txt"));
}
