namespace Ostrevia.Game;

/// <summary>
/// The kinds of servers. The environment file says where they are. It leaves out ProfileLocal, Visit and Gifts, which the game does not use.
/// </summary>
public enum ServerType
{
    AuthGoogle = 0,
    AuthApple = 1,
    Analytics = 2,
    Login = 3,
    Ratings = 4,
    Profile = 5,
    ProfileLocal = 6,
    Visit = 7,
    Gifts = 8,
    Friends = 9,
    CDN = 10,
    Log = 11,
    SSO = 13,
}

/// <summary>Reads the environment file. Its part "urls" says where the servers are.</summary>
public interface IEnvironmentSystem
{
    /// <summary>Returns the content of the file. Null when the file holds no JSON object.</summary>
    Dictionary<string, object?>? GetDescription();
}

public sealed class EnvironmentSystem(IResourceSystem resourceSystem) : IEnvironmentSystem
{
    Dictionary<string, object?>? _description;

    public Dictionary<string, object?>? GetDescription() => _description;

    public async Task Load() => PlainJson.TryParseObject(await resourceSystem.LoadStringAsync("prod.env.json"), out _description);
}

public static class EnvironmentInstaller
{
    public static async Task AddEnvironment(this ServicesSystem services)
    {
        var environment = services.New<EnvironmentSystem>();
        await environment.Load();
        services.Add<IEnvironmentSystem>(environment);
    }
}
