/*
 * Provides commands that look things up, draw debug views over the game, or list analytics events.
 * The show command picks a view's function from a table and tells it whether to appear or
 * disappear, while a set of names remembers which views are on. Most views live in the overlay
 * between those two calls; the frame counter and the two info labels are only switched. Outlines
 * stand apart from the table, and vanish after a set time.
 */
using Ostrevia.LocalServer;

namespace Ostrevia.Game;

/// <summary>Commands that only show something about the game. Each view is created when it is shown, and destroyed when it is hidden.</summary>
public sealed class InspectionCommands(
    ServicesSystem services,
    IOverlayController overlay,
    IDb db,
    IMapObjectSystem map,
    ICameraSystem camera,
    AnalyticsInbox analytics,
    SettingsStore settings,
    ILocalizationService texts)
{
    const int MostFound = 20;
    const float OutlineSeconds = 30;

    /// <summary>
    /// Names of the views that are on. Only Toggle changes the set, and it starts empty, so the
    /// first value that a view's function gets is true.
    /// </summary>
    readonly HashSet<string> _shown = [];

    /// <summary>What can be shown: each function gets whether it is shown from now on.</summary>
    readonly Dictionary<string, Action<bool>> _views = new()
    {
        ["log"] = InOverlay(overlay, () => services.New<ApplicationLogs>()),
        ["clicks"] = InOverlay(overlay, () => services.New<DebugMapEvents>()),
        ["gestures"] = InOverlay(overlay, () => services.New<TouchLogger>()),
        ["position"] = InOverlay(overlay, () => services.New<DebugMapPosition>()),
        ["tiles"] = InOverlay(overlay, () => services.New<DebugTileMap>()),
        ["terrain"] = InOverlay(overlay, () => services.New<DebugTerrain>()),
        ["plates"] = InOverlay(overlay, () => services.New<DebugShieldModels>(DebugShieldModels.Types.All)),
        ["plates-still"] = InOverlay(overlay, () => services.New<DebugShieldModels>(DebugShieldModels.Types.Static)),
        ["plates-moving"] = InOverlay(overlay, () => services.New<DebugShieldModels>(DebugShieldModels.Types.Dynamic)),
        ["fps"] = isShown => SetActive(services.Get<IFpsSystem>(), isShown),
        ["version"] = services.Get<IDebugInfoSystem>().SetVisibilityOfBuildVersion,
        ["step"] = services.Get<IDebugInfoSystem>().SetVisibilityOfTutorialStep,
    };

    public IEnumerable<IDebugCommand> All =>
    [
        new DebugMultipleInputsCommand(
            "find", "gives the ids of things by their names", "WORDS", words => Find(string.Join(' ', words)), CategoryType.General, "WORDS"),
        new DebugWordActionCommand(
            "show", $"shows or hides one of: {string.Join(", ", _views.Keys)}", "VIEW", Toggle, _views.Keys, CategoryType.Developer),
        DebugMultipleInputsCommand.Of<int>(
            "outline", "draws the ground of all buildings of a kind, and looks at the first", numbers => Outline(numbers[0]), CategoryType.Camera, "ID"),
        new DebugIntActionCommand(
            "analytics", "lists the latest events that the local server has got", "COUNT", ListEvents, ["5", "20", "100"], CategoryType.Developer),
    ];

    /// <summary>
    /// Matches against the id and the name together, so digits find ids too. The shortest lines
    /// come first, which puts names with little besides the searched words before longer ones, and
    /// the limit applies after this sorting. Without words, every entity matches.
    /// </summary>
    string Find(string words) => string.Join('\n', db.GetEntities()
        .Select(entity => entity.Describe(texts))
        .Where(line => line.Contains(words, StringComparison.OrdinalIgnoreCase))
        .OrderBy(line => line.Length)
        .Take(MostFound)
        .DefaultIfEmpty("Nothing is named so."));

    string Toggle(string name)
    {
        if (!_views.TryGetValue(name, out var show)) return $"There is no view \"{name}\".";
        // Add succeeds for a name that is not in the set, which gives true and skips Remove.
        // Otherwise Remove takes the name out, and the negation gives false. So "show fps" typed
        // twice answers shown, then hidden. Unknown names have returned before this and never
        // enter the set.
        bool isShown = _shown.Add(name) || !_shown.Remove(name);
        show(isShown);
        return $"{name}: {(isShown ? "shown" : "hidden")}";
    }

    /// <summary>Creates a view each time it is shown, and destroys it when it is hidden.</summary>
    static Action<bool> InOverlay(IOverlayController overlay, Func<View> create)
    {
        // Each call of InOverlay has its own variable, which the returned function keeps between
        // showing and hiding. Hiding needs a view that was shown before, which Toggle ensures by
        // alternating.
        View? view = null;
        return isShown =>
        {
            if (isShown) view = overlay.DebugInfoParent.Add(create());
            else view!.Destroy();
        };
    }

    static void SetActive(IActivatable system, bool isActive)
    {
        if (isActive) system.Activate();
        else system.Deactivate();
    }

    string Outline(int id)
    {
        // OfType drops the null values of buildings without a map object, so the count and the
        // camera's target come only from buildings that have a ground.
        var grounds = map.FindByEntityId(id).Select(building => building.MapObject?.GetGround()).OfType<Footprint>().ToList();
        if (grounds.Count == 0) return $"Nothing with the id {id} stands on tiles.";
        var outlines = overlay.DebugInfoParent.Add(services.New<DebugOutlines>(grounds));
        services.Get<Stage>().Tweens.Call(OutlineSeconds, outlines.Destroy);
        camera.Focus(grounds[0].VisualCenter);
        return $"{grounds.Count} outlined";
    }

    /// <summary>
    /// Lists events of the analytics. The id of the installation is hidden, since whoever knows this id can use the player's account.
    /// </summary>
    string ListEvents(int count) => string
        .Join('\n', analytics.Events.TakeLast(count).Select(received => $"{(PortTable)received.Table} {received.Json.Replace(",", ", ")}"))
        .Replace(settings.GetText(ProfileServiceInstaller.PLAYER_PREFS_GUID_KEY), "hidden");
}

/// <summary>
/// Find searches and prints this line, so its form decides what can be found.
/// </summary>
static class EntityDescription
{
    /// <summary>Returns the id and the name of an entity.</summary>
    public static string Describe(this Entity entity, ILocalizationService texts) =>
        $"{entity.Id} {texts.Localize(entity.NameKey(), entity.Name)}";
}
