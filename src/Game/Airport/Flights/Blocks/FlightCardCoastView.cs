/*
 * Turns the needs and the wear of one flight into the lines of a card. SetupNeeds and
 * SetupDurability work out the values and put them into the model's observables, in either order.
 * The binders pass each new value to the view, where FlightCost.Show fills or hides a line. The
 * player's stock is read only while SetupNeeds runs, so it has to be called again to show a later
 * change.
 */
namespace Ostrevia.Game;

/// <summary>
/// Shows what a flight costs with a certain aircraft. Whatever the player lacks is red. Nothing in the game uses this model and its view at
/// present.
/// </summary>
public sealed class FlightCardCoastModel(IMessageService messages, ILocalizationService texts, IInventoryService inventory)
{
    /// <summary>The fuel that the flight needs. Null hides the line.</summary>
    public ObservableValue<FlightCost?> Fuel { get; } = new(null);

    public ObservableValue<FlightCost?> Passengers { get; } = new(null);
    public ObservableValue<FlightCost?> Durability { get; } = new(null);

    /// <summary>What the flight needs apart from fuel and passengers.</summary>
    public ObservableCollection<UIViewIconTextModel> RequiredItems { get; } = new();

    public ObservableBool RequiredItemsVisibility { get; } = new();

    /// <summary>The button that shows the player where he gets the last of the <see cref="RequiredItems"/>.</summary>
    public UIViewButtonReceiver RequiredInfoButton { get; } = new();

    /// <summary>
    /// Damage equal to the health already counts as short: with a health of 5, damage 5 is marked
    /// and damage 4 is not. Without wear, or with damage 0, the value becomes null.
    /// </summary>
    public void SetupDurability(Transport aircraft, RepairAndDamage? wear) => Durability.Value = wear is { DamageValue: not 0 and var damage }
        ? new(Assets.Picture("IconsClean/Ico_Durability"), texts.Localize("text_vehicle_durability"), damage, IsShort: damage >= aircraft.Health)
        : null;

    public void SetupNeeds(Transport aircraft, Entity? requirementProvider)
    {
        var needs = TransportTools.GetRequirementItems(aircraft, requirementProvider);
        bool savesFuel = aircraft.TransportUpgrades.GetTransportCharacteristicValue(TransportCharacteristic.Fuel) > 0;
        // This call and the next take their entries out of the list, so both must come before the
        // loop. Otherwise fuel and passengers would appear again among the required items.
        Fuel.Value = TakeNeed(needs, GameConst.AIRCRAFT_OIL_ID, savesFuel);
        Passengers.Value = TakeNeed(needs, GameConst.PASSENGERS_ID, hasBonus: false);

        RequiredItems.Clear();
        foreach (var need in needs)
        {
            RequiredItems.Add(new UIViewIconTextModel().SetupNeed(need.Entity, inventory.GetItemCount(need.Entity), need.Count, texts));
            RequiredInfoButton.Setup(() => messages.SendMessage(new ItemInfoMessage(need.Entity)));
        }

        // Counts what is left in the list, so a flight that needs only fuel and passengers hides
        // the row.
        RequiredItemsVisibility.Value = needs.Count > 0;
    }

    FlightCost? TakeNeed(List<IInventoryItem> needs, int itemId, bool hasBonus)
    {
        if (needs.Find(line => line.Entity.Id == itemId) is not { } need) return null;
        needs.Remove(need);
        // The entry is already removed here, so a need of 0 gets no line of its own and does not
        // turn up among the required items either.
        if (need.Count == 0) return null;
        int held = inventory.GetItemCount(need.Entity);
        // For a need of 30 with a bonus, 29 held is short, 30 is neither short nor reduced, and 31
        // is reduced. The two marks therefore exclude each other.
        return new(need.Entity.GetPicture(), need.Entity.LocalizeName(texts), need.Count, held < need.Count, hasBonus && held > need.Count);
    }
}

/// <param name="IsReduced">whether the aircraft needs less fuel than usual, and the player has more than the flight needs</param>
public sealed record FlightCost(Picture? Icon, string Name, int Count, bool IsShort, bool IsReduced = false)
{
    public static void Show(FlightCost? cost, Fact line)
    {
        // A null cost gives a null text, which hides the line. Its old icon and caption stay until
        // the next cost replaces them.
        line.ShowOrHide(cost?.Count.Grouped());
        if (cost is null) return;
        line.Icon.Picture = cost.Icon;
        line.Caption.Text = cost.Name;
        line.IsShort = cost.IsShort;
        if (cost.IsReduced) line.Value.Tint = Palette.Good;
    }
}

public sealed class FlightCardCoastView : Column
{
    public readonly Fact Fuel = new(), Passengers = new(), Durability = new();
    public readonly PoolViewProvider<Fact> RequiredItems;
    public readonly Button RequiredInfoButton = Buttons.Info();
    public readonly Row RequiredItemsRow;

    public FlightCardCoastView()
    {
        var items = new Column { Spacing = 8, Stretch = true, Grow = 1 };
        RequiredItems = new(items, () => new Fact());
        // The button shares the row with the items, so one visibility value hides both.
        RequiredItemsRow = new Row(items, RequiredInfoButton) { Spacing = 10 };
        Spacing = 8;
        Stretch = true;
        Add(Labels.Second("text_items_required"), Fuel, Passengers, Durability, RequiredItemsRow);
    }
}

public sealed class FlightCardCoastViewModel : ZCViewBinder<FlightCardCoastModel, FlightCardCoastView>
{
    /// <summary>
    /// The three costs need no visibility binder, because their null value already hides the line.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ValueBinder<FlightCost?>(Model.Fuel, cost => FlightCost.Show(cost, View.Fuel)),
        new ValueBinder<FlightCost?>(Model.Passengers, cost => FlightCost.Show(cost, View.Passengers)),
        new ValueBinder<FlightCost?>(Model.Durability, cost => FlightCost.Show(cost, View.Durability)),
        new ViewBinder<UIViewIconTextModel, Fact, UIViewIconTextViewModel>(Model.RequiredItems, View.RequiredItems),
        new BoolBinder(Model.RequiredItemsVisibility, View.RequiredItemsRow),
        new ButtonBinder(View.RequiredInfoButton, Model.RequiredInfoButton),
    ];
}
