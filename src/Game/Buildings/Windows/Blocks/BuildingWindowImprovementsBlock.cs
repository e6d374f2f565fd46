namespace Ostrevia.Game;

/// <summary>A property of a building at present, and after an upgrade.</summary>
public sealed record ImprovementsItemModel(string Name, Picture? Icon, string CurrentValue, string NextValue, Colour NextColor);

/// <summary>Lists what a new building brings, or what a new level changes.</summary>
public sealed class BuildingWindowImprovementsBlockModel(ILocalizationService texts)
{
    public ObservableString Description { get; } = new();
    public ObservableLines<ImprovementsItemModel> ImprovementsItem { get; } = new();

    /// <summary>Lists the improvements, and then all other properties that change, such as inhabitants and electricity.</summary>
    /// <param name="current">the present level; the same as <paramref name="next"/> for a new building</param>
    /// <param name="canConsume">tells whether the city can supply a need; needs that it cannot supply are red</param>
    public void Show(Entity current, Entity next, CanConsumeParam? canConsume = null) => Show(current, next, next.GetBuildingParameters(texts, canConsume));

    /// <summary>
    /// Lists the improvements of a building that has just been finished. Other changes, such as its need for electricity, are left out.
    /// </summary>
    public void ShowGains(Entity building) => Show(building.GetPrevUpgrade() ?? building, building, []);

    void Show(Entity current, Entity next, IEnumerable<ParametersData> all)
    {
        var before = current.GetBuildingParameters(texts);
        var improvements = next.GetBuildingImprovements(texts).FindAll(line => current == next || ValueBefore(line) != line.Value);
        var others = all.Where(line => !improvements.Contains(line) && ValueBefore(line) != line.Value);
        bool isNew = current == next || next.Get<Building>() is { Level: 1 };
        Description.Value = texts.Localize(isNew ? "text_building_brings" : "text_building_improvements");
        ImprovementsItem.Value = [.. improvements.Select(line => Compare(line, Palette.Good)), .. others.Select(line => Compare(line, line.Color))];

        string ValueBefore(ParametersData line) => before.Find(old => old.Name == line.Name)?.Value ?? "0";

        ImprovementsItemModel Compare(ParametersData line, Colour colour) =>
            new(line.Name, Assets.Picture(line.IconName), ValueBefore(line), line.Value, colour);
    }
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
