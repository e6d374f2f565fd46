/*
 * Keeps the fill text on a cargo button up to date. Between Subscribe and Unsubscribe the model
 * recomputes the text on each buff or item event, and the view model copies it to the button.
 * Clicks go to the model's Button, whose action is set by whoever creates the model.
 */
namespace Ostrevia.Game;

/// <summary>A button that shows how full the cargo storage is, and opens it.</summary>
public sealed class WarehouseWidgetModel(CargoRoom cargo, IBuffSystem buffs, IInventoryEventsDispatcher inventoryEvents) : ISubscribing
{
    public UIViewButtonReceiver Button { get; } = new();

    /// <summary>How full the storage is, such as "35/50".</summary>
    public ObservableString Fill { get; } = new();

    public void Subscribe()
    {
        buffs.OnAddBuff += OnBuffChange;
        buffs.OnRemoveBuff += OnBuffChange;
        inventoryEvents.OnItemCountChanged += OnItemCountChanged;
        UpdateValue();
    }

    public void Unsubscribe()
    {
        buffs.OnAddBuff -= OnBuffChange;
        buffs.OnRemoveBuff -= OnBuffChange;
        inventoryEvents.OnItemCountChanged -= OnItemCountChanged;
    }

    void OnBuffChange(Entity buff) => UpdateValue();

    /// <summary>
    /// Items are not filtered by tag, because an update only rewrites one short text.
    /// </summary>
    void OnItemCountChanged(Entity item) => UpdateValue();

    /// <summary>
    /// Measures against the total, whereas the storage window's text shows the plain capacity and
    /// adds the bonus separately.
    /// </summary>
    void UpdateValue() => Fill.Value = $"{cargo.Held.Grouped()}/{cargo.Total.Grouped()}";
}

public sealed class WarehouseWidgetView : Row
{
    public readonly TextButton Button = Buttons.White("text_cargo_storage", 58);

    public WarehouseWidgetView()
    {
        Button.LeftIcon = Assets.Picture("IconsClean/Ico_Cargo");
        Padding = new(0, 0, 14, 0);
        Add(Button);
    }
}

public sealed class WarehouseWidgetViewModel : ZCViewBinder<WarehouseWidgetModel, WarehouseWidgetView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
        [new ButtonBinder(View.Button, Model.Button), new ValueBinder<string?>(Model.Fill, fill => View.Button.Text2 = fill ?? "")];
}
