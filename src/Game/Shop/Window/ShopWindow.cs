using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Shows the shop or the warehouse.</summary>
public sealed class ShopWindow : WindowView, IUpdated
{
    const float PagesGap = 28, WindowMargin = 48;

    /// <summary>
    /// The height of the cards with their scroll bar, in points. The list of pages has the same height. So cards that scroll away seem to pass
    /// behind the list, together with their shadows.
    /// </summary>
    const float RowHeight = 828;

    public readonly CounterStrip ResourcePanel;
    public readonly PoolViewProvider<TabButton> TopButtons = new(new Row { Spacing = 14 }, () => new TabButton());
    public readonly PoolViewProvider<TabButton> LeftButtons;
    public readonly LongCardRow<CardData> Cards = new(place => place is ShopCardPareModel ? ShopCardPareView.Kind : ShopCardBigView.Kind);
    public readonly Label EmptyContentText = Labels.Heading(align: TextAlign.Centre);
    public readonly Column EmptyContent;
    public readonly PictureQueue Pictures = new();

    public ShopWindow() : this(new CounterStrip()) { }

    ShopWindow(CounterStrip counters) : base(Frames.FullScreen("", Backdrops.ShopSky, counters))
    {
        ResourcePanel = counters;
        var pages = new Column
        {
            Surface = Backgrounds.Paper(30), Size = new(296, RowHeight), Padding = 12, Spacing = 10, Stretch = true, Align = Corner.Top,
        };
        LeftButtons = new(pages, () => new TabButton(isLine: true));

        var box = new Image(Assets.Picture(EntityExtension.SmallIcon(GameConst.WAREHOUSE_ID))) { Size = new(128) };
        EmptyContent = new Column(box, EmptyContentText)
        {
            Surface = Backgrounds.Paper(30), At = Corner.Middle, Position = new(0, 40), Padding = new(56, 40), Spacing = 16, Align = Corner.Middle,
        };
        Cards.Height = RowHeight;
        Cards.Add(EmptyContent);
        Body.Add(TopButtons.Parent, new Row(pages, Cards) { Spacing = PagesGap, Align = Corner.Top });
    }

    /// <summary>The card to which the row has to scroll. Null again as soon as the window is open and shows the card.</summary>
    public CardScroll? CardScroll { get; set; }

    /// <summary>
    /// Whether the list of pages is shown. Cards that scroll away to the left then pass behind the list. Without the list, they leave the
    /// screen.
    /// </summary>
    public bool HasPages
    {
        set
        {
            LeftButtons.Parent.Active = value;
            Cards.Scroll.Overhang = Cards.Scroll.Overhang with { Left = value ? PagesGap : WindowMargin };
        }
    }

    public void ScrollTo(Vector2 offset)
    {
        Cards.Scroll.StopMoving();
        Cards.Scroll.Offset = offset;
    }

    void IUpdated.Update(FrameTime time)
    {
        // No new pictures are made while the window opens, since they would make its movement stutter.
        if (IsWindowVisible.Value) Pictures.ShowNext();
        if (CardScroll is { } wanted) Centre(wanted);
    }

    void Centre(CardScroll wanted)
    {
        LayOutNow();
        Cards.Centre(wanted.Index);

        if (!IsWindowVisible.Value) return;
        CardScroll = null;
        LayOutNow();
        wanted.OnShown?.Invoke();
    }
}

public sealed class ShopWindowViewModel : ZCViewBinder<ShopWindowModel, ShopWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Title.Text = Model.Caption;
        View.Sky = Model.Background;
        View.EmptyContentText.Text = Model.EmptyContentText;
        return
        [
            new ViewBinder<ShopToggleModel, TabButton, ShopToggleViewModel>(Model.TopButtons, View.TopButtons),
            new ViewBinder<ShopToggleModel, TabButton, ShopToggleViewModel>(Model.LeftButtons, View.LeftButtons),
            new ValueBinder<bool>(Model.LeftButtonsVisibility, hasPages => View.HasPages = hasPages),
            View.ResourcePanel.BinderOf(Model.ResourcePanel),
            new LongListBinder<CardData>(Model.Cards, View.Cards.List),
            new ValueBinder<IReadOnlyList<CardData>>(Model.Cards, cards => View.EmptyContent.Active = cards.Count == 0 && Model.EmptyContentText != ""),
            new ScrollPositionBinder(Model.CardScrollVector, View.Cards.Scroll),
            new ObservableBinder<Subcategory?>(Model.Page, _ => View.ScrollTo(Model.CardScrollVector.Value)),
            new ValueBinder<CardScroll?>(Model.CardScroll, wanted => View.CardScroll = wanted),
        ];
    }
}
