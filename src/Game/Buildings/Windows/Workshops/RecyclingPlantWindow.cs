/*
 * Shows one card for each slot of the plant and tells the base window what the plant holds and how
 * to empty it. The constructor makes the cards once, while Contents and TryEmpty read the slots
 * anew at each use. Finished and unfinished runs are treated differently throughout: the first
 * yield their output, the others their ingredients.
 */
namespace Ostrevia.Game;

/// <summary>Shows the production places of the event's recycling plant. All places produce the same thing.</summary>
public sealed class RecyclingPlantWindowModel : RecyclingWindowModel
{
    readonly GenerationSlotsComponent _plant;

    public RecyclingPlantWindowModel(
        PlantRecyclingInfoWindowMessage request,
        Func<GenerationSlotsComponent, GenerationSlot, string, Action, SlotCardModel> makeCard,
        RecyclingServices services) : base(request.Component.KeyObject, services)
    {
        _plant = request.Component;
        foreach (var slot in _plant.Slots)
        {
            var card = makeCard(_plant, slot, "btn_recycle", CloseWindow);
            card.ReadyKey = "text_event_production_slot_desc";
            Cards.Add(card);
        }
    }

    public ObservableCollection<SlotCardModel> Cards { get; } = new();

    protected override string AnalyticWindowName => "recycling_plant_window";

    /// <summary>
    /// A slot without a contract adds nothing, a finished one adds its certain output, and a
    /// running one adds the ingredients that went in.
    /// </summary>
    protected override List<IInventoryItem> Contents =>
    [
        .. from slot in _plant.Slots
           where slot.Contract is not null
           from item in slot.Contract.IsCompleted() ? CertainOutput(slot) : slot.OrderData.RequirementItems
           select item,
    ];

    protected override bool TryEmpty()
    {
        // Finished slots are claimed before anything is returned. The first claim that fails ends
        // the loop, so ReturnAll does not run, but slots claimed earlier stay claimed. With no
        // finished slot the check passes at once.
        if (!_plant.Slots.Where(slot => slot.Contract.IsCompleted()).All(slot => _plant.TryClaim(slot))) return false;
        _plant.ReturnAll();
        return true;
    }

    /// <summary>
    /// Leaves out drops that depend on chance, since they cannot be promised. The parentheses make
    /// the conversion run even when the order has no Drop.
    /// </summary>
    static List<IInventoryItem> CertainOutput(GenerationSlot slot) =>
        (slot.OrderData.Order.Get<Drop>()?.Items.FindAll(item => item.IsCertain)).ConvertToListItem();
}

public sealed class RecyclingPlantWindow : RecyclingWindow
{
    public readonly SlotCardList Cards = new();

    public RecyclingPlantWindow() : base("text_event_production_desc") => Work.Add(Cards);
}

public sealed class RecyclingPlantWindowViewModel : ZCViewBinder<RecyclingPlantWindowModel, RecyclingPlantWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() => [.. View.BindersOf(Model), View.Cards.BinderOf(Model.Cards)];
}
