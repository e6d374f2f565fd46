/*
 * Builds the three kinds of plates as trees of images and labels, once in each constructor, and
 * refills them as the data changes. The inherited Refresh calls Draw only when the description
 * holds other data than was drawn last, while place, lean and scale are set on each call.
 * ShieldViewSystem takes the views from pools, so one view can serve many plates in turn, and Draw
 * must set or hide whatever an earlier plate may have left. The two rectangular kinds put their
 * pictures and numbers into ShieldRows on a ShieldPaper.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>A round plate with a picture. For work that takes time, it has a ring, with the remaining time above it.</summary>
public class ShieldView : BaseShieldView
{
    const float IconSize = 60, SmallIconSize = 50;

    readonly Image _fill = new() { Inset = 0 };
    readonly Image _icon = new() { At = Corner.Middle };
    readonly Image _ring = new(Signs.Progress) { Inset = 0 };
    readonly Label _time = new("", Marks.BadgeText);
    readonly Box _timePill;
    readonly UIAnimationHourGlass _hourGlass;

    public ShieldView()
    {
        Size = new(Signs.Disc, Signs.Disc + Signs.Pointer);
        Solid = false;
        _timePill = new(_time) { Surface = Backgrounds.Plate(16), Height = 32, Padding = new(12, 0), At = Corner.Top, Position = new(0, 24) };
        Add(Disc).Add(_fill, _ring, _icon, _timePill);
        _hourGlass = new(_icon, turn: 0.5f, rest: 1.5f);
    }

    /// <summary>The disc, which stays upright when the plate leans. The tip below it lets taps through to the city.</summary>
    protected View Disc { get; } = new() { At = Corner.Top, Pivot = Corner.Middle, Position = new(0, -Signs.Disc / 2), Size = new(Signs.Disc), Solid = true };

    public override void Refresh(ShieldDescription description, Vector2 screenPosition, float scale, float seconds)
    {
        base.Refresh(description, screenPosition, scale, seconds);
        // The base call has to come first, because it sets the Rotation that is undone here: a
        // plate leaning at 30 degrees gets a disc at -30, so the picture and the time stay level.
        Disc.Rotation = -Rotation;
    }

    protected override void Draw(ShieldDescriptionData data)
    {
        bool isSymbol = ShieldIconKeys.IsSymbol(data.Icon);
        Surface = isSymbol ? Signs.Command(data.Background) : Signs.Of(data.Background);
        _fill.Active = data.FillBackground is not null;
        if (data.FillBackground is { } fill) _fill.Picture = Signs.Core(fill);
        _icon.Picture = Assets.Picture(data.Icon);
        // A symbol, a filled background or a ring each bring the picture from 60 down to 50. A
        // progress of 0 counts as well, since only null means that there is no ring.
        _icon.Size = new(isSymbol || _fill.Active || data.Progress is not null ? SmallIconSize : IconSize);
        _ring.Active = data.Progress is not null;
        _ring.Fill = Fill.Ring(data.Progress ?? 0);
        if (data.AnimationHourGlassActive) _hourGlass.Show();
        else if (_hourGlass.IsShown is true) _hourGlass.Hide();
        _timePill.Active = data.Text != "";
        _time.Text = data.Text;
    }
}

/// <summary>A small plate with a picture and a number.</summary>
public sealed class RectangleShieldView : BaseShieldView
{
    readonly ShieldRow _row = new();

    public RectangleShieldView() => Add(new ShieldPaper(_row));

    protected override void Draw(ShieldDescriptionData data) => _row.Show(data.Icon, data.Text);
}

/// <summary>A plate for passengers: round with their number, or unfolded with a row for each kind.</summary>
public sealed class ListRectangleShieldView : ShieldView
{
    readonly Label _total = new("", Marks.BadgeText);
    readonly Image _arrow = new(Assets.Picture("symbol_caret_up")) { Size = new(16) };
    /// <summary>
    /// Two names with the same value in the enum would make ToDictionary throw, as both would claim
    /// one key.
    /// </summary>
    readonly Dictionary<PassengerType, ShieldRow> _rows = Enum.GetValues<PassengerType>().ToDictionary(type => type, _ => new ShieldRow());
    readonly ShieldPaper _list;

    public ListRectangleShieldView()
    {
        Disc.Add(new Row(_total, _arrow)
        {
            Surface = Marks.BlueBadge, Height = 34, MinSize = new(34), Padding = new(10, 0), Spacing = 2, Align = Corner.Middle,
            At = Corner.TopRight, Pivot = Corner.Middle, Position = new(-12, -12),
        });
        _list = Add(new ShieldPaper([.. _rows.Values]) { At = Corner.Bottom });
    }

    protected override void Draw(ShieldDescriptionData data)
    {
        var counts = data.CitizenData;
        // With a single kind of passenger, the disc shows the icon of that kind. The change goes
        // into a copy, so the description's own data stays as it was.
        base.Draw(counts.OnlyType is { } only ? data with { Icon = ShieldIconKeys.Of(only) } : data);
        _total.Text = $"{counts.Total}";
        _arrow.Active = counts.OnlyType is null;
        Disc.Active = !data.FullList;
        _list.Active = data.FullList;
        if (!data.FullList) return;

        // The base call has just given the plate the surface of the round form, so it is cleared
        // only afterwards. The next folded Draw sets it again.
        Surface = null;
        foreach (var (type, row) in _rows)
        {
            row.Active = counts[type] > 0;
            row.Show(ShieldIconKeys.Of(type), $"{counts[type]}");
        }
    }
}

/// <summary>A white background for rows, with a tip at its lower edge.</summary>
sealed class ShieldPaper : Box
{
    const float PaperWidth = 124, PointerLength = 20;

    public ShieldPaper(params ReadOnlySpan<View> rows)
    {
        Padding = new(0, 0, 0, PointerLength);
        // The tip is placed at 62, half of the width of 124, and so below the middle of the paper.
        Add(new Column(rows) { Surface = Bubbles.Speech(Side.Bottom, PaperWidth / 2), Width = PaperWidth, Padding = new(12, 8), Spacing = 4, Stretch = true });
    }
}

sealed class ShieldRow : Row
{
    readonly Image _icon = new() { Size = new(38) };
    readonly Label _text = new("", new(24, TextWeight.Black) { Wraps = false, Align = TextAlign.Centre }) { Grow = 1 };

    public ShieldRow()
    {
        Spacing = 4;
        Add(_icon, _text);
    }

    public void Show(string icon, string text)
    {
        _icon.Picture = Assets.Picture(icon);
        _text.Text = text;
    }
}
