namespace Ostrevia.Game;

/// <summary>Holds plates back, whatever they have to show.</summary>
public interface IShieldFilterService
{
    /// <summary>In the city editor all but the warnings of a missing road; in the first tutorial those that wait for its end.</summary>
    bool Hides(ShieldModelComponent component);

    /// <summary>Until the game has loaded, and while the object has a speech bubble in the place of its plates.</summary>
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
