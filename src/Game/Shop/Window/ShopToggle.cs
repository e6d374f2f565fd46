namespace Ostrevia.Game;

/// <summary>A tab or a page button with the name and the picture of an entity, and with its badge if there is one.</summary>
public sealed class ShopToggleModel
{
    public ShopToggleModel(Entity entity, IndicatorModel? indicator, ILocalizationService texts, Action select)
    {
        Entity = entity;
        Tab = new() { Indicator = indicator };
        Tab.Text.Value = entity.LocalizeName(texts);
        Tab.Icon.Value = entity.GetPicture();
        Tab.Button.Setup(select);
    }

    public Entity Entity { get; }
    public TabModel Tab { get; }
}

public sealed class ShopToggleViewModel : ZCViewBinder<ShopToggleModel, TabButton>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() => [new TabBinder().Setup(Model.Tab, View)];
}
