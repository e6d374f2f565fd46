/*
 * Prepares and draws what a chest may contain. GetContents takes the provider's preview list and
 * sorts it, DropItemModel adds the display data for one entry, and DropItemBinder puts that model
 * on a DropItemCard. ChestPicture draws the chest itself, apart from this path.
 */
namespace Ostrevia.Game;

/// <summary>Something that may be in a chest, with a word for how likely it is.</summary>
public sealed class DropItemModel(DropItem item, IWindowServicesContainer services)
{
    public DropItem Drop => item;
    public ItemModel Item { get; } = new ItemModel().Setup(item.GameItem, item.Count, services.ResourceSystem, services.LocalizationService, services.MessageService);
    public string ChanceDescription { get; } = item.LocalizeChance(services.LocalizationService);

    /// <summary>A vehicle comes with one of its stars.</summary>
    public int Stars => item.GameItem.Get<Behavior.Transport>()?.Stars ?? 0;
}

public sealed class DropItemCard : Column
{
    static readonly TextStyle ChanceStyle = new(18, TextWeight.Black) { Wraps = false, Align = TextAlign.Centre };
    static readonly Colour Always = new("53A900"), Often = new("FEA900"), Rarely = new("4480FA");

    public readonly ItemCell Cell = new();
    readonly Image _word = new(Marks.Word) { Inset = 0, KeepsProportions = false };
    readonly Label _chance = new("", ChanceStyle);
    readonly Stars _stars = new(24) { At = Corner.Bottom };

    public DropItemCard()
    {
        (Spacing, Stretch) = (8, true);
        Cell.Add(_stars);
        _stars.Position = new(0, 38);
        Add(Cell);
        Add(new Box(_word, _chance) { Height = 30, Padding = new(8, 0) });
    }

    public void Show(DropItemModel model)
    {
        float chance = model.Drop.Chance;
        // The first match wins: 1 or more is Always, 0.5 up to just below 1 is Often, and 0.49 is
        // Rarely. The wording comes from the model, so changing these limits changes only colours.
        _word.Tint = chance >= 1 ? Always : chance >= 0.5f ? Often : Rarely;
        // This range must match that of Often above, since the dark ink belongs to the amber
        // ground.
        _chance.Tint = chance is >= 0.5f and < 1 ? Palette.InkOnAmber : Colour.White;
        _chance.Text = model.ChanceDescription;
        _stars.ShowFirst(model.Stars);
        _stars.Count = 1;
    }
}

public sealed class DropItemBinder : ZCViewBinder<DropItemModel, DropItemCard>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // Fills the card once when the binders are created. Only the cell gets a binder of its
        // own.
        View.Show(Model);
        return [new ItemBinder().Setup(Model.Item, View.Cell)];
    }
}

/// <summary>A chest as large as life, on the colour of its rarity.</summary>
public sealed class ChestPicture : Box
{
    readonly Image _back = new() { Inset = 0, KeepsProportions = false };
    readonly Image _chest = new() { Size = new(190) };

    public ChestPicture()
    {
        Height = 236;
        foreach (var part in (View[])[_back, _chest]) Add(part);
    }

    public void Show(Entity chest) => (_back.Picture, _chest.Picture) = (Cards.Back((Rarity)chest.GetRarity()), Assets.Picture(chest.GetSpriteResourceName()));
}

/// <summary>
/// Rarity decides first, and a lower SortNumber comes first among equals. The provider is asked at
/// the call, but sorting waits until the result is enumerated and is repeated with each
/// enumeration.
/// </summary>
public static class ChestContents
{
    /// <summary>All that may be in a chest, the rarest first.</summary>
    public static IEnumerable<DropItem> GetContents(this IDropProviderService dropProviderService, Entity chest) =>
        dropProviderService.GetPreviewDropItems(chest).OrderByDescending(item => item.GameItem.GetRarity()).ThenBy(item => item.SortNumber);
}
