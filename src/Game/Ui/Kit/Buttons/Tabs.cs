namespace Ostrevia.Game;

/// <summary>The colours that a window gives to its tabs, instead of the usual ones.</summary>
public sealed record TabColours(Skin Selected, Skin Other, Colour SelectedText, Colour OtherText)
{
    public TabColours(string selected, string other, string selectedText, string otherText)
        : this(Controls.ColouredTab(selected), Controls.ColouredTab(other), new Colour(selectedText), new Colour(otherText)) { }
}

/// <summary>
/// A tab: either a dark plate or a line in a list. The selected tab is amber, unless the window gives its tabs other colours.
/// </summary>
public sealed class TabButton : Button
{
    readonly Image _icon;
    readonly KeyLabel _text;
    readonly bool _isLine;

    /// <param name="isLine">whether the tab is a line in a list on paper</param>
    public TabButton(string key = "", string icon = "", bool isLine = false)
    {
        _isLine = isLine;
        _icon = new Image(Assets.Picture(icon)) { Size = new(isLine ? 52 : 44), Active = icon != "" };
        _text = new KeyLabel(key, Controls.TabText(false)) { Grow = isLine ? 1 : 0 };
        Add(new Row(_icon, _text) { Spacing = 12, Grow = isLine ? 1 : 0 });
        Add(Indicator);
        Indicator.Position = isLine ? new(-24, -37) : new(-4, -2);
        Height = isLine ? 74 : 64;
        Padding = new(isLine ? 16 : 22, 0, isLine ? 16 : 22, 2);
        IsSelected = false;
    }

    public IndicatorView Indicator { get; } = new();
    public string Text { set => _text.Text = value; }

    /// <summary>The colours of the tab. A change becomes visible when <see cref="IsSelected"/> is set again.</summary>
    public TabColours? Colours { get; set; }

    public Picture? Icon
    {
        set
        {
            _icon.ShowOrHide(value);
            TintSymbol();
        }
    }

    public bool IsSelected
    {
        get;
        set
        {
            field = value;
            Skin = value ? Controls.SelectedTab : _isLine ? PlainLine : Controls.Tab;
            _text.Style = Controls.TabText(value) with { Align = _isLine ? TextAlign.Left : TextAlign.Centre };
            if (_isLine && !value) _text.Style = _text.Style with { Colour = Palette.Ink, Shadow = Colour.None };
            if (Colours is not null)
            {
                Skin = value ? Colours.Selected : Colours.Other;
                _text.Style = _text.Style with { Colour = value ? Colours.SelectedText : Colours.OtherText };
            }

            TintSymbol();
        }
    }

    static Skin PlainLine { get; } = new(Backgrounds.Nothing, Backgrounds.HoveredRow());

    void TintSymbol() => _icon.Tint = _icon.Picture is { IsSymbol: true } ? _text.Style.Colour : Colour.White;
}

public sealed class TabModel
{
    public ObservableString Text { get; } = new();
    public ObservableSprite Icon { get; } = new();
    public ObservableBool IsSelected { get; } = new();
    public IndicatorModel? Indicator { get; init; }
    public TabColours? Colours { get; set; }
    public UIViewButtonReceiver Button { get; } = new();
}

public sealed class TabBinder : ZCViewBinder<TabModel, TabButton>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ButtonBinder(View, Model.Button),
        new ValueBinder<string?>(Model.Text, text => View.Text = text ?? ""),
        new ValueBinder<Picture?>(Model.Icon, icon => View.Icon = icon),
        new ValueBinder<bool>(Model.IsSelected, Show),
        new BoolBinder(new ObservableBool(Model.Indicator is not null), View.Indicator),
        new IndicatorViewBinder(Model.Indicator, View.Indicator),
    ];

    void Show(bool isSelected)
    {
        View.Colours = Model.Colours;
        View.IsSelected = isSelected;
    }
}

/// <summary>The tabs of a window. One of them is selected, and its page is shown.</summary>
public sealed class TabsModel
{
    readonly Selector<TabModel> _selector = new(tab => tab.IsSelected.Value = true, tab => tab.IsSelected.Value = false);
    readonly Dictionary<TabModel, Action> _pages = [];

    public ObservableCollection<TabModel> All { get; } = new();

    /// <summary>Adds a tab. The first tab is selected at once.</summary>
    public TabModel Add(string text, Action showPage, Picture? icon = null, IndicatorModel? indicator = null)
    {
        var tab = new TabModel { Text = { Value = text }, Icon = { Value = icon }, Indicator = indicator };
        tab.Button.Setup(() => Select(tab));
        _pages.Add(tab, showPage);
        All.Add(tab);
        if (_selector.Selected is null) Select(tab);
        return tab;
    }

    public void Select(TabModel tab)
    {
        if (tab == _selector.Selected) return;
        _selector.Select(tab);
        _pages[tab]();
    }
}
