/*
 * Checks how loosely written keys lead to asset files, and how the asset store answers for missing
 * and built resources.
 */
namespace Ostrevia.Engine.Tests;

public class AssetTests
{
    [Theory]
    [InlineData("Images/i15[i15]", "things/i15.webp")]
    [InlineData("images/I15", "things/i15.webp")]
    [InlineData("Assets/Content/traffic/train_l.json", "train_l.json")]
    [InlineData("p550_anim_1", "p550_anim_1.txt")]
    [InlineData("ShopSettings/249", "ShopSettings/249.json")]
    [InlineData("WarehouseSettings/249", "WarehouseSettings/249.json")]
    [InlineData("nothing", null)]
    public void KeysLeadToFilesInWhateverWayTheyAreWritten(string key, string? expected)
    {
        string folder = Directory.CreateTempSubdirectory("assets").FullName;
        foreach (string file in (string[])["things/i15.webp", "train_l.json", "p550_anim_1.txt", "ShopSettings/249.json", "WarehouseSettings/249.json"])
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, file))!);
            File.WriteAllText(Path.Combine(folder, file), "");
        }

        string? found = new AssetIndex(folder).Find(key, []);
        // Windows separates folders with backslashes, so they are turned to match the expected
        // text.
        Assert.Equal(expected, found is null ? null : Path.GetRelativePath(folder, found).Replace('\\', '/'));
    }

    [Fact]
    public void AMissingPictureWarnsOnceAndABuilderMakesNewOnes()
    {
        // A fresh key cannot have been asked for, and warned about, by another test.
        string key = $"Images/{Guid.NewGuid()}";
        int warnings = 0;
        Log.Written += Count;
        Assert.Null(Assets.Picture(key));
        Assert.Null(Assets.Picture(key));
        Assert.Null(Assets.Build<Node>(key));
        Log.Written -= Count;
        // Three failed lookups of one key, two for a picture and one for a node, give a single
        // warning.
        Assert.Equal(1, warnings);

        Assets.Add(key, () => new View());
        // The builder runs again for each request, and a View asked for as a Label gives null.
        Assert.NotSame(Assets.Build<View>(key), Assets.Build<View>(key));
        Assert.Null(Assets.Build<Label>(key));

        void Count(LogEntry entry)
        {
            if (entry.Message == $"Resource was not loaded at {key}") warnings++;
        }
    }
}
