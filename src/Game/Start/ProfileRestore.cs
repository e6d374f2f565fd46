namespace Ostrevia.Game;

/// <summary>
/// Asks the server whether it has a newer save of the city than this computer, and whether the player's account will be removed.
/// </summary>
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
