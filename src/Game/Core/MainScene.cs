namespace Ostrevia.Game;

/// <summary>What stands on the stage from the first moment; each area adds what others need of it.</summary>
public interface IMainScene
{
    /// <summary>The whole interface.</summary>
    RootCanvas Interface { get; }

    GameLoader GameLoader { get; }
}

public sealed class MainScene : IMainScene
{
    public MainScene(Stage stage)
    {
        Interface = stage.Root.Add(new RootCanvas());
        GameLoader = new GameLoader(stage);
        Interface.Add(new LoadingScreen(GameLoader));
    }

    public RootCanvas Interface { get; }
    public GameLoader GameLoader { get; }
}
