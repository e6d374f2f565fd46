/*
 * Shows how the stars of a building raise its order rewards. The model turns the level effects of
 * a building into one row per star, and asks the bureau for the sums. The view binds to both lists
 * separately: the rows go through a line list, while the sums fill two fixed labels. Show has to
 * be called again whenever the building or its stars change, because the model keeps neither.
 */
namespace Ostrevia.Game;

/// <summary>A bonus such as "+10%", beside the picture of what it raises.</summary>
public sealed record BonusLabelModel(Picture? Icon, string Text);

public sealed record CommercialBuildingBonusPanelItemModel(int Star, bool IsReached, BonusLabelModel BonusLabel);

/// <summary>
/// Lists what each star of a building adds to the rewards of its orders. Below this list stands the sum for the stars that the building already
/// has.
/// </summary>
public sealed class CommercialBuildingBonusPanelModel(IBureauSystem bureau)
{
    /// <summary>
    /// The order here is the order of the labels in the view, which has exactly two places for
    /// them.
    /// </summary>
    static readonly BuildingLevelBonusTypes[] Totals = [BuildingLevelBonusTypes.IncreaseSoftFromContract, BuildingLevelBonusTypes.IncreaseExpFromContract];

    public ObservableLines<CommercialBuildingBonusPanelItemModel> BonusItems { get; } = new();
    public ObservableLines<BonusLabelModel> TotalBonusLabels { get; } = new();

    public void Show(KeyObject building, int stars)
    {
        var effects = building.Entity.Get<BuildingLevelBonusMetaBeh>()?.Effects ?? [];
        // The index is taken before effects without display data are dropped, so the remaining
        // rows keep their true star numbers. With three effects, the second lacking data, the rows
        // are stars 1 and 3. If the building has 2 stars, star 1 is reached and star 3 is not.
        BonusItems.Value =
        [
            .. from row in effects.Index()
               where BuffHelper.GetDatta(row.Item.EffectType) is not null
               select new CommercialBuildingBonusPanelItemModel(row.Index + 1, row.Index < stars, Describe(row.Item.EffectType, row.Item.Value)),
        ];
        TotalBonusLabels.Value = [.. Totals.Select(type => Describe(type, bureau.GetBuildingBonus(building, type)))];
    }

    /// <summary>
    /// Needs a type for which GetDatta returns data. The rows are filtered for this beforehand, but
    /// the types in Totals are not, so a type added there must have data as well.
    /// </summary>
    static BonusLabelModel Describe(BuildingLevelBonusTypes type, float share) =>
        new(Assets.Picture(BuffHelper.GetDatta(type)!.Icon), BuffHelper.FormatValue(share));
}

public sealed class CommercialBuildingBonusPanelView : Column
{
    readonly LineList<CommercialBuildingBonusPanelItemModel, StarRow> _items = new(() => new(), (row, item) => row.Show(item)) { Spacing = 4 };
    readonly BonusLabel[] _totals = [new(), new()];

    public CommercialBuildingBonusPanelView()
    {
        Spacing = 8;
        Stretch = true;
        var totals = new Row(_totals) { Spacing = 20, Align = Corner.Middle };
        var total = new Column(Labels.Small("text_contracts_total", TextAlign.Centre), totals) { Stretch = true };
        Add(Labels.Value("text_contracts_mastery_bonus"), _items, total);
    }

    public IZCBinder BinderOfItems(CommercialBuildingBonusPanelModel panel) => _items.BinderOf(panel.BonusItems);

    public IZCBinder BinderOfTotals(CommercialBuildingBonusPanelModel panel) =>
        new ValueBinder<IReadOnlyList<BonusLabelModel>>(panel.TotalBonusLabels, ShowTotals);

    /// <summary>
    /// Pairs labels and views by position and stops at the shorter list. A third total would
    /// therefore stay invisible until _totals gets a third view.
    /// </summary>
    void ShowTotals(IReadOnlyList<BonusLabelModel> labels)
    {
        foreach (var (view, label) in _totals.Zip(labels)) view.Show(label);
    }

    sealed class BonusLabel : Row
    {
        readonly Image _icon = new() { Size = new(30) };
        readonly Label _text = Labels.Value();

        public BonusLabel()
        {
            Spacing = 8;
            Add(_icon, _text);
        }

        /// <summary>
        /// The tint is assigned even when it is null, so no colour stays from an earlier call.
        /// </summary>
        public void Show(BonusLabelModel label, Colour? tint = null)
        {
            _icon.Picture = label.Icon;
            _text.Text = label.Text;
            _text.Tint = tint;
        }
    }

    sealed class StarRow : Row
    {
        /// <summary>
        /// A single star serves as a lamp: a count of 1 lights it and 0 leaves it empty. The number
        /// beside it tells which star is meant.
        /// </summary>
        readonly Stars _star = new(28, most: 1);
        readonly Label _number = Labels.Small();
        readonly BonusLabel _bonus = new() { Grow = 1, Padding = new(20, 0, 0, 0) };
        readonly Image _tick = new(Assets.Picture("symbol_check")) { Size = new(22), Tint = Palette.Good };

        public StarRow()
        {
            Surface = Backgrounds.Well(13);
            Height = 40;
            Padding = new(10, 0, 14, 0);
            Spacing = 6;
            Add(_star, _number, _bonus, _tick);
        }

        public void Show(CommercialBuildingBonusPanelItemModel item)
        {
            _star.Count = item.IsReached ? 1 : 0;
            _number.Text = $"{item.Star}";
            _bonus.Show(item.BonusLabel, item.IsReached ? Palette.Good : Palette.SecondInk);
            _tick.Active = item.IsReached;
        }
    }
}
