namespace Ostrevia.Game;

/// <summary>The ranks by their places in the career. Other players see the last rank that the player has received.</summary>
public enum AchievementType
{
    Associate,
    Specialist,
    Supervisor,
    JuniorManager,
    MiddleManager,
    SeniorManager,
    RegionalManager,
    Director,
    VicePresident,
    President,
    Chief,
}

/// <summary>Tells which ranks there are, and how they look.</summary>
public interface IRoadmapServiceData
{
    event Action AfterLoad;

    /// <summary>The title with which everybody starts, followed by the ranks. The index of each is its <see cref="AchievementType"/>.</summary>
    IReadOnlyList<Entity> AllAchievements { get; }

    /// <summary>The text key of the title with which everybody starts.</summary>
    string DefaultTitle { get; }

    Colour DefaultRoadmapTitleRibbonColor { get; }

    /// <summary>Returns the key of a rank's picture. Null stands for the first title.</summary>
    string GetAchievementIcon(RoadmapAchievement? achievement) => GetAchievementIcon(achievement?.Type ?? AchievementType.Associate);

    string GetAchievementIcon(AchievementType achievementType) => GetAchievementIcon((int)achievementType);
    string GetAchievementIcon(int achievementType);
    Colour GetRibbonColor(int index);

    /// <summary>Finds the place of a rank in the career. An id that is no rank gives the first title.</summary>
    AchievementType GetAchievementTypeByEntityId(int id);

    void TargetAchievementChanged();

    // Nothing in the game uses the members below.

    /// <summary>
    /// Raised when the rank that the player works for has changed. Services that are created before the career can listen here.
    /// </summary>
    event Action OnTargetAchievementChanged;
}

public sealed class RoadmapServiceData(IDb db) : IRoadmapServiceData, IShouldInitializeOnGameLoad
{
    readonly List<Entity> _achievements = [];

    public event Action? AfterLoad;
    public event Action? OnTargetAchievementChanged;

    public IReadOnlyList<Entity> AllAchievements => _achievements;
    public string DefaultTitle { get; private set; } = "";
    public Colour DefaultRoadmapTitleRibbonColor => GameConst.DefaultRoadmapTitleRibbonColor;

    public string GetAchievementIcon(int achievementType) => $"IconsClean/Ico_rank_{achievementType}";

    public Colour GetRibbonColor(int index) => index switch
    {
        0 or 1 or 2 => new("6D6A82"),
        3 or 4 or 5 => new("A8D425"),
        6 or 7 or 8 => new("FFA901"),
        9 => new("C781FF"),
        10 => new("F93927"),
        _ => GameConst.MainDarkColor,
    };

    public AchievementType GetAchievementTypeByEntityId(int id) => (AchievementType)Math.Max(0, _achievements.FindIndex(rank => rank.Id == id));

    public void TargetAchievementChanged() => OnTargetAchievementChanged.CallEach();

    public Task<LoadingState> Load()
    {
        var defaultTitle = db.GetEntitiesById(GameConst.DEFAULT_ROADMAP_TITLE_ID)!;
        DefaultTitle = defaultTitle.NameKey();
        _achievements.Add(defaultTitle);
        _achievements.AddRange(db.GetEntitiesById(GameConst.ROADMAP_ID).GetGroup());
        AfterLoad.CallEach();
        return Task.FromResult(LoadingState.Loaded);
    }
}

public static class RoadmapServiceDataRegister
{
    public static void AddRoadmapServiceData(this ServicesSystem services) =>
        services.AddToLoadSequence(services.Add<IRoadmapServiceData, RoadmapServiceData>());
}
