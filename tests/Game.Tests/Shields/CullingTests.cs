/*
 * Checks how objects are found and shown by position. The quadtree is compared with a plain search
 * over a list, and the two culling groups are driven frame by frame with an area in view. Item
 * serves them all: it has a position for the tree and writes "show" or "hide" into the list that
 * acts as its culler.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

public sealed class CullingTests
{
    /// <summary>
    /// Near holds the point (5, 5) and Far the point (105, 105).
    /// </summary>
    static readonly Rect Map = new(-500, -500, 1000, 1000), Near = new(0, 0, 10, 10), Far = new(100, 100, 10, 10);

    [Fact]
    public void TheTreeFindsWhatAPlainSearchFindsThoughItemsCrowdMoveAndGo()
    {
        var random = new Random(3);
        var tree = new QuadTree<Item>(Map);
        // Forty items share one point, so no split can part them.
        var crowd = Enumerable.Range(0, 40).Select(_ => new Item(5, 5));
        List<Item> items = [.. crowd, .. Enumerable.Range(0, 500).Select(_ => new Item(Coordinate(), Coordinate()))];
        Assert.All(items, item => Assert.True(tree.Insert(item)));
        // The right edge is outside: -500 + 1000 = 500 is refused.
        Assert.False(tree.Insert(new(500, 0)));

        // The tree is not told of these moves. Remove must still find the first fifty, and
        // inserting the other fifty again must not leave them in twice.
        foreach (var item in items[20..120]) item.Position = new(Coordinate(), Coordinate());
        Assert.All(items[20..70], item => Assert.True(tree.Remove(item)));
        items[70..120].ForEach(item => tree.Insert(item));
        items.RemoveRange(20, 50);

        foreach (var area in Enumerable.Range(0, 50).Select(_ => new Rect(Coordinate(), Coordinate(), 250, 125)).Append(Map).Append(Near))
        {
            List<Item> found = [];
            tree.Query(area, found.Add);
            // The order of results is free, so they are sorted by list index; a missing or doubled
            // item still fails.
            Assert.Equal(items.FindAll(item => area.Contains(item.Position)), found.OrderBy(items.IndexOf));
        }

        // Many coordinates lie on the lines along which the tree splits.
        float Coordinate() => random.Next(-32, 32) * 15.625f;
    }

    [Fact]
    public void AStandingItemIsShownOnceAndIsFoundWhereItWasMovedTo()
    {
        List<string> calls = [];
        var group = new QuadTreeCameraCullingGroup<Item, List<string>>(calls, Map);
        var item = new Item(5, 5) { MovesTo = new(105, 105) };
        group.Add(item);
        group.Redraw(Near);
        group.Redraw(Near);
        Assert.Equal(["show"], calls);

        group.Refresh();
        group.Redraw(Near);
        group.Redraw(Far);
        Assert.Equal(["show", "hide", "show"], calls);
    }

    /// <summary>
    /// Frames in view must follow one another: "++-++" reaches two, starts again and never shows
    /// the item, while one frame out of view hides a shown one.
    /// </summary>
    [Theory]
    [InlineData("++-++", "")]
    [InlineData("+++++", "show")]
    [InlineData("+++--++", "show hide")]
    [InlineData("+++-+++", "show hide show")]
    public void AMovingItemIsShownInItsThirdFrameInView(string frames, string expected)
    {
        List<string> calls = [];
        var group = new DynamicCameraCullingGroup<Item, List<string>>(calls, _ => true);
        group.Add(new(5, 5));
        foreach (char frame in frames)
        {
            group.Redraw(frame is '+' ? Near : Far);
            group.Refresh();
        }

        Assert.Equal(expected, string.Join(' ', calls));
    }

    sealed class Item(float x, float y) : ICullableObject<List<string>>
    {
        public Vector2 Position { get; set; } = new(x, y);
        public Vector2? MovesTo { get; init; }

        public void Show(List<string> culler) => culler.Add("show");
        public void Hide(List<string> culler) => culler.Add("hide");
        public void Refresh() => Position = MovesTo ?? Position;
    }
}
