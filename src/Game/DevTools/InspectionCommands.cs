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

    readonly Dictionary<string, View> _shown = [];

    readonly Dictionary<string, Func<View>> _views = new()
    {
        ["log"] = () => services.New<ApplicationLogs>(),
        ["clicks"] = () => services.New<DebugMapEvents>(),
        ["gestures"] = () => services.New<TouchLogger>(),
        ["tiles"] = () => services.New<DebugTileMap>(),
        ["plates"] = () => services.New<DebugShieldModels>(DebugShieldModels.Types.All),
        ["plates-still"] = () => services.New<DebugShieldModels>(DebugShieldModels.Types.Static),
        ["plates-moving"] = () => services.New<DebugShieldModels>(DebugShieldModels.Types.Dynamic),
        ["fps"] = () => services.New<DebugFPSCounter>(),
        ["info"] = () => services.New<DebugInfoView>(),
    };

    bool _hidesPlates;

    public IEnumerable<IDebugCommand> All =>
    [
        new DebugMultipleInputsCommand(
            "find", "gives the ids of things by their names", "WORDS", words => Find(string.Join(' ', words)), CategoryType.General, "WORDS"),
        new DebugWordActionCommand(
            "show", $"shows or hides one of: {string.Join(", ", _views.Keys)}", "VIEW", Toggle, _views.Keys, CategoryType.Developer),
        new DebugActionCommand("plates", "hides the layer of plates, or shows it again", "", TogglePlates, CategoryType.Developer),
        DebugMultipleInputsCommand.Of<int>(
            "outline", "draws the ground of all buildings of a kind, and looks at the first", numbers => Outline(numbers[0]), CategoryType.Camera, "ID"),
        new DebugIntActionCommand(
            "analytics", "lists the latest events that the local server has got", "COUNT", ListEvents, ["5", "20", "100"], CategoryType.Developer),
    ];

    string Find(string words) => string.Join('\n', db.GetEntities()
        .Select(entity => entity.Describe(texts))
        .Where(line => line.Contains(words, StringComparison.OrdinalIgnoreCase))
        .OrderBy(line => line.Length)
        .Take(MostFound)
        .DefaultIfEmpty("Nothing is named so."));

    string Toggle(string name)
    {
        if (!_views.TryGetValue(name, out var create)) return $"There is no view \"{name}\".";
        if (_shown.Remove(name, out var view)) view.Destroy();
        else _shown[name] = overlay.DebugInfoParent.Add(create());
        return $"{name}: {(view is null ? "shown" : "hidden")}";
    }

    string? TogglePlates()
    {
        _hidesPlates = !_hidesPlates;
        if (_hidesPlates) overlay.ShieldsParent.HideFor(this);
        else overlay.ShieldsParent.ShowFor(this);
        return null;
    }

    string Outline(int id)
    {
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

static class EntityDescription
{
    /// <summary>Returns the id and the name of an entity.</summary>
    public static string Describe(this Entity entity, ILocalizationService texts) =>
        texts.TryLocalize(entity.Name, out string? name) ? $"{entity.Id} {name}" : $"{entity.Id} {entity.Name}";
}
