namespace Ostrevia.Game;

/// <summary>A property of a building at present, and after an upgrade.</summary>
public sealed record ImprovementsItemModel(string Name, Picture? Icon, string CurrentValue, string NextValue, Colour NextColor);

/// <summary>Lists what a new building brings, or what a new level changes.</summary>
public sealed class BuildingWindowImprovementsBlockModel(ILocalizationService texts)
{
    public ObservableString Description { get; } = new();
    public ObservableLines<ImprovementsItemModel> ImprovementsItem { get; } = new();

    /// <summary>Lists the improvements, and then how the needed electricity changes.</summary>
    /// <param name="current">the present level; the same as <paramref name="next"/> for a new building</param>
    /// <param name="canConsume">tells whether the city can supply a need; needs that it cannot supply are red</param>
    /// <param name="boosts">the boosts that both levels have; null for the values without boosts</param>
    public void Show(Entity current, Entity next, CanConsumeParam canConsume, BuildingBoosts? boosts)
    {
        var improvements = Compare(
            current.GetBuildingImprovements(texts, boosts),
            next.GetBuildingImprovements(texts, boosts).ConvertAll(line => line with { Color = Palette.Good }));
        var others = Compare(current.GetNeeds(texts), next.GetNeeds(texts, canConsume));
        bool isNew = current == next || next.Get<Building>() is { Level: 1 };
        Description.Value = texts.Localize(isNew ? "text_building_brings" : "text_building_improvements");
        ImprovementsItem.Value = [.. improvements, .. others.Where(item => item.CurrentValue != item.NextValue)];
    }

    static IEnumerable<ImprovementsItemModel> Compare(List<ParametersData> current, List<ParametersData> next) =>
        from line in next
        let before = current.Find(old => old.Name == line.Name)?.Value ?? "0"
        select new ImprovementsItemModel(line.Name, Assets.Picture(line.IconName), before, line.Value, line.Color);
}

/// <summary>Shows a change such as "12 → 17" in a sunken field. A value that stays the same is written once.</summary>
public sealed class ImprovementsItemView : Box
{
    readonly Fact _fact = new();
    readonly Image _arrow = new(Assets.Picture("symbol_forward")) { Size = new(20), Tint = Palette.SecondInk };
    readonly Label _nextValue = Labels.Value();

    public ImprovementsItemView()
    {
        Stretch = true;
        _fact.Add(_arrow, _nextValue);
        Add(_fact);
    }

    public void Show(ImprovementsItemModel item)
    {
        _fact.ShowIcon(item.Icon);
        _fact.Caption.Text = item.Name;
        _fact.Value.Text = item.CurrentValue;
        _nextValue.ShowOrHide(item.NextValue == item.CurrentValue ? null : item.NextValue);
        _nextValue.Tint = item.NextColor;
        _arrow.Active = _nextValue.Active;
    }
}

public sealed class BuildingWindowImprovementsBlockView : Column
{
    public readonly Label Description = Labels.Value();
    public readonly LineList<ImprovementsItemModel, ImprovementsItemView> Items = new(() => new(), (view, item) => view.Show(item));

    public BuildingWindowImprovementsBlockView()
    {
        Spacing = 8;
        Stretch = true;
        Add(Description, Items);
    }
}

public sealed class BuildingWindowImprovementsBlockViewModel : ZCViewBinder<BuildingWindowImprovementsBlockModel, BuildingWindowImprovementsBlockView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new StringBinder(Model.Description, View.Description),
        View.Items.BinderOf(Model.ImprovementsItem),
        new ValueBinder<IReadOnlyList<ImprovementsItemModel>>(Model.ImprovementsItem, items => View.Active = items.Count > 0),
    ];
}
