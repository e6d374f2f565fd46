namespace Ostrevia.Game;

/// <summary>An item that is needed, and how many of it the player has. When a count changes, a new model is created.</summary>
public sealed class UIViewRequiredElementModel(Entity item, int current, int total)
{
    const int MostDigits = 6;

    public Entity Item => item;
    public int Current => current;
    public int Total => total;
    public bool NotEnough => current < total;

    /// <summary>A text such as "3 / 5". If both numbers together are too long for the cell, only the needed number is shown.</summary>
    public string EntireText => $"{current}{total}".Length <= MostDigits ? $"{current.Grouped()} / {total.Grouped()}" : total.Grouped();

    public UIViewButtonReceiver InfoButtonByIcon { get; } = new();
}

/// <summary>The items that the player needs for something, such as a building.</summary>
/// <param name="onInfo">is called with the item that the player has tapped, and with the view of this item</param>
public sealed class UIViewRequiredElementModelCollection(IInventoryService inventory, Action<Entity, View> onInfo)
    : ObservableCollection<UIViewRequiredElementModel>
{
    /// <summary>
    /// Shows the needed items. The method does nothing when neither the items nor their counts have changed, so it may be called every second.
    /// </summary>
    public void Show(IEnumerable<IInventoryItem> needed)
    {
        var now = needed.Select(item => (Item: item.Entity, Current: inventory.GetItemCount(item.Entity), Total: item.Count)).ToList();
        if (now.SequenceEqual(CollectionElements.Select(element => (element.Item, element.Current, element.Total)))) return;

        Clear();
        foreach (var (item, current, total) in now)
        {
            var element = new UIViewRequiredElementModel(item, current, total);
            element.InfoButtonByIcon.Setup(button => onInfo(item, button));
            Add(element);
        }
    }
}

/// <summary>
/// Shows the cell of an item, and below it a text such as "3 / 5". The text is red while the player has too little, and green when he has
/// enough.
/// </summary>
public sealed class RequiredElementView : Column
{
    public readonly ItemCell Icon;

    readonly Label _text = new("", new(22, TextWeight.Black) { Wraps = false, Align = TextAlign.Centre }) { Narrows = true };
    readonly Box _well;

    public RequiredElementView(float zoom = 1)
    {
        Icon = new ItemCell(hasName: false, zoom) { Count = "" };
        _well = new Box(_text) { Size = new(Icon.Width, 36), Padding = new(6, 0), Stretch = true };
        Spacing = 8;
        Add(Icon, _well);
    }

    public void Show(UIViewRequiredElementModel element)
    {
        Icon.Icon = element.Item.GetPicture();
        Icon.Rarity = element.Item.GetRarity();
        _text.Text = element.EntireText;
        _text.Tint = element.NotEnough ? Palette.Short : Palette.Good;
        _well.Surface = element.NotEnough ? Backgrounds.ShortWell(13) : Backgrounds.Well(13);
    }
}

public sealed class RequiredElementViewModel : ZCViewBinder<UIViewRequiredElementModel, RequiredElementView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return [new ButtonBinder(View.Icon, Model.InfoButtonByIcon)];
    }
}

/// <summary>Shows needed items side by side.</summary>
public sealed class RequiredElementRow : Row
{
    readonly PoolViewProvider<RequiredElementView> _elements;

    /// <param name="zoom">the size of the cells; 1 is the usual size</param>
    public RequiredElementRow(float zoom = 0.85f)
    {
        Spacing = 16;
        Align = Corner.Middle;
        _elements = new(this, () => new RequiredElementView(zoom));
    }

    public IZCBinder BinderOf(ObservableCollection<UIViewRequiredElementModel> items) =>
        new ViewBinder<UIViewRequiredElementModel, RequiredElementView, RequiredElementViewModel>(items, _elements);
}
