namespace Ostrevia.Game.Tests;

sealed record Goods(string Name, string Price, bool IsLarge, Action Buy);

/// <summary>A large window as most are written: what it knows and does, what it looks like, and what belongs together.</summary>
sealed class SampleShopModel : WindowModel
{
    public SampleShopModel(IMessageService messages)
    {
        var all = new List<Goods>();
        for (int i = 0; i < 500; i++)
        {
            string name = $"Thing {i}";
            all.Add(new(name, $"{10 * i}", i % 3 == 0, () => messages.SendMessage(new OkPopupMessage($"{name} is yours"))));
        }

        Tabs.Add("All", () => Goods.Value = all);
        Tabs.Add("Large", () => Goods.Value = all.FindAll(goods => goods.IsLarge));
    }

    public TabsModel Tabs { get; } = new();
    public ObservableValue<IReadOnlyList<Goods>> Goods { get; } = new([]);
}

sealed class SampleShopWindow : WindowView
{
    static readonly CardKind<Goods> Large = GoodsCard.Kind(356), Small = GoodsCard.Kind(256);

    public readonly PoolViewProvider<TabButton> Tabs = new(new Row { Spacing = 14 }, () => new TabButton());
    public readonly LongCardRow<Goods> Cards = new(goods => goods.IsLarge ? Large : Small);

    public SampleShopWindow() : base(Frames.FullScreen("Sample shop", Backdrops.ShopSky, new Counter("i15"), new Counter("i35")))
    {
        Body.Add(Tabs.Parent);
        Body.Add(Cards);
    }
}

sealed class GoodsCard : Ticket
{
    readonly Label _name = Labels.Heading(align: TextAlign.Centre);
    readonly TextButton _buy = Buttons.Blue();

    GoodsCard(float width) : base(new(width, 784), pictureHeight: 300, stubHeight: 130)
    {
        Face.Add(_name);
        Stub.Add(_buy);
    }

    public static CardKind<Goods> Kind(float width) => new(new(width, 784), () => new GoodsCard(width), (card, goods) => ((GoodsCard)card).Show(goods));

    void Show(Goods goods)
    {
        _name.Text = goods.Name;
        _buy.Text = goods.Price;
        _buy.Action = goods.Buy;
    }
}

sealed class SampleShopViewModel : ZCViewBinder<SampleShopModel, SampleShopWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ViewBinder<TabModel, TabButton, TabBinder>(Model.Tabs.All, View.Tabs),
        new ValueBinder<IReadOnlyList<Goods>>(Model.Goods, View.Cards.Show),
    ];
}
