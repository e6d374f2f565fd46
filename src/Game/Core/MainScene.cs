namespace Ostrevia.Game;

/// <summary>What stands on the stage from the first moment; each area adds what others need of it.</summary>
public interface IMainScene
{
    /// <summary>The city, its land and all that moves there.</summary>
    World World { get; }

    /// <summary>The whole interface.</summary>
    RootCanvas Interface { get; }

    GameLoader GameLoader { get; }
}

public sealed class MainScene : IMainScene
{
    public MainScene(Stage stage)
    {
        World = stage.Root.Add(new World { Name = "city" });
        World.Camera.Pivot = new(-18, 0, 24);
        Interface = stage.Root.Add(new RootCanvas());
        GameLoader = new GameLoader(stage);
        Interface.Add(new LoadingScreen(GameLoader));
        World.Cover(GameLoader);
    }

    public World World { get; }
    public RootCanvas Interface { get; }
    public GameLoader GameLoader { get; }
}

public static class MainSceneRegister
{
    public static void AddMainScene(this ServicesSystem services, IMainScene scene)
    {
        services.Add(scene);
        services.Add(scene.World);
        services.Add(scene.Interface);
    }
}
