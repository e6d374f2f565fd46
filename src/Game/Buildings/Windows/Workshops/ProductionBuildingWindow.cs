/*
 * Builds the window of a building with several production slots in one of two forms, chosen once
 * in the constructor. On land that is still locked, only the button that leads to the land is set
 * up; otherwise each slot gets a card from makeCard. The view holds both forms in one container
 * and shows one of them by its index. The view model copies that choice a single time and then
 * binds the cards and the button.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Shows the orders of a building that can produce several at the same time. While the player does not own the land below the building, the
/// window only leads him to the block of land that he should buy next.
/// </summary>
public sealed class ProductionBuildingWindowModel : WorkshopWindowModel
{
    /// <summary>The offset from the corner tile of a block of land to the middle of the block.</summary>
    static readonly Vector3 ToMiddleOfLand = new(-9, 0, 9);

    public ProductionBuildingWindowModel(
        ProductionBuildingWindowMessage request,
        Func<GenerationSlotsComponent, GenerationSlot, string, Action, SlotCardModel> makeCard,
        CurrencyPanels panels,
        IExpansionsSystem expansions,
        IMapObjectSystem map,
        IMessageService messages,
        IOverlayController overlay,
        ILocalizationService texts) : base(request.Component.KeyObject, map, texts, overlay)
    {
        var component = request.Component;
        Building.Parameters.Value = component.KeyObject.Entity.GetBuildingParameters(texts);
        Counters.AddRange(panels.Hard(), panels.Soft());

        // Takes the first required item of the first slot to stand for the whole building. Without
        // slots or requirements it is null, and no extra counter appears.
        var input = component.Slots is [{ OrderData.RequirementItems: [var first, ..] }, ..] ? first.Entity : null;
        // Both money counters are already in the list, so an input that is money would appear
        // twice. Any other input goes in front of them.
        if (input is not null && !input.HasTagFromList(GameConst.MONEY_TAG_ID, GameConst.MONEY_HARD_TAG_ID))
            Counters.Insert(0, panels.Of(input.Id, () => messages.SendMessage(new ItemInfoMessage(input, CloseWindow))));

        // Only a map object that exists and is disabled counts as locked. A building without a map
        // object goes on to the cards below.
        if (component.KeyObject.MapObject is { Enabled: false } place)
        {
            ShowMeButton.Setup(() =>
            {
                var land = expansions.GetNearestExpansionTileToMapObject(place) + ToMiddleOfLand;
                messages.SendMessage(new ShowPositionMessage(land, GroundHighlight.KeyOf((4, 4))));
                CloseWindow();
            });
            // Leaves IsActive false and Cards empty, which is the state the view needs for its
            // locked form.
            return;
        }

        IsActive = true;
        foreach (var slot in component.Slots) Cards.Add(makeCard(component, slot, "btn_start", CloseWindow));
    }

    /// <summary>
    /// Fixed after construction, so the view model assigns it to the view without a binder.
    /// </summary>
    public bool IsActive { get; }
    public ObservableCollection<SlotCardModel> Cards { get; } = new();
    public UIViewButtonReceiver ShowMeButton { get; } = new();
}

public sealed class ProductionBuildingWindow : WorkshopWindow
{
    public readonly SlotCardList Cards = new();
    public readonly TextButton ShowMeButton = Buttons.Blue(GameConst.BTN_SHOW_ME);

    public ProductionBuildingWindow()
    {
        ShowMeButton.Icon = Assets.Picture("symbol_show");
        var padlock = new Image(Assets.Picture("thing_lock")) { Size = new(120) };
        var inactive = new Column(padlock, Labels.Heading("text_production_unlock", TextAlign.Centre), ShowMeButton)
        {
            Surface = Backgrounds.Well(20), Padding = 40, Spacing = 28, Align = Corner.Middle, Grow = 1,
        };
        // The order matters: IsActive selects the locked form as child 0 and the cards as child 1.
        Work.Add(inactive, Cards);
    }

    public bool IsActive { set => Work.ShowOnly(value ? 1 : 0); }
}

public sealed class ProductionBuildingWindowViewModel : ZCViewBinder<ProductionBuildingWindowModel, ProductionBuildingWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.IsActive = Model.IsActive;
        return [.. View.BindersOf(Model), View.Cards.BinderOf(Model.Cards), new ButtonBinder(View.ShowMeButton, Model.ShowMeButton)];
    }
}
