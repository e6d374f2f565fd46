namespace Ostrevia.Game;

/// <param name="Profile">the private profile in Base64; empty when the server has none that is newer</param>
/// <param name="SaveNumber">the number of that save</param>
/// <param name="RemovalTime">seconds until the account is removed; 0 when it stays</param>
public readonly record struct ServerData(string Profile, int SaveNumber, int RemovalTime);

/// <summary>Asks the server for a city that was saved later than the one on this computer.</summary>
public static class ProfileRestore
{
    const int Restored = 100;
    const int WillBeRemoved = 102;

    public static async Task<ServerData> GetServerData(this ServicesSystem services)
    {
        var network = services.Get<INetworkSystem>();
        if (!network.GetSession().IsActive) return new("", 0, 0);

        var answer = new AsyncNetResultHandler();
        int saveNumber = (int)services.Get<SettingsStore>().GetNumber(GameConst.SAVE_NUMBER);
        network.Schedule(CmdGetMyProfile.Command(answer, saveNumber), WorkerType.MAIN, CommandExecuteType.All);
        await answer.Wait();

        var result = answer.Success.GetDictionary("result");
        return result.GetInt("status") switch
        {
            Restored => new(result.GetString("value") ?? "", result.GetInt("num"), 0),
            WillBeRemoved => new("", 0, result.GetInt("value")),
            _ => new("", 0, 0),
        };
    }
}
