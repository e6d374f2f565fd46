/*
 * Builds an offer with a button of its own for each pack that can be sold. The model reads the
 * packs from the pass's entity once, in its constructor, and the base class supplies the buy
 * buttons and closes the window when the offer is over. The view model then lets a pool make one
 * view for each entry in Items.
 */
namespace Ostrevia.Game;

/// <summary>Sells the premium track together with one of three packs.</summary>
public sealed class BattlePassAdTripleWindowModel : BattlePassOfferModel
{
    public BattlePassAdTripleWindowModel(IBattlePass pass, IBattlePassService passes, ILocalizationService texts, IMessageService messages)
        : base(pass, passes, texts)
    {
        // The entity must carry this behavior, since the lines below read it without a check.
        var offer = pass.BattlePassEntity.Get<BattlePassAdTripleMetaBeh>()!;
        Caption = texts.Localize(offer.NameKey);
        Description = texts.Localize(offer.DescKey);
        Background = offer.ArtBack;
        Icon = Assets.Picture(offer.ArtLeft);
        foreach (var pack in offer.Items)
        {
            // A pack without an item or without a product of this pass is left out, so fewer than
            // three may appear.
            if (pack.GameItem is null || pass.GetProductContainer(pack.InApp) is not { } product) continue;
            var item = new ItemModel().Setup(pack.GameItem, pack.Count, texts, messages);
            // Must come after Setup, which receives the count too. A pack with count 0 then shows
            // its item with no number.
            if (pack.Count <= 0) item.Count.Value = "";
            Items.Add(new(item, MakeBuyButton(product)));
        }
    }

    public ObservableCollection<AdTripleItemModel> Items { get; } = new();
}

public sealed record AdTripleItemModel(ItemModel Item, UiViewTextButtonModel Button);

public sealed class BattlePassAdTripleWindow : BattlePassOfferWindow
{
    public readonly PoolViewProvider<AdTripleItemView> Items;

    /// <summary>
    /// The row grows into the part of the scene that the art leaves free.
    /// </summary>
    public BattlePassAdTripleWindow() : base(width: 1220, sceneHeight: 500, artSize: 260) =>
        Items = new(Scene.Add(new Row { Grow = 1, Spacing = 24, Align = Corner.Middle }), () => new());
}

public sealed class AdTripleItemView : Column
{
    public readonly ItemCell Item = new(zoom: 1.8f) { CountsOne = true };
    public readonly TextButton Button = Buttons.Green();

    public AdTripleItemView()
    {
        Spacing = 18;
        Stretch = true;
        Add(Item, Button);
    }
}

public sealed class BattlePassAdTripleWindowViewModel : ZCViewBinder<BattlePassAdTripleWindowModel, BattlePassAdTripleWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return [new ViewBinder<AdTripleItemModel, AdTripleItemView, AdTripleItemViewModel>(Model.Items, View.Items)];
    }
}

public sealed class AdTripleItemViewModel : ZCViewBinder<AdTripleItemModel, AdTripleItemView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
        [new ItemBinder().Setup(Model.Item, View.Item), new UiViewButtonBinder().Setup(Model.Button, View.Button)];
}
