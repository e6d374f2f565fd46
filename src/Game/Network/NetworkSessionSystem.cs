namespace Ostrevia.Game;

/// <summary>Signs the player in.</summary>
public interface INetworkSessionSystem
{
    bool IsActive { get; }

    /// <summary>
    /// Asks for a new token. The task ends when the request has succeeded or failed, or when it takes too long. A late token still counts.
    /// </summary>
    Task RefreshAsync();
}

/// <summary>
/// Signs the player in. The account belongs to this installation of the game. The server only needs the id of the installation, so the player
/// is asked nothing.
/// </summary>
public sealed class NetworkSessionSystem(INetworkSystem network, SettingsStore settings, IExceptionManager reports, Stage stage)
    : INetworkSessionSystem
{
    const double LongestWait = 15;

    Task _refresh = Task.CompletedTask;

    public bool IsActive => network.GetSession().IsActive;

    public Task RefreshAsync() => _refresh.IsCompleted ? _refresh = Refresh() : _refresh;

    async Task Refresh()
    {
        var signIn = SignIn();
        await Task.WhenAny(signIn, stage.Tasks.Delay(LongestWait));
        if (signIn.IsCompleted) return;
        string problem = $"Can't RefreshAsync Google no answer time: {stage.Now:0}";
        reports.SendTokenError(problem);
        Log.Warning(problem);
    }

    async Task SignIn()
    {
        var answer = new AsyncNetResultHandler();
        string code = settings.GetText(ProfileServiceInstaller.PLAYER_PREFS_GUID_KEY);
        network.Schedule(new CmdAuthGoogle(answer, code, stage.Clock.GetUtcNow().ToUnixTimeSeconds()), WorkerType.Token);
        await answer.Wait();
        if (answer.Success.GetString("token") is not { Length: > 0 } token)
        {
            // The answer is left out, since it may repeat the code of the account.
            reports.SendTokenError("Can't make token");
            Log.Error("Can't make token");
            return;
        }

        network.GetSession().SetToken(token);
        new ServerAccountCreator(network, settings).TryCreate(answer.Success.GetString("login") ?? "").Forget();
    }
}

public static class SessionReports
{
    /// <summary>Reports a problem with the session. The log server finds all such reports by their title.</summary>
    public static void SendTokenError(this IExceptionManager reports, string problem) => reports.Send("Token", problem, CmdLog.CmdLogType.Error);
}

/// <summary>Tells the servers of a new player, once for each account.</summary>
public sealed class ServerAccountCreator(INetworkSystem network, SettingsStore settings)
{
    public async Task TryCreate(string login)
    {
        string key = $"ACC_CREATED_{login}";
        if (settings.Has(key)) return;

        AsyncNetResultHandler friends = new(), profile = new();
        network.Schedule(CmdFriendLogin.Command(friends));
        network.Schedule(CmdInitProfile.Command(profile));
        await friends.Wait();
        await profile.Wait();
        if (!friends.IsOk || !profile.IsOk) return;

        Log.Info("ACCOUNT CREATED");
        settings.Set(key, 1);
        settings.Save();
    }
}

public static class NetworkSessionInstaller
{
    /// <summary>Signs the player in. The task ends when the sign-in has succeeded or failed, or when it takes too long.</summary>
    public static async Task AddNetworkSessionSystem(this ServicesSystem services)
    {
        var session = services.Add<INetworkSessionSystem, NetworkSessionSystem>();
        await session.RefreshAsync();
    }
}
