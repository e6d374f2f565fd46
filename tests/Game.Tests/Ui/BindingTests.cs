/*
 * Tests how values and lists reach the views bound to them, without a played game. Observables are
 * checked for who hears what and in which order, even when an observer changes the value or the
 * observers while being told. The list tests bind models to views through a provider that either
 * makes views or has a fixed number of them, and read the result with Texts. The last test follows
 * a value in both directions, from model to view and back.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

public sealed class BindingTests
{
    [Fact]
    public void EveryObserverHearsTheNewestValueWhateverTheOthersDo()
    {
        var value = new ObservableInt(1);
        var heard = new List<string>();
        var late = new IntZCObserver(number => heard.Add($"late {number}"));
        // Declared before it is assigned because its own lambda has to name it in order to remove
        // it.
        IntZCObserver meddler = null!;
        meddler = new IntZCObserver(number =>
        {
            heard.Add($"meddler {number}");
            value.RemoveObserver(meddler);
            value.AddObserver(late);
            value.Value = 9;
        });
        value.AddObserver(meddler);
        value.AddObserver(new IntZCObserver(number => heard.Add($"patient {number}")));
        // Setting the value it already has must tell nobody.
        value.Value = 1;
        Assert.Empty(heard);
        // The meddler hears 2 and sets 9 while the others are still to be told. The patient one
        // therefore never hears 2, but hears 9 twice, as both changes reach it. The late one,
        // added in between, hears 9 once.
        value.Value = 2;
        Assert.Equal(["meddler 2", "patient 9", "late 9", "patient 9"], heard);
    }

    [Fact]
    public void ARequestCountsEachTimeAndAValueOnlyWhenItChanges()
    {
        int requests = 0, changes = 0;
        var request = new AnnoyingInt(3);
        var text = new ObservableString("a");
        request.AddObserver(new IntZCObserver(_ => requests++));
        text.AddObserver(new StringZCObserver(_ => changes++));
        // The same pair is set three times. The request counts all 3, the text only the step from
        // "a" to "b".
        for (int i = 0; i < 3; i++) (request.Value, text.Value) = (3, "b");
        Assert.Equal((3, 1), (requests, changes));
    }

    [Fact]
    public void AListReusesItsViewsAndKeepsTheOrderOfItsModels()
    {
        var row = new Row();
        var models = new ObservableCollection<TabModel>();
        var provider = new PoolViewProvider<TabButton>(row, () => new TabButton());
        var binder = new ViewBinder<TabModel, TabButton, TabBinder>(models, provider);
        var (a, b, c, d) = (Tab("a"), Tab("b"), Tab("c"), Tab("d"));
        foreach (var model in (TabModel[])[a, b, c]) models.Add(model);
        binder.Bind();
        models.Remove(b);
        // By now b is gone, so this second removal must change nothing.
        models.Remove(b);
        models.Add(d);
        Assert.Equal(["a", "c", "d"], Texts(row));
        // The view that b gave up now shows d, so three views are enough for the four models seen
        // so far.
        Assert.Equal(3, row.Children.Count);

        // What happens meanwhile is seen when the list is shown again, and not before.
        binder.Unbind();
        a.Text.Value = "A";
        models.Clear();
        models.Add(a);
        Assert.Equal(["a", "c", "d"], Texts(row));
        binder.Bind();
        Assert.Equal(["A"], Texts(row));
    }

    [Fact]
    public void AListWithTooFewViewsShowsItsFirstModels()
    {
        var views = new Row(new TabButton { Active = false }, new TabButton { Active = false });
        var models = new ObservableCollection<TabModel>();
        new ViewBinder<TabModel, TabButton, TabBinder>(models, new ViewProvider<TabButton>([.. views.Children.Cast<TabButton>()])).Bind();
        foreach (string name in (string[])["a", "b", "c"]) models.Add(Tab(name));
        // The third model never had a view. Removing it must leave the two that are shown
        // untouched.
        models.Remove(models.CollectionElements[2]);
        Assert.Equal(["a", "b"], Texts(views));
    }

    [Fact]
    public void AModelKeepsHowFarItsListWasScrolledAndKnowsWhereItsPartsAre()
    {
        using var windows = new WindowStage();
        // Content 2000 wide in a frame of 500 leaves 1500 to scroll, so the offsets 300 and 700
        // are both within reach.
        var scroll = windows.Overlay.WindowsParent.Add(new ScrollView(new View { Size = new(2000, 100) }) { Size = new(500, 100) });
        var position = new ObservableVector2(new(300, 0));
        var place = new UiViewRectTransformProvider();
        IZCBinder[] binders = [new ScrollPositionBinder(position, scroll), new UiViewRectTransformBinder(place, scroll)];
        foreach (var binder in binders) binder.Bind();
        Assert.Equal(300, scroll.Offset.X);
        Assert.Equal(new Vector2(960, 540), place.Position);
        scroll.Offset = new(700, 0);
        foreach (var binder in binders) binder.Unbind();
        // Moved after unbinding, so the model must keep 700 and not follow to zero.
        scroll.Offset = default;
        Assert.Equal(700, position.Value.X);
        Assert.Null(place.View);
    }

    static TabModel Tab(string text) => new() { Text = { Value = text } };

    /// <summary>
    /// Only active views are read, in the order of the children, since views without a model may
    /// stay in the row. Each active one needs a KeyLabel.
    /// </summary>
    static List<string> Texts(View views) => [.. views.Children.Where(view => view.Active).Select(view => view.Find<KeyLabel>()!.Text)];
}
