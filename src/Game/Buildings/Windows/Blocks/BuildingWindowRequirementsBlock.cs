namespace Ostrevia.Game;

/// <summary>Lists what a building or a production run needs: conditions that do not hold yet, and items.</summary>
/// <param name="onInfo">is called with the item that the player has tapped, and with the view of this item</param>
public sealed class BuildingWindowRequirementsBlockModel(IInventoryService inventory, Action<Entity, View> onInfo)
{
    public ObservableBool Visibility { get; } = new();
    public ObservableLines<UIViewRequiredConditionModel> RequiredConditionsCollection { get; } = new();
    public ObservableBool RequiredItemsVisibility { get; } = new();
    public UIViewRequiredElementModelCollection RequiredItemsCollection { get; } = new(inventory, onInfo);

    public void Show(IReadOnlyList<IInventoryItem> items, params List<GameConditionUtility.GameConditionInfo> unmet)
    {
        RequiredConditionsCollection.Value = unmet.ConvertAll(info => new UIViewRequiredConditionModel(info.NameKey.Trim(), Assets.Picture(info.IconKey)));
        RequiredItemsCollection.Show(items);
        RequiredItemsVisibility.Value = items.Count > 0;
        Visibility.Value = items.Count > 0 || unmet.Count > 0;
    }
}

public sealed class BuildingWindowRequirementsBlockView : Column
{
    public readonly LineList<UIViewRequiredConditionModel, UIViewRequiredCondition> RequiredConditions = new(() => new(), (view, line) => view.Show(line));

    /// <summary>The cells are small enough for five in a row.</summary>
    public readonly RequiredElementRow RequiredItems = new(zoom: 0.72f) { Align = Corner.Left, Spacing = 10 };

    public BuildingWindowRequirementsBlockView()
    {
        Spacing = 8;
        Stretch = true;
        Add(Labels.Value("text_required_building"), RequiredConditions, RequiredItems);
    }
}

public sealed class BuildingWindowRequirementsBlockViewModel : ZCViewBinder<BuildingWindowRequirementsBlockModel, BuildingWindowRequirementsBlockView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BoolBinder(Model.Visibility, View),
        View.RequiredConditions.BinderOf(Model.RequiredConditionsCollection),
        new BoolBinder(Model.RequiredItemsVisibility, View.RequiredItems),
        View.RequiredItems.BinderOf(Model.RequiredItemsCollection),
    ];
}
