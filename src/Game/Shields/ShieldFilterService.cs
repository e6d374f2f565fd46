namespace Ostrevia.Game;

/// <summary>Hides plates that have something to show.</summary>
public interface IShieldFilterService
{
    /// <summary>
    /// Whether a kind of plate is hidden. In the city editor, all are hidden except the warnings about missing roads. In the first tutorial,
    /// some wait for its end.
    /// </summary>
    bool Hides(ShieldModelComponent component);

    /// <summary>Whether all plates over an object are hidden: until the game has loaded, and while the object has a speech bubble.</summary>
    bool HidesAllOver(MapObject mapObject);
}

public sealed class ShieldFilterService(ICityEditorController editor, IActiveShieldBubbleService bubble, GameState state) : IShieldFilterService
{
    public bool Hides(ShieldModelComponent component) =>
        (editor.IsActive && component is not RoadShieldComponent) || (component.WaitsForFirstTutorial && state.CurrentTutorial is TutorialType.First);

    public bool HidesAllOver(MapObject mapObject) => !state.Loaded || bubble.IsActive(mapObject);
}

public static class ShieldFilterServiceRegister
{
    public static void AddShieldFilterService(this ServicesSystem services) => services.Add<IShieldFilterService, ShieldFilterService>();
}
