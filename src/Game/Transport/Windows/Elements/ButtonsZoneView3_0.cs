/*
 * Holds the four actions for the selected vehicle as a row of buttons. The model's Show only
 * recolours them, and the view model binds each button model to its view. The same view model also
 * links the rectangle of the upgrade button to a provider in the model.
 */
namespace Ostrevia.Game;

/// <summary>
/// The buttons for the selected vehicle. During a trip they are grey, and so is "Upgrade" when the vehicle has all its upgrades. A click then
/// tells the player why.
/// </summary>
public sealed class ButtonsZoneModel3_0
{
    public UiViewIconButtonModel UpgradeButton { get; } = new();
    public UiViewIconButtonModel RepairButton { get; } = new();
    public UiViewIconButtonModel ReserveButton { get; } = new();
    public UiViewIconButtonModel SellButton { get; } = new();
    public UiViewRectTransformProvider UpgradeButtonRectTransformProvider { get; } = new();

    /// <summary>
    /// Only the background changes, and the buttons stay active. The code that handles a click must
    /// therefore check for itself whether the action is allowed. For a vehicle at home with all its
    /// upgrades, only UpgradeButton turns grey. During a trip all four do.
    /// </summary>
    public void Show(bool isBusy, bool hasAllUpgrades)
    {
        // The cast gives the buttons a common type, so one loop can colour them and still pick out
        // UpgradeButton by comparison.
        foreach (var button in (UiViewButtonModel[])[UpgradeButton, RepairButton, ReserveButton, SellButton])
            button.Background.Value = isBusy || (hasAllUpgrades && button == UpgradeButton) ? ButtonColour.Grey : null;
    }
}

public sealed class ButtonsZoneView3_0 : Row
{
    const float ButtonHeight = 66;

    public readonly TextButton UpgradeButton = Make(ButtonColour.Green, "btn_upgrade", "symbol_upgrade");
    public readonly TextButton RepairButton = Make(ButtonColour.Blue, GameConst.BTN_REPAIR, "symbol_hammer");
    public readonly TextButton ReserveButton = Make(ButtonColour.Blue, GameConst.BTN_RESERVE, "symbol_store");
    public readonly TextButton SellButton = Make(ButtonColour.Red, GameConst.BTN_SELL, "symbol_delete");

    public ButtonsZoneView3_0()
    {
        Spacing = 16;
        Align = Corner.Middle;
        Add(UpgradeButton, RepairButton, ReserveButton, SellButton);
    }

    /// <summary>
    /// Static because the field initialisers above call it, and these cannot use members of the
    /// instance.
    /// </summary>
    static TextButton Make(ButtonColour colour, string key, string symbol) => new(colour, key, ButtonHeight) { LeftIcon = Assets.Picture(symbol) };
}

public sealed class ButtonsZoneViewModel3_0 : ZCViewBinder<ButtonsZoneModel3_0, ButtonsZoneView3_0>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new UiViewButtonBinder().Setup(Model.UpgradeButton, View.UpgradeButton),
        new UiViewButtonBinder().Setup(Model.RepairButton, View.RepairButton),
        new UiViewButtonBinder().Setup(Model.ReserveButton, View.ReserveButton),
        new UiViewButtonBinder().Setup(Model.SellButton, View.SellButton),
        new UiViewRectTransformBinder(Model.UpgradeButtonRectTransformProvider, View.UpgradeButton),
    ];
}
