namespace Ostrevia.Game;

/// <summary>
/// Shows one fuel in the window of the refinery: how fast it is produced, how full its tank is, and what the next level adds.
/// </summary>
public sealed class OilRefineryBottomBlockModel(
    FuelGenerationContainer source,
    IFuelGenerationService generation,
    IInventoryService inventory,
    IInventoryLimitService limits,
    IInventoryEventsDispatcher inventoryEvents,
    ILocalizationService texts) : ISubscribing
{
    public Entity Fuel => source.Fuel;
    public string Caption => Fuel.LocalizeName(texts);

    /// <summary>How much more the tank will hold after the next upgrade.</summary>
    public int Gain { get; init; }

    /// <summary>Says from which level the fuel is available. Null when the player has reached that level.</summary>
    public string? LockedCaption { get; init; }

    public string IncomeCaption => $"{texts.Localize("text_income")}:";

    /// <summary>How many units are produced in <see cref="IncomeTime"/>.</summary>
    public ObservableString Income { get; } = new();

    public ObservableString IncomeTime { get; } = new();
    public ObservableValue<(int Held, int Limit)> Capacity { get; } = new((0, 0));

    public void Subscribe()
    {
        generation.OnGenerationChange += UpdateIncome;
        inventoryEvents.OnItemCountChanged += UpdateCapacity;
        UpdateIncome();
        UpdateCapacity(Fuel);
    }

    public void Unsubscribe()
    {
        generation.OnGenerationChange -= UpdateIncome;
        inventoryEvents.OnItemCountChanged -= UpdateCapacity;
    }

    void UpdateIncome()
    {
        Income.Value = $"{source.ResourceCount}";
        IncomeTime.Value = $"/{texts.LocalizeTimeWithoutZeros(source.BuffedInterval).Trim()}";
    }

    void UpdateCapacity(Entity changed) => Capacity.Value = (inventory.GetItemCount(Fuel), limits.GetLimitForEntity(Fuel));
}

public sealed class OilRefineryBottomBlock : Column
{
    public readonly Fact Income = new("thing_time");
    public readonly Label IncomeTime = Labels.Second();
    public readonly ProgressBar Tank;

    readonly Image _icon = new() { Size = new(120) };
    readonly Label _caption = Labels.Heading(align: TextAlign.Centre);
    readonly Fact _gain = new("symbol_upgrade", "text_fuel_upgrade_desc");
    readonly Label _lockedCaption = Labels.Heading(align: TextAlign.Centre);
    readonly Column _unlocked, _locked;

    public OilRefineryBottomBlock(BarColour colour)
    {
        Surface = Backgrounds.Row(26);
        Width = 428;
        Padding = 24;
        Spacing = 12;
        Stretch = true;
        Income.Add(IncomeTime);
        Tank = new(colour, 38);
        _gain.Icon.Tint = Palette.Good;
        _gain.Value.Tint = Palette.Good;
        _lockedCaption.Tint = Palette.SecondInk;
        _unlocked = new(Income, Labels.Second("text_fuel_storage_capacity"), Tank, _gain) { Spacing = 10, Stretch = true };
        _locked = new(new Image(Assets.Picture("thing_lock")) { Size = new(72) }, _lockedCaption) { Spacing = 12, Grow = 1, Align = Corner.Middle };
        Add(new Row(_icon) { Align = Corner.Middle }, _caption, _unlocked, _locked);
    }

    public void Show(OilRefineryBottomBlockModel fuel)
    {
        bool isLocked = fuel.LockedCaption is not null;
        _icon.Picture = fuel.Fuel.GetPicture();
        _icon.Effect = isLocked ? Effect.Grey : Effect.None;
        _caption.Text = fuel.Caption;
        Income.Caption.Text = fuel.IncomeCaption;
        _gain.ShowOrHide(fuel.Gain > 0 ? $"+{fuel.Gain.Grouped()}" : null);
        _lockedCaption.Text = fuel.LockedCaption ?? "";
        _locked.Active = isLocked;
        _unlocked.Active = !isLocked;
    }
}

public sealed class OilRefineryBottomBlockBinder : ZCViewBinder<OilRefineryBottomBlockModel, OilRefineryBottomBlock>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return
        [
            new StringBinder(Model.Income, View.Income.Value),
            new StringBinder(Model.IncomeTime, View.IncomeTime),
            new ValueBinder<(int Held, int Limit)>(Model.Capacity, tank => View.Tank.Show(tank.Held, tank.Limit)),
        ];
    }
}
