namespace Ostrevia.Game;

/// <summary>Says from which level to which an upgrade leads, or at which level a new building is built.</summary>
public sealed class BuildingWindowNextLevelDescriptionModel(ILocalizationService texts)
{
    /// <summary>The present level, or for a new building the level at which it is built. Null hides the block.</summary>
    public ObservableString CurrentLevelText { get; } = new();

    /// <summary>The next level. Null when there is only one level to show, since the building is new.</summary>
    public ObservableString NextLevelText { get; } = new();

    /// <param name="isNew">whether the building is built at this level at once</param>
    public void Show(Entity next, bool isNew)
    {
        if (next.Get<Building>() is not { Level: var level }) return;
        CurrentLevelText.Value = texts.LocalizeLevel(isNew ? level : Math.Max(level - 1, 1));
        NextLevelText.Value = level > 1 && !isNew ? $"{level}" : null;
    }
}

/// <summary>Shows a line such as "Upgrade Level 3 → 4" on a dark plate.</summary>
public sealed class BuildingWindowNextLevelDescriptionView : Row
{
    static readonly TextStyle Style = new(28, TextWeight.Black) { Colour = Colour.White, Wraps = false };

    readonly Label _upgrade = new KeyLabel("btn_upgrade", Style) { Grow = 1 };
    readonly Label _new = new KeyLabel("text_new_building", Style) { Grow = 1 };
    readonly Label _currentLevel = new("", Style with { Colour = Palette.SecondOnDark });
    readonly Image _arrow = new(Assets.Picture("symbol_forward")) { Size = new(26), Tint = Palette.Amber };
    readonly Label _nextLevel = new("", Style with { Size = 38, Colour = Palette.Amber });

    public BuildingWindowNextLevelDescriptionView()
    {
        Surface = Backgrounds.Plate(20);
        Height = 68;
        Padding = new(24, 0);
        Spacing = 12;
        Add(_upgrade, _new, _currentLevel, _arrow, _nextLevel);
    }

    public void Show(string? current, string? next)
    {
        Active = current is not null;
        _currentLevel.Text = current ?? "";
        _nextLevel.ShowOrHide(next);
        _arrow.Active = _upgrade.Active = next is not null;
        _new.Active = next is null;
    }
}

public sealed class BuildingWindowNextLevelDescriptionViewModel : ZCViewBinder<BuildingWindowNextLevelDescriptionModel, BuildingWindowNextLevelDescriptionView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
        [new ValueBinder<string?>(Model.CurrentLevelText, _ => Show()), new ValueBinder<string?>(Model.NextLevelText, _ => Show())];

    void Show() => View.Show(Model.CurrentLevelText.Value, Model.NextLevelText.Value);
}
