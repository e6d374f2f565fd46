/*
 * Checks how rows, columns, grids and labels get their sizes and places, and when they are laid
 * out again. The tests add views to a RootCanvas, run a frame, which does the layout, and compare
 * the results with sums done by hand. After a change the new sizes are there only once another
 * frame has run or LayOutNow was called. The canvas is 1920 by 1080 at first and y points up, so
 * its centre is at (960, 540).
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public sealed class LayoutTests : IDisposable
{
    readonly Stage _stage = new();
    readonly RootCanvas _root;

    public LayoutTests() => _root = _stage.Root.Add(new RootCanvas());

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void APopupIsAsLargeAsItsContentAndFollowsIt()
    {
        View small = new() { Size = new(100, 50) }, wide = new() { Size = new(300, 40) }, late = new() { Size = new(10, 200) };
        var popup = _root.Add(new Column(small, new Row(wide) { Padding = new(10, 0) }, late) { Spacing = 20, Padding = 30 });
        late.Active = false;

        _stage.Frame(0.01f);
        // Width is 300 + 2 * 10 + 2 * 30 = 380, height 50 + 20 + 40 + 2 * 30 = 170. The view that
        // is switched off takes neither room nor spacing.
        Assert.Equal(new(380, 170), popup.Size);
        // The popup's upper edge is at 540 + 85 = 625. Less the padding of 30 and the height of
        // 50, the lower edge of the small view is at 545.
        Assert.Equal(new Rect(960 - 50, 540 + 5, 100, 50), small.ScreenBounds);

        late.Active = true;
        popup.LayOutNow();
        Assert.Equal(390, popup.Height);

        wide.Width = 500;
        small.Destroy();
        _stage.Frame(0.01f);
        Assert.Equal(new(580, 320), popup.Size);
    }

    [Fact]
    public void SmallTextsGrowInASmallWindowWhereTheyHaveRoom()
    {
        Label free = new("Income", new(18)), tight = new("Income", new(18)), large = new("Income", new(30));
        _root.Add(new Column(free, tight, large));
        _stage.Frame(0.01f);
        // Setting the measured size fixes it, which leaves this label no room to grow. The frame
        // before is needed to measure it.
        tight.Size = free.Size;

        _stage.Device.WindowSize = new(960, 720);
        _stage.Frame(0.01f);
        Assert.Equal([22.5f, 18, 30], [free.SeenTextSize, tight.SeenTextSize, large.SeenTextSize]);

        // The second window has the same shape as the first.
        _stage.Device.WindowSize = new(1440, 1080);
        _stage.Frame(0.01f);
        Assert.Equal(18, free.SeenTextSize);

        _stage.Device.WindowSize = new(1920, 1080);
        _stage.Frame(0.01f);
        Assert.Equal(tight.Size, free.Size);
    }

    [Fact]
    public void ARowSharesOutWhatIsLeftAndWhatIsMissing()
    {
        View icon = new() { Size = new(50) }, first = new() { Size = new(100, 20), Grow = 1 }, second = new Words(area: 20_000) { Grow = 3 };
        var row = _root.Add(new Row(icon, first, second) { Spacing = 10, Width = 600 });

        _stage.Frame(0.01f);
        // The row wants 50 + 100 + 200 and two gaps of 10, which leaves 230 of 600. Grow shares
        // that 1 to 3, as 57.5 and 172.5.
        Assert.Equal([50, 100 + 57.5f, 200 + 172.5f], [icon.Width, first.Width, second.Width]);

        row.Width = 220;
        _stage.Frame(0.01f);
        // Now 150 are missing. The growing views give them up in proportion to their widths of 100
        // and 200, not to Grow, and the icon keeps its size.
        Assert.Equal([50, 50, 100], [icon.Width, first.Width, second.Width]);
        // At a width of 100 the words need 20,000 / 100 = 200 in height, so heights have to be
        // measured after the widths are shared out.
        Assert.Equal(200, row.Height);
    }

    [Theory]
    [InlineData(0, 0, 3, 2)]
    [InlineData(2, 0, 2, 3)]
    [InlineData(0, 1, 5, 1)]
    public void AGridBreaksWhereItsWidthEnds(int columns, int rows, int across, int down)
    {
        var grid = new Grid(new View(), new View(), new View(), new View(), new View())
        {
            CellSize = new(100, 40), Spacing = new(10, 5), Columns = columns, Rows = rows, MaxSize = new(330, 1000), Align = Corner.TopLeft,
        };
        _root.Add(grid);
        _stage.Frame(0.01f);

        // Three cells need 3 * 110 - 10 = 320 of the 330 allowed, and a fourth would not fit. A
        // single row of five would be 540 wide and is cut to 330, while its cells keep their size.
        Assert.Equal(new Vector2(Math.Min(330, across * 110 - 10), down * 45 - 5), grid.Size);
        Assert.True(grid.Children[^1] is View { Size: { X: 100, Y: 40 } });
    }

    [Fact]
    public void ARowThatBobsAboutItsPlaceIsLeftAlone()
    {
        View bobbing = new() { Size = new(10) }, other = new() { Size = new(10) };
        var column = _root.Add(new Column(bobbing, other));
        _stage.Frame(0.01f);
        var rest = bobbing.Position;

        bobbing.Position += new Vector2(0, 7);
        other.Height = 30;
        _stage.Frame(0.01f);
        // The layout writes a position only when the place in the column changes, so the 7 points
        // of the bobbing survive the growth of the view below.
        Assert.Equal(rest + new Vector2(0, 7), bobbing.Position);

        column.Add(new View { Size = new(10) }).SiblingIndex = 0;
        _stage.Frame(0.01f);
        // The new view pushes this one down by 10. Its place has changed, so the position is
        // written anew and the 7 points are gone.
        Assert.Equal(rest - new Vector2(0, 10), bobbing.Position);
    }

    [Fact]
    public void OnlyWhatChangedIsLaidOut()
    {
        int laidOut = 0;
        var inner = new Column(new View { Size = new(10) });
        var still = _root.Add(new Column(new View { Size = new(10) }));
        var moving = _root.Add(new Column(inner) { Size = new(200) });
        still.LaidOut += () => Assert.Equal(1, ++laidOut);
        _stage.Frame(0.01f);

        inner.Add(new View { Size = new(10) });
        // Moving and scaling a view changes no size inside it, so it must not cause a layout of
        // its neighbours.
        moving.Position += Vector2.One;
        moving.Scale = new(0.5f);
        _stage.Frame(0.01f);
        Assert.Equal(20, inner.Height);
        Assert.Equal(1, laidOut);
    }

    [Fact]
    public void HiddenContentIsLaidOutWhenItIsShown()
    {
        var window = _root.Add(new Column { Active = false });
        window.Add(new Row(new View { Size = new(40) }));
        _stage.Frame(0.01f);
        Assert.Equal(0, window.Width);

        window.Active = true;
        _stage.Frame(0.01f);
        Assert.Equal(40, window.Width);
    }

    /// <summary>A view that behaves like a text: the narrower it is, the higher it gets.</summary>
    sealed class Words(float area) : View
    {
        /// <summary>
        /// 200 is the widest it wants to be. With an area of 20,000 it is 200 by 100, and at a
        /// width of 100 it is 200 high.
        /// </summary>
        protected override Vector2 Measure(float width) => width >= 200 ? new(200, area / 200) : new(width, area / width);
    }
}
