namespace Ostrevia.Game;

/// <summary>An item of a collection, with the number that the player has. A tap tells where the item is found.</summary>
public sealed class CollectionItemModel
{
    readonly Entity _item;
    readonly IInventoryService _inventory;

    public CollectionItemModel(
        Entity item,
        Action closeWindow,
        IInventoryService inventory,
        IIndicatorUISystem indicators,
        ICollectionInvocator invocator,
        ILocalizationService texts,
        IMessageService messages)
    {
        _item = item;
        _inventory = inventory;
        Indicator = indicators.GetModel(IndicatorID.ForCollectableItem(item.Id));
        Cell = new ItemModel().Setup(item, 0, texts, messages);
        Cell.InfoButton.Setup(() =>
        {
            messages.SendMessage(new ItemInfoMessage(item, closeWindow));
            invocator.RaiseOnEntityInformed(item);
        });
        UpdateCount();
    }

    public ItemModel Cell { get; }
    public ObservableBool IsHeld { get; } = new();
    public IndicatorModel Indicator { get; }

    /// <summary>
    /// Whether the item is marked as new. The mark disappears when the player taps the item, claims its collection or closes the window.
    /// </summary>
    public bool IsNew => Indicator.Value.IsShown(IndicatorType.DefaultIndicator);

    public void UpdateCount()
    {
        int held = _inventory.GetItemCount(_item);
        IsHeld.Value = held > 0;
        Cell.Count.Value = held > 0 ? $"{held}" : "";
    }
}

public sealed class CollectionItemView : Box
{
    const float MissingOpacity = 0.4f;

    public readonly ItemCell Cell = new() { CountsOne = true };
    public readonly IndicatorView Indicator = new() { Position = new(-6) };

    public CollectionItemView() => Add(Cell, Indicator);

    public bool IsHeld { set => Cell.Opacity = value ? 1 : MissingOpacity; }
}

public sealed class CollectionItemViewModel : ZCViewBinder<CollectionItemModel, CollectionItemView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ItemBinder().Setup(Model.Cell, View.Cell),
        new ValueBinder<bool>(Model.IsHeld, isHeld => View.IsHeld = isHeld),
        new IndicatorViewBinder(Model.Indicator, View.Indicator),
    ];
}
