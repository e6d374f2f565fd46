namespace Ostrevia.Game;

/// <summary>What stands on the stage from the first moment; each area adds what others need of it.</summary>
public interface IMainScene
{
    GameLoader GameLoader { get; }
}

public sealed class MainScene(Stage stage, SettingsStore settings) : IMainScene
{
    public GameLoader GameLoader { get; } = new(stage, settings);
}
