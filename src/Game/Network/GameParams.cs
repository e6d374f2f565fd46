namespace Ostrevia.Game;

/// <summary>Settings that the server sends to the game. They are the same for all players.</summary>
public interface IGameParams
{
    /// <summary>Whether the player may watch videos for a reward.</summary>
    bool Advertising { get; }

    /// <summary>How long the game waits before it asks the player again whether he likes it, in seconds.</summary>
    int DelayRateWindow { get; }

    int PlayerLevelToShowRateWindow { get; }

    /// <summary>The oldest version that may still be played.</summary>
    string MinGameVersion { get; }

    /// <summary>The oldest version whose cities may be visited.</summary>
    string FriendMinGameVersion { get; }

    /// <summary>Asks the server for the settings. False when the server does not answer, or when its answer makes no sense.</summary>
    Task<bool> Update();
}

public sealed class GameParams(INetworkSystem networkSystem) : IGameParams
{
    public bool Advertising { get; private set; }
    public int DelayRateWindow { get; private set; }
    public int PlayerLevelToShowRateWindow { get; private set; }
    public string MinGameVersion { get; private set; } = "";
    public string FriendMinGameVersion { get; private set; } = "";

    public async Task<bool> Update()
    {
        var answer = new AsyncNetResultHandler();
        networkSystem.Schedule(CmdGameParams.Command(answer), WorkerType.MAIN, CommandExecuteType.All);
        await answer.Wait();
        if (answer.Success is not { } reply) return false;

        try
        {
            Advertising = reply.GetInt("adv") == 1;
            DelayRateWindow = reply.GetInt("delay_rate_window");
            PlayerLevelToShowRateWindow = reply.GetInt("level_rate_window");
            MinGameVersion = reply.GetString("min_version") ?? "";
            FriendMinGameVersion = reply.GetString("friend_min_version") ?? "";
            return true;
        }
        catch (InvalidCastException exception)
        {
            Log.Exception(exception, "The server's game parameters make no sense");
            return false;
        }
    }
}

public static class GameParamsInstaller
{
    /// <summary>
    /// Asks the server for the settings. While the server does not answer, the player is told so and can try again. Throws when the server no
    /// longer accepts this version of the game.
    /// </summary>
    public static async Task AddGameParams(this ServicesSystem services)
    {
        var gameParams = services.Add<IGameParams, GameParams>();

        var noConnection = new RunnerNoInternetConnection(services.Get<IMainScene>().GameLoader, services.Get<ILocalizationService>());
        while (!await gameParams.Update()) await noConnection.ShowMessage();
        if (GameVersion.TryParse(gameParams.MinGameVersion, out var lowest) && lowest > GameVersion.Current) throw new GameTooOldException();
    }
}
