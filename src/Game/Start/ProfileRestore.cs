namespace Ostrevia.Game;

/// <param name="Profile">the private profile in Base64; empty when the server has none that is newer</param>
/// <param name="RemovalTime">seconds until the account is removed; 0 when it stays</param>
public readonly record struct ServerData(string Profile, int RemovalTime);

/// <summary>Asks the server for a city that was saved later than the one on this computer.</summary>
public static class ProfileRestore
{
    const int Restored = 100;
    const int WillBeRemoved = 102;

    public static async Task<ServerData> GetServerData(this ServicesSystem services)
    {
        var network = services.Get<INetworkSystem>();
        if (!network.GetSession().IsActive) return new("", 0);

        var answer = new AsyncNetResultHandler();
        int saveNumber = (int)services.Get<SettingsStore>().GetNumber(GameConst.SAVE_NUMBER);
        network.Schedule(CmdGetMyProfile.Command(answer, saveNumber), WorkerType.MAIN, CommandExecuteType.All);
        await answer.Wait();

        var result = answer.Success.GetDictionary("result");
        switch (result.GetInt("status"))
        {
            case Restored:
                services.Get<GameState>().SaveNumber = result.GetInt("num");
                return new(result.GetString("value") ?? "", 0);
            case WillBeRemoved:
                return new("", result.GetInt("value"));
            default:
                return new("", 0);
        }
    }
}
