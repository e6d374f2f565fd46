namespace Ostrevia.Game;

public sealed record OilRefineryWindowMessage(KeyObject Refinery);

/// <summary>Shows kerosene and diesel side by side, and leads to the next level of the refinery.</summary>
public sealed class OilRefineryWindowModel : WindowModel
{
    public OilRefineryWindowModel(
        OilRefineryWindowMessage request,
        IFuelGenerationService generation,
        IInventoryService inventory,
        IInventoryLimitService limits,
        IInventoryEventsDispatcher inventoryEvents,
        IComponentsService components,
        IPlayerLevelController player,
        IMessageService messages,
        ILocalizationService texts)
    {
        var refinery = request.Refinery;
        int dieselLevel = GetUnlockLevel(generation.TruckFuel.Fuel);
        Kerosene = new(generation.AircraftFuel, generation, inventory, limits, inventoryEvents, texts)
        {
            Gain = GetGain(refinery.Entity, GameParamsModifiersTypes.MaxAircraftFuel),
        };
        Diesel = new(generation.TruckFuel, generation, inventory, limits, inventoryEvents, texts)
        {
            Gain = GetGain(refinery.Entity, GameParamsModifiersTypes.MaxDieselFuel),
            LockedCaption = player.CurrentLevel < dieselLevel ? texts.LocalizeRequiredLevel(dieselLevel) : null,
        };

        if (components.GetComponent<UpgradeBuildingComponent>(refinery) is not { Contract: null } upgrade) return;
        ButtonVisibility = true;
        Button.Setup(() =>
        {
            CloseWindow();
            messages.SendMessage(new ShowShopEntityMessage(upgrade.UpgradeTarget));
        });
    }

    public OilRefineryBottomBlockModel Kerosene { get; }
    public OilRefineryBottomBlockModel Diesel { get; }
    public UIViewButtonReceiver Button { get; } = new();
    public bool ButtonVisibility { get; }

    static int GetUnlockLevel(Entity diesel) =>
        diesel.TryGetAccessibilityConditionByType(GameConditionType.PlayerLevel, out var condition) && condition.Values is [int level, ..]
            ? level
            : GameConst.DEFAULT_DIESEL_VISIBILITY_LEVEL;

    static int GetGain(Entity refinery, GameParamsModifiersTypes limit)
    {
        return refinery.GetUpgrade() is { } next ? Math.Max(ValueOf(next) - ValueOf(refinery), 0) : 0;

        int ValueOf(Entity level) => level.Get<GameParamsModifiers>()?.Parameters.Find(parameter => parameter.ParameterId == limit)?.Value ?? 0;
    }
}

public sealed class OilRefineryWindow : WindowView
{
    public readonly OilRefineryBottomBlock Kerosene = new(BarColour.Amber);
    public readonly OilRefineryBottomBlock Diesel = new(BarColour.Blue);
    public readonly TextButton Leave = Buttons.White("btn_close");
    public readonly TextButton Upgrade = Buttons.Blue(GameConst.BTN_LC_UPGRADE);

    public OilRefineryWindow() : base(Frames.Popup("text_oil_refinery_titile", 960))
    {
        Leave.MinSize = Upgrade.MinSize = new(280, 72);
        Upgrade.LeftIcon = Assets.Picture("symbol_upgrade");
        Body.Add(
            Labels.Body("text_oil_refinery_desc", TextAlign.Centre),
            new Row(Kerosene, Diesel) { Spacing = 24, Stretch = true },
            new Row(Leave, Upgrade) { Spacing = 20, Align = Corner.Middle });
    }
}

public sealed class OilRefineryWindowViewModel : ZCViewBinder<OilRefineryWindowModel, OilRefineryWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Upgrade.Active = Model.ButtonVisibility;
        return
        [
            new ButtonBinder(View.Leave, Model.CloseReceiver),
            new ButtonBinder(View.Upgrade, Model.Button),
            new OilRefineryBottomBlockBinder().Setup(Model.Kerosene, View.Kerosene),
            new OilRefineryBottomBlockBinder().Setup(Model.Diesel, View.Diesel),
        ];
    }
}
