namespace Ostrevia.Game;

/// <summary>Describes a building: its picture, its level, a few words and its properties. The name is for the title of the window.</summary>
public sealed class BuildingDescriptionModel(ILocalizationService texts)
{
    public ObservableString BuildingName { get; } = new();
    public ObservableSprite BuildingIcon { get; } = new();
    public ObservableString Level { get; } = new();
    public ObservableString Description { get; } = new();
    public ObservableLines<ParametersData> Parameters { get; } = new();

    /// <summary>Shows everything except the properties. Each window chooses those itself.</summary>
    public void Show(Entity building)
    {
        BuildingName.Value = building.LocalizeName(texts);
        BuildingIcon.Value = building.GetScenery();
        Level.Value = building.LocalizeLevel(texts);
        Description.Value = building.LocalizeDescriptionEmptyIfNotExist(texts);
    }
}

public sealed class BuildingDescriptionView : Column
{
    public readonly Image BuildingIcon = new() { Size = new(250, 236), KeepsProportions = false };
    public readonly Label Level;
    public readonly Label Description;
    public readonly ParameterList Parameters = new();

    /// <param name="isStacked">whether the words stand below the picture, for a narrow column</param>
    public BuildingDescriptionView(bool isStacked = false)
    {
        Spacing = 20;
        Stretch = true;
        var align = isStacked ? TextAlign.Centre : TextAlign.Left;
        Level = Labels.Heading(align: align);
        Level.Tint = Palette.BlueInk;
        Description = Labels.Body(align: align);
        Description.Tint = Palette.SecondInk;
        var words = new Column(Level, Description) { Spacing = 8, Grow = 1, Stretch = true, Padding = new(0, 6, 0, 0) };
        if (isStacked) Add(new Box(BuildingIcon), words, Parameters);
        else Add(new Row(BuildingIcon, words) { Spacing = 28, Align = Corner.TopLeft }, Parameters);
    }
}

public sealed class BuildingDescriptionViewModel : ZCViewBinder<BuildingDescriptionModel, BuildingDescriptionView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ValueBinder<Picture?>(Model.BuildingIcon, View.BuildingIcon.ShowOrHide),
        new ValueBinder<string?>(Model.Level, View.Level.ShowOrHide),
        new ValueBinder<string?>(Model.Description, View.Description.ShowOrHide),
        View.Parameters.BinderOf(Model.Parameters),
    ];
}

public static class BuildingLooks
{
    /// <summary>
    /// Returns the colour of the sky behind a building's picture. The colour follows from the id, so it is the same in all windows.
    /// </summary>
    public static SkyColour GetSky(this Entity building) => (SkyColour)(building.Id % Enum.GetValues<SkyColour>().Length);

    /// <summary>Returns the picture of a building in front of its sky.</summary>
    public static Picture? GetScenery(this Entity building) => building.GetPicture() is { } picture ? Scenery.Of(picture, building.GetSky()) : null;

    /// <summary>Returns the level as a text, such as "Level 3". Empty for a building without levels.</summary>
    public static string LocalizeLevel(this Entity building, ILocalizationService texts) =>
        building.Get<Building>() is { Level: > 0 and var level } ? texts.LocalizeLevel(level) : "";

    /// <summary>
    /// Returns the level as a text, such as "Level 3". In the game's texts the word "level" begins with a small letter, so the method gives it
    /// a capital one.
    /// </summary>
    public static string LocalizeLevel(this ILocalizationService texts, int level)
    {
        string word = texts.Localize("text_building_level");
        return $"{char.ToUpperInvariant(word[0])}{word[1..]} {level}";
    }
}
