namespace Ostrevia.Game;

/// <summary>
/// Decides the colour of a figure: dark, blue, red when the player has too little, or green when a boost or an upgrade has improved it.
/// </summary>
public enum FigureMood { Plain, Usual, Short, Improved }

/// <summary>A need, a cost or a reward: a picture, usually with a number.</summary>
/// <param name="Explain">what a tap on the figure does</param>
public sealed record TicketFigure(Picture? Icon, string Value, Action<View> Explain, FigureMood Mood = FigureMood.Plain)
{
    /// <summary>The name of the figure. Only a need or a cost that is alone in its row shows it.</summary>
    public string Name { get; init; } = "";

    /// <summary>Returns this figure with the chance in the place of the count, if the reward comes only by chance.</summary>
    public TicketFigure WithChance(float chance) => chance < 1 ? this with { Value = $"{chance * 100:F0}%" } : this;
}

/// <summary>Shows a need or a cost on a sunken field of the ticket, or a reward on the stub.</summary>
public sealed class TicketFigureView : Button
{
    /// <summary>
    /// The free room on each side of a count, in points. Blanks also separate thousands, so two long counts that stand closer together would
    /// look like one.
    /// </summary>
    const float CountMargin = 7;

    readonly Image _icon = new();
    readonly Label _name = new("", new(21, TextWeight.Bold) { Colour = Palette.SecondInk, Wraps = false }) { Grow = 1, Narrows = true };
    readonly Label _value = new("", new(24, TextWeight.Black) { Wraps = false, Align = TextAlign.Centre }) { Narrows = true };
    readonly bool _isReward;

    public TicketFigureView(bool isReward)
    {
        _isReward = isReward;
        Grow = 1;
        _icon.Size = new(isReward ? 60 : 32);
        Height = isReward ? 94 : 46;
        Padding = new(isReward ? 0 : 4, 0);
        if (isReward) Add(new Column(_icon, new Row(_value) { Padding = new(CountMargin, 0), Align = Corner.Middle }) { Height = 94 });
        else Add(new Row(_icon, _name, _value) { Spacing = 4 });
    }

    public void Show(TicketFigure figure, bool isAlone)
    {
        if (!_isReward) Surface = figure.Mood is FigureMood.Short ? Backgrounds.ShortWell(13) : Backgrounds.Well(13);
        _icon.Picture = figure.Icon;
        _name.ShowOrHide(isAlone && figure.Name != "" ? $" {figure.Name} " : "");
        _value.Text = figure.Value;
        _value.Tint = figure.Mood switch
        {
            FigureMood.Usual => Palette.BlueInk,
            FigureMood.Short => Palette.Short,
            FigureMood.Improved => Palette.Good,
            _ => null,
        };
        Action = () => figure.Explain(this);
    }
}

/// <summary>Shows figures side by side. An empty row takes no room.</summary>
public sealed class TicketFigureRow : Row
{
    readonly List<TicketFigureView> _views = [];
    readonly bool _areRewards;

    public TicketFigureRow(bool areRewards = false)
    {
        _areRewards = areRewards;
        Spacing = 6;
    }

    /// <summary>Shows other figures. The views stay the same, so that a press is not lost when only the numbers change.</summary>
    public void Show(IReadOnlyList<TicketFigure> figures)
    {
        while (_views.Count < figures.Count) _views.Add(Add(new TicketFigureView(_areRewards)));
        foreach (var (place, figure) in figures.Index()) _views[place].Show(figure, isAlone: figures.Count == 1);
        ShowFirst(figures.Count);
        Active = figures.Count > 0;
    }
}
