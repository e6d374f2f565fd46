/*
 * Draws one loyalty level as a heart with a number, followed by cells for its items. The binder
 * writes the number and the background once, as neither changes after the model is created, while
 * the items are bound as a collection to the view's pool of cells.
 */
namespace Ostrevia.Game;

/// <summary>One row of the loyalty window.</summary>
public sealed record LoyaltyLevelModel(int Level, bool IsCurrent)
{
    public ObservableCollection<ItemModel> Items { get; } = new();
}

public sealed class LoyaltyLevelView : Row
{
    public readonly Label Level = Labels.Heading();
    public readonly PoolViewProvider<ItemCell> Items;

    public LoyaltyLevelView()
    {
        Padding = new(28, 10, 14, 10);
        var cells = new Row { Spacing = 12 };
        Items = new(cells, () => new ItemCell(hasName: false, zoom: 0.8f) { CountsOne = true });
        var heart = new Image(Assets.Picture("IconsClean/Ico_Loyalty")) { Size = new(52) };
        Add(new Row(heart, Labels.Heading("text_friend_loyalty_lvl"), Level) { Spacing = 10, Grow = 1 }, cells);
    }
}

public sealed class LoyaltyLevelViewModel : ZCViewBinder<LoyaltyLevelModel, LoyaltyLevelView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Level.Text = $"{Model.Level}";
        // The flag is set when the row is created, so a level gained later does not move the
        // highlight.
        View.Surface = Model.IsCurrent ? Backgrounds.Amber() : Backgrounds.Row();
        return [new ViewBinder<ItemModel, ItemCell, ItemBinder>(Model.Items, View.Items)];
    }
}
