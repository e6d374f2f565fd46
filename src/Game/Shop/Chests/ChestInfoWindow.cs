/*
 * Shows the possible contents of one chest as a scrolling list of names and chances. The model
 * turns the chest of the request into finished texts when it is created, and the binder copies
 * them into the window once. Only the button for leaving needs a lasting binding.
 */
namespace Ostrevia.Game;

/// <summary>Opens a list that names everything that may be in a chest, and says how often each thing comes.</summary>
public sealed record ChestInfoMessage(Entity Chest);

public sealed class ChestInfoModel(ChestInfoMessage request, IDropProviderService dropProviderService, ILocalizationService texts) : WindowModel
{
    public Entity Chest => request.Chest;
    public string Name { get; } = request.Chest.LocalizeName(texts);
    public string Description { get; } = request.Chest.LocalizeDescription(texts);
    public string Rarity { get; } = request.Chest.LocalizeRarity(texts);

    /// <summary>
    /// Each line is made once, from what the drop provider returns. The number stands before the
    /// name only when it is above one: a count of 5 gives "5 " and the name, a count of 1 the name
    /// alone.
    /// </summary>
    public IReadOnlyList<(string Name, string Chance)> Items { get; } =
        [.. dropProviderService
            .GetContents(request.Chest)
            .Select(item => ((item.Count > 1 ? $"{item.Count.Grouped()} " : "") + item.GameItem.LocalizeName(texts), item.LocalizeChance(texts)))];
}

public sealed class ChestInfoWindow : WindowView
{
    public readonly ChestPicture Picture = new() { Width = 260 };
    public readonly Label Rarity = Labels.Value();
    public readonly Label Description = Labels.Second();
    public readonly TextButton Leave = Buttons.White("btn_close");
    readonly Column _items = new() { Spacing = 8, Stretch = true };

    public ChestInfoWindow() : base(Frames.Popup())
    {
        Body.Add(new Row(Picture, new Column(Rarity, Description) { Spacing = 10, Stretch = true, Grow = 1 }) { Spacing = 28 });
        Body.Add(new RowList(_items, mostHeight: 420), new Row(Leave) { Align = Corner.Middle });
    }

    public void Show(IReadOnlyList<(string Name, string Chance)> items)
    {
        // Removes the lines of an earlier call, so that a second call replaces the list instead of
        // extending it. The loop runs over a copy, as destroying a line may change the children.
        foreach (var old in _items.Children.ToArray()) old.Destroy();
        foreach (var (name, chance) in items)
        {
            // The nested braces set properties on the parts that the line already has; they do not
            // create new ones.
            var line = new Fact { Icon = { Active = false }, Caption = { Text = name, Grow = 1 }, Value = { Text = chance } };
            line.Padding = new(18, 0);
            _items.Add(line);
        }
    }
}

public sealed class ChestInfoBinder : ZCViewBinder<ChestInfoModel, ChestInfoWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Title.Text = Model.Name;
        View.Rarity.Text = Model.Rarity;
        View.Description.Text = Model.Description;
        View.Rarity.Tint = GameConst.GetRarityColor(Model.Chest.GetRarity());
        View.Picture.Show(Model.Chest);
        View.Show(Model.Items);
        return [new ButtonBinder(View.Leave, Model.CloseReceiver)];
    }
}
