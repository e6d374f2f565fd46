namespace Ostrevia.Game;

/// <summary>What the server says about the game as a whole.</summary>
public interface IGameParams
{
    /// <summary>Videos may be offered for a reward.</summary>
    bool Advertising { get; }

    /// <summary>Seconds between two questions how the player likes the game.</summary>
    int DelayRateWindow { get; }

    int PlayerLevelToShowRateWindow { get; }

    /// <summary>The oldest version that may still play.</summary>
    string MinGameVersion { get; }

    /// <summary>The oldest version whose cities may still be visited.</summary>
    string FriendMinGameVersion { get; }

    /// <summary>Asks the server; false when there is no answer that makes sense.</summary>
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
    /// <summary>Goes on once the server has answered, and unless it no longer wants this version of the game.</summary>
    public static async Task AddGameParams(this ServicesSystem services)
    {
        var gameParams = services.Add<IGameParams, GameParams>();

        var noConnection = new RunnerNoInternetConnection(services.Get<IMainScene>().GameLoader, services.Get<ILocalizationService>());
        while (!await gameParams.Update()) await noConnection.ShowMessage();
        if (GameVersion.TryParse(gameParams.MinGameVersion, out var lowest) && lowest > GameVersion.Current) throw new GameTooOldException();
    }
}
