namespace Ostrevia.Game;

/// <summary>
/// Describes a kind of building in a panel, with buttons that build, upgrade and store the building. At present no window uses this panel:
/// <see cref="BuildingInfoWindow"/> describes buildings instead.
/// </summary>
public sealed class BuildingDescriptionWindowModel(ILocalizationService texts)
{
    public BuildingDescriptionModel Building { get; } = new(texts);
    public UIViewButtonReceiver ButtonClose { get; } = new();

    /// <summary>
    /// The button with which the player builds. This button and the two below stay hidden until the owner of the panel shows them.
    /// </summary>
    public ButtonBlockModel BuildButton { get; } = new(texts);

    public ButtonBlockModel UpgradeButtonBlock { get; } = new(texts);
    public ButtonBlockModel StoreButtonBlock { get; } = new(texts);

    /// <summary>Shows the name, the picture, the level and the properties, but not the descriptive text.</summary>
    public void Setup(Entity building)
    {
        Building.Show(building);
        Building.Description.Value = null;
        Building.Parameters.Value = building.GetBuildingParameters(texts);
    }
}

public sealed class BuildingDescriptionWindow : Column
{
    public readonly Label BuildingName = Labels.Heading(align: TextAlign.Centre);
    public readonly BuildingDescriptionView Building = new(isStacked: true);
    public readonly TextButton BuildButton = Buttons.Orange(), UpgradeButton = Buttons.Blue(), StoreButton = Buttons.Blue();
    public readonly TextButton ButtonClose = Buttons.White("btn_close");

    public BuildingDescriptionWindow()
    {
        Spacing = 20;
        Stretch = true;
        Add(BuildingName, Building, BuildButton, UpgradeButton, StoreButton, ButtonClose);
    }
}

public sealed class BuildingDescriptionWindowViewModel : ZCViewBinder<BuildingDescriptionWindowModel, BuildingDescriptionWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new StringBinder(Model.Building.BuildingName, View.BuildingName),
        new BuildingDescriptionViewModel().Setup(Model.Building, View.Building),
        new ButtonBlockViewModel().Setup(Model.BuildButton, View.BuildButton),
        new ButtonBlockViewModel().Setup(Model.UpgradeButtonBlock, View.UpgradeButton),
        new ButtonBlockViewModel().Setup(Model.StoreButtonBlock, View.StoreButton),
        new ButtonBinder(View.ButtonClose, Model.ButtonClose),
    ];
}
