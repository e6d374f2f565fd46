using Ostrevia.Engine;

namespace Ostrevia.ContentBuilder.Tests;

public sealed class ContentTests
{
    [Fact]
    public void TheContentBreaksNoRule()
    {
        var content = new Content(Repository.Content);
        RuleSet.CheckAll(content);
        Assert.Empty(content.Problems.Lines);
        var world = new World(content.Database.ToJson());
        var reach = new Reach(world);
        foreach (var e in world.Entities) Console.WriteLine($"{(reach[e] == Reach.Never ? "never" : reach[e])}\t{e}\t{string.Join(",", e.Tags.Select(t => t.Name))}");
    }
}

static class Repository
{
    public static string Content { get; } = Find();

    static string Find()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Ostrevia.slnx"))) folder = folder.Parent!;
        return Path.Combine(folder.FullName, "content");
    }
}
