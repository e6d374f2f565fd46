/*
 * Checks scrolling by call, by drag and by wheel, pages that snap into place, and lists that make
 * cards only where they are seen. Show gives a list its size of 400 by 400, adds it to the canvas
 * and runs one frame, so that its lengths are known before a test reads or scrolls it. Hands then
 * drags or turns the wheel and waits while the motion goes on. Most expected offsets are sums of
 * cards 100 wide.
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public sealed class ScrollViewTests : IDisposable
{
    readonly Stage _stage = new();
    readonly RootCanvas _root;
    readonly Hands _hands;

    public ScrollViewTests()
    {
        _root = _stage.Root.Add(new RootCanvas());
        _hands = new Hands(_stage);
    }

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// Element 5 goes to (5 - 2) * 100 = 300. Element 1 would be before the start and gives 0,
    /// element 9 is held at the longest offset of 1000 - 400 = 600, and an element that doesn't
    /// exist gives 0. Three cards fit into the view and can't scroll.
    /// </summary>
    [Theory]
    [InlineData(10, 5, 300)]
    [InlineData(10, 1, 0)]
    [InlineData(10, 9, 600)]
    [InlineData(10, 30, 0)]
    [InlineData(3, 2, 0)]
    public void ScrollingToAnElementLeavesTwoBeforeItInView(int count, int element, float offset)
    {
        var list = Show(new ScrollView(Cards(count)));

        // This motion would end at 500. The second call has to replace it.
        list.ScrollTo(7);
        list.ScrollTo(element);
        _hands.Wait(0.2f);

        Assert.Equal(new(offset, 0), list.Offset);
    }

    /// <summary>
    /// The content is 0.01 wider than the view, which counts as no length to scroll.
    /// </summary>
    [Fact]
    public void ADifferenceThatComesFromRoundingIsNothingToScroll() =>
        Assert.Equal(Vector2.Zero, Show(new ScrollView(new View { Size = new(400.01f, 100) })).Longest);

    [Fact]
    public void ElementsThatAreSwitchedOffDoNotCountAndAReversedListStartsWithTheLast()
    {
        var cards = Cards(12);
        ((View)cards.Children[0]).Active = false;
        var list = Show(new ScrollView(cards) { ElementsBefore = 0 });
        list.ScrollTo(3);
        _hands.Wait(0.2f);
        // Three cards that are switched on come before this one, which makes 300. Counting the
        // hidden card would give 200.
        Assert.Equal(300, list.Offset.X);

        cards.Reversed = true;
        list.ScrollTo(8);
        _hands.Wait(0.2f);
        // Eleven cards are on, and in reverse order element 8 has only 10 and 9 before it.
        Assert.Equal(200, list.Offset.X);
    }

    [Fact]
    public void ADragMovesTheContentGoesOnAndComesBackFromBehindTheEnd()
    {
        var list = Show(new ScrollView(Cards(10)));
        var heard = new List<bool>();
        list.DragChanged += heard.Add;

        _hands.Drag(list, new(-150, 0), seconds: 0.1f);
        // The release doesn't stop the content: it goes on with the speed of the drag, and the
        // next check finds it further along.
        Assert.InRange(list.Offset.X, 150, 200);
        _hands.Wait(1);
        Assert.InRange(list.Offset.X, 200, 600);
        Assert.Equal([true, false], heard);

        _hands.Drag(new Vector2(960, 540), new(960 + 1500, 540));
        // The content follows the pointer past its start while it is dragged, and returns to 0 by
        // itself after the release.
        Assert.True(list.Offset.X < -50);
        _hands.Wait(2);
        Assert.Equal(Vector2.Zero, list.Offset);
    }

    [Fact]
    public void TheWheelMovesTheInnerListWhileItHasSomewhereToGo()
    {
        var inner = new ScrollView(Cards(10)) { Size = new(400, 100) };
        var fitting = new ScrollView(Cards(2)) { Size = new(400, 100) };
        var outer = Show(new ScrollView(new Column(inner, fitting, new View { Size = new(400, 900) })) { Direction = ScrollDirection.Vertical });

        _hands.Wheel(inner, -1);
        _hands.Wait(0.3f);
        // One notch moves 160 points, and only the inner list takes it.
        Assert.Equal((160, 0), (inner.Offset.X, outer.Offset.Y));

        // This list fits into its view, so the notch goes on to the outer one.
        _hands.Wheel(fitting, -1);
        _hands.Wait(0.3f);
        Assert.Equal(160, outer.Offset.Y);
    }

    [Fact]
    public void ContentThatShrinksDoesNotLeaveTheViewEmpty()
    {
        var cards = Cards(10);
        var list = Show(new ScrollView(cards));
        list.Offset = list.Longest;
        // Part is the share of the longest offset: 600 of 600 across, and nothing to scroll
        // downwards.
        Assert.Equal(new(1, 0), list.Part);

        for (int i = 0; i < 4; i++) ((View)cards.Children[i]).Active = false;
        _stage.Frame(0.01f);
        // Six cards are left, so the longest offset falls from 600 to 200 and takes the view with
        // it. With two cards it becomes 0.
        Assert.Equal(200, list.Offset.X);

        for (int i = 4; i < 8; i++) ((View)cards.Children[i]).Active = false;
        _stage.Frame(0.01f);
        Assert.Equal(0, list.Offset.X);
    }

    [Fact]
    public void PagesSnapToTheNearestAndReportItOnceAtRest()
    {
        var pages = new PagedScrollView(new Row(Page(), Page(), Page()));
        Show(pages);
        var heard = new List<int>();

        // 190 is less than half of a page of 400, so the view goes back to page 0. The listener is
        // added after the release and hears only the report at rest.
        _hands.Drag(pages, new(-190, 0));
        pages.PageShown += heard.Add;
        _hands.Wait(2);
        Assert.Equal([0], heard);

        _hands.Drag(pages, new(-210, 0));
        // At the release Page is still 0, but the listener has already been told 1. At rest it is
        // told once more, which the cleared list shows.
        Assert.Equal((0, 1), (pages.Page, heard[^1]));
        heard.Clear();
        _hands.Wait(2);
        Assert.Equal([1], heard);
        Assert.Equal((1, 400), (pages.Page, pages.Offset.X));

        pages.Content.Add(Page());
        pages.Width = 300;
        _stage.Frame(0.01f);
        // The pages share the longest offset evenly: 4 * 400 - 300 = 1300 over three steps puts
        // page 1 at 1300 / 3.
        Assert.Equal((1, 1300 / 3f), (pages.Page, pages.Offset.X));
    }

    [Fact]
    public void ASwipeTurnsOnePageAndAWheelOneWithEachNotch()
    {
        var pages = Show(new PagedScrollView(Cards(6)) { Size = new(150, 100) });
        // The parts swell and fade as in one push with the fingers. They add up to 4.1 notches but
        // must turn just one page.
        float[] swipe = [-0.1f, -0.6f, -1, -1.3f, -0.7f, -0.3f, -0.1f];
        foreach (float part in swipe) _hands.Wheel(pages, part);
        _hands.Wait(1);
        Assert.Equal(1, pages.Page);

        for (int i = 0; i < 3; i++) _hands.Wheel(pages, -1);
        _hands.Wait(1);
        Assert.Equal(4, pages.Page);

        foreach (float part in swipe) _hands.Wheel(pages, part);
        // The way back counts as a swipe of its own, so the two cancel out and page 4 stays.
        foreach (float part in swipe) _hands.Wheel(pages, -part);
        _hands.Wait(1);
        Assert.Equal(4, pages.Page);
    }

    [Fact]
    public void ALongListHasCardsOnlyNearTheView()
    {
        var big = new CardKind<int>(new(200, 100), () => new Label(), (card, item) => ((Label)card).Text = $"big {item}");
        var small = new CardKind<int>(new(100, 100), () => new Label(), (card, item) => ((Label)card).Text = $"{item}");
        // Even items are 200 wide and odd ones 100, so a pair takes 300. The view of 400 shows
        // items 0 and 1 and a part of 2.
        var cards = new LongList<int>(item => item % 2 == 0 ? big : small) { Items = Enumerable.Range(0, 1000).ToList() };
        var list = Show(new ScrollView(cards));
        _hands.Wait(0.1f);
        Assert.Equal(["big 0", "1", "big 2"], _hands.Texts());

        // 15,000 / 300 is 50 pairs, so item 100 comes first.
        list.Offset = new(15_000, 0);
        _hands.Wait(0.1f);
        Assert.Equal(["big 100", "101", "big 102"], _hands.Texts());

        var labels = new List<Label>();
        cards.FindAll(labels);
        // Counts the labels in the tree, not only those in view. A few may wait beside the view,
        // but far fewer than 1000.
        Assert.InRange(labels.Count, 3, 12);

        list.Size = new(1200, 400);
        _hands.Wait(0.1f);
        // 1200 points hold four pairs of 300, which are 8 cards.
        Assert.Equal(8, _hands.Texts().Count());
    }

    /// <summary>Shows a list that is 400 points wide, for cards of 100.</summary>
    T Show<T>(T list) where T : ScrollView
    {
        list.Size = new(400, 400);
        _root.Add(list);
        _stage.Frame(0.01f);
        return list;
    }

    static Row Cards(int count)
    {
        var row = new Row();
        for (int i = 0; i < count; i++) row.Add(new View { Size = new(100) });
        return row;
    }

    static View Page() => new() { Size = new(400) };
}
