namespace Ostrevia.Game;

/// <summary>An item that may be in a chest, and a word for how likely it is.</summary>
public sealed class DropItemModel(DropItem item, IWindowServicesContainer services)
{
    public float Chance => item.Chance;
    public ItemModel Item { get; } = new ItemModel().SetupPrize(item.GameItem, item.Count, services.LocalizationService, services.MessageService);
    public string ChanceDescription { get; } = item.LocalizeChance(services.LocalizationService);

    /// <summary>The bonuses of a vehicle: how much faster it is, and how much fuel it saves. Empty for most items.</summary>
    public IReadOnlyList<ParametersData> Parameters { get; } = [.. item.GameItem.GetTransportBonuses(services.LocalizationService)];
}

public sealed class DropItemBigView : Column
{
    static readonly TextStyle SmallStyle = new(18, TextWeight.Black) { Wraps = false, Align = TextAlign.Centre };
    static readonly Colour Always = new("53A900"), Often = new("FEA900"), Perhaps = new("4480FA");

    public readonly ItemCell Cell = new();
    readonly Row _parameters = new() { Spacing = 4, Align = Corner.Middle };
    readonly Image _word = new(Marks.Word) { Inset = 0, KeepsProportions = false };
    readonly Label _chance = new("", SmallStyle);

    public DropItemBigView()
    {
        Spacing = 8;
        Stretch = true;
        Add(Cell);
        Add(new Box(_word, _chance) { Height = 30, Padding = new(8, 0) });
        Add(_parameters);
    }

    /// <summary>Returns the height that a card needs so that each of these items has enough room.</summary>
    public static float HeightFor(IEnumerable<DropItemModel> items) => items.Any(item => item.Parameters.Count > 0) ? 236 : 208;

    public void Show(DropItemModel model)
    {
        float chance = model.Chance;
        _word.Tint = chance >= 1 ? Always : chance >= 0.5f ? Often : Perhaps;
        _chance.Tint = chance is >= 0.5f and < 1 ? Palette.InkOnAmber : Colour.White;
        _chance.Text = model.ChanceDescription;
        foreach (var old in _parameters.Children.ToArray()) old.Destroy();
        foreach (var line in model.Parameters)
            _parameters.Add(new Row(
                new Image(Assets.Picture(line.IconName)) { Size = new(22) },
                new Label(line.Value, SmallStyle) { Tint = line.Color }) { Spacing = 2 });
    }
}

public sealed class DropItemBigViewModel : ZCViewBinder<DropItemModel, DropItemBigView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return [new ItemBinder().Setup(Model.Item, View.Cell)];
    }
}

/// <summary>A large picture of a chest. The colour behind it shows how rare the chest is.</summary>
public sealed class ChestPicture : Box
{
    readonly Image _back = new() { Inset = 0, KeepsProportions = false };
    readonly Image _chest = new() { Size = new(190) };

    public ChestPicture()
    {
        Height = 236;
        Add(_back, _chest);
    }

    public void Show(Entity chest)
    {
        _back.Picture = Cards.Back((Rarity)chest.GetRarity());
        _chest.Picture = chest.GetPicture();
    }
}

public static class ChestContents
{
    /// <summary>
    /// Lists everything that may be in a chest, the rarest first. The chance of an item is the chance to find at least one piece of it.
    /// </summary>
    public static IEnumerable<DropItem> GetContents(this IDropProviderService dropProviderService, Entity chest)
    {
        var items = dropProviderService.GetPreviewDropItems(chest);
        int draws = (chest.Get<Drop>()?.Count ?? 0) - items.Count(item => item.IsCertain);
        float weights = items.Where(item => !item.IsCertain).Sum(item => item.Chance);
        return items
            .Select(item => item.IsCertain || draws <= 0 ? item : item.WithChance(1 - MathF.Pow(1 - item.Chance / weights, draws)))
            .OrderByDescending(item => item.GameItem.GetRarity())
            .ThenBy(item => item.SortNumber);
    }
}
