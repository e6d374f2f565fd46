namespace Ostrevia.Game;

/// <summary>Shows lines below each other. An empty list takes no room.</summary>
public class LineList<TLine, TView> : Column where TView : View
{
    readonly PoolViewProvider<TView> _views;
    readonly Action<TView, TLine> _show;

    public LineList(Func<TView> create, Action<TView, TLine> show)
    {
        Spacing = 8;
        Stretch = true;
        _views = new(this, create);
        _show = show;
    }

    public void Show(IReadOnlyList<TLine> lines)
    {
        _views.Reset();
        foreach (var line in lines) _show(_views.GetView(), line);
        Active = lines.Count > 0;
    }

    public IZCBinder BinderOf(ObservableLines<TLine> lines) => new ValueBinder<IReadOnlyList<TLine>>(lines, Show);
}

/// <summary>Lists the facts about a building.</summary>
public sealed class ParameterList() : LineList<ParametersData, Fact>(() => new(), (fact, line) => fact.Show(line));

/// <summary>The lines that a <see cref="LineList{TLine, TView}"/> shows. Observers are not told when equal lines are set again.</summary>
public sealed class ObservableLines<TLine>() : ObservableValue<IReadOnlyList<TLine>>([])
{
    protected override bool IsNews(IReadOnlyList<TLine> value) => !Value.SequenceEqual(value);
}
