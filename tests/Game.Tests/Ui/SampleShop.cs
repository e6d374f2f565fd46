/*
 * Builds a sample shop window with 500 goods for tests of long card rows. The shop's model makes
 * the goods once, and its two tabs choose which list of them is shown. The window's view model
 * binds the tabs to a pool of buttons and the goods to the row, which picks a wide or a narrow
 * card for each. A card's own view model binds its name and its button, and buying sends a popup
 * message through the shared message service.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

/// <summary>A large window as most are written: tabs above a long row of cards, each with a model of its own.</summary>
sealed class SampleShopModel : WindowModel
{
    const int Things = 500;

    public SampleShopModel(IMessageService messages)
    {
        // Both tabs draw on these same models, so changing the tab swaps the list and not the
        // goods themselves.
        var all = Enumerable.Range(0, Things).Select(number => new GoodsModel(number, messages)).ToList();
        Tabs.Add("All", () => Goods.Value = all);
        Tabs.Add("Large", () => Goods.Value = all.FindAll(goods => goods.IsLarge));
    }

    public TabsModel Tabs { get; } = new();
    /// <summary>
    /// Empty until the action of a tab has run.
    /// </summary>
    public ObservableValue<IReadOnlyList<GoodsModel>> Goods { get; } = new([]);
}

sealed class SampleShopWindow : WindowView
{
    public readonly PoolViewProvider<TabButton> Tabs = new(new Row { Spacing = 14 }, () => new TabButton());
    public readonly LongCardRow<GoodsModel> Cards = new(goods => goods.IsLarge ? GoodsCard.Large : GoodsCard.Small);

    public SampleShopWindow() : base(Frames.FullScreen("Sample shop", Backdrops.ShopSky)) => Body.Add(Tabs.Parent, Cards);
}

sealed class SampleShopViewModel : ZCViewBinder<SampleShopModel, SampleShopWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ViewBinder<TabModel, TabButton, TabBinder>(Model.Tabs.All, View.Tabs),
        new LongListBinder<GoodsModel>(Model.Goods, View.Cards),
    ];
}

/// <summary>One thing for sale. It listens to the game only while it has a card.</summary>
sealed class GoodsModel : ISubscribing
{
    readonly IMessageService _messages;

    public GoodsModel(int number, IMessageService messages)
    {
        _messages = messages;
        Name.Value = $"Thing {number}";
        // Every third thing from 0 on is large: 0, 3, 6 and so on, which makes 167 of the 500.
        IsLarge = number % 3 == 0;
        // The price follows from the number and names one thing for certain: Thing 499 costs 4990.
        BuyButton.Setup($"{10 * number}", Buy);
    }

    public ObservableString Name { get; } = new();
    public UiViewTextButtonModel BuyButton { get; } = new();
    public bool IsLarge { get; }
    public bool IsListening { get; private set; }

    /// <summary>
    /// A plain flag and not a count, so one Unsubscribe clears it however often Subscribe was
    /// called.
    /// </summary>
    public void Subscribe() => IsListening = true;

    public void Unsubscribe() => IsListening = false;

    void Buy() => _messages.SendMessage(new OkPopupMessage($"{Name.Value} is yours"));
}

sealed class GoodsCard : Ticket
{
    /// <summary>
    /// The kinds are static, so all windows share these two and the row is handed the same object
    /// for all goods of one size.
    /// </summary>
    public static readonly CardKind<GoodsModel> Large = KindOf(new(356, 784));
    public static readonly CardKind<GoodsModel> Small = KindOf(new(256, 784));

    public readonly Label Caption = Labels.Heading(align: TextAlign.Centre);
    public readonly TextButton BuyButton = Buttons.Blue();

    GoodsCard(Vector2 size) : base(size, pictureHeight: 300, stubHeight: 130)
    {
        Face.Add(Caption);
        Stub.Add(BuyButton);
    }

    /// <summary>
    /// The size goes both to the kind and to each card it builds, so the two cannot disagree.
    /// </summary>
    static CardKind<GoodsModel> KindOf(Vector2 size) => BoundCards.Kind<GoodsModel, GoodsCard, GoodsViewModel>(size, () => new(size));
}

sealed class GoodsViewModel : ZCViewBinder<GoodsModel, GoodsCard>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new StringBinder(Model.Name, View.Caption),
        new UiViewButtonBinder().Setup(Model.BuyButton, View.BuyButton),
    ];
}
