namespace Ostrevia.Game;

/// <summary>A tab or a page button with the name and picture of an entity, and with its badge if it has one.</summary>
public sealed class ShopToggleModel
{
    public ShopToggleModel(Entity entity, IndicatorModel? indicator, ILocalizationService texts, Action select)
    {
        Entity = entity;
        Indicator = indicator;
        Tab.Text.Value = entity.LocalizeName(texts);
        Tab.Icon.Value = entity.GetPicture();
        Tab.Button.Setup(select);
    }

    public Entity Entity { get; }
    public IndicatorModel? Indicator { get; }
    public TabModel Tab { get; } = new();
}

public sealed class ShopToggleViewModel : ZCViewBinder<ShopToggleModel, TabButton>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new TabBinder().Setup(Model.Tab, View),
        new MaybeValueBinder<IReadOnlyIndicatorState>(Model.Indicator, new Receiver<IReadOnlyIndicatorState>(ShowBadge)),
    ];

    void ShowBadge(IReadOnlyIndicatorState state) => Model.Tab.Badge.Value = state is { Active: true, Acknowledged: false } ? "" : null;
}
