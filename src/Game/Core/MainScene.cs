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

public static class MainSceneRegister
{
    public static void AddMainScene(this ServicesSystem services, IMainScene scene)
    {
        services.Add(scene);
        services.Add(scene.World);
        services.Add(scene.Interface);
    }
}
