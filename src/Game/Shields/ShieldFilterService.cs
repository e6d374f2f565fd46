namespace Ostrevia.Game;

/// <summary>Decides which plates stay hidden, although they have something to show.</summary>
public interface IShieldFilterService
{
    /// <summary>
    /// Whether this part of a plate is hidden. While the city editor is open, only the warnings about missing roads are shown. Some parts stay
    /// hidden during the first tutorial.
    /// </summary>
    bool Hides(ShieldModelComponent component);

    /// <summary>
    /// Whether all plates over an object are hidden. This is so until the game has loaded, and while the object has a speech bubble.
    /// </summary>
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
