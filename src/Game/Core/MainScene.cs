namespace Ostrevia.Game;

/// <summary>Everything that is on the stage from the first moment.</summary>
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
