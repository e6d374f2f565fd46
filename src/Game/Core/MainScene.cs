namespace Ostrevia.Game;

/// <summary>What stands on the stage from the first moment. Each area adds the parts that others need of it.</summary>
public interface IMainScene
{
    /// <summary>The world with the city, its land and everything that moves there.</summary>
    World World { get; }

    /// <summary>The whole interface.</summary>
    RootCanvas Interface { get; }

    GameLoader GameLoader { get; }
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
