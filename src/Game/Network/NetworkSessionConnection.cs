namespace Ostrevia.Game;

/// <summary>Keeps the player signed in.</summary>
public interface INetworkSessionConnection
{
    /// <summary>Signs the player in, and tells him whether that has worked. True when he is signed in.</summary>
    Task<bool> Connect();
}

public sealed class NetworkSessionConnection : INetworkSessionConnection
{
    const int SecondsBetweenTries = 60;

    /// <summary>The length of a pause after which the servers may have forgotten the token, in seconds.</summary>
    const int LongPause = 7200;

    readonly INetworkSessionSystem _session;
    readonly IExceptionManager _reports;
    readonly IMessageService _messages;
    readonly ILocalizationService _texts;
    readonly GameLoader _screen;
    int _secondsToTry;

    public NetworkSessionConnection(
        INetworkSessionSystem session,
        IExceptionManager reports,
        ITimeService time,
        IMessageService messages,
        ILocalizationService texts,
        GameLoader screen)
    {
        _session = session;
        _reports = reports;
        _messages = messages;
        _texts = texts;
        _screen = screen;
        time.OnPerSecondUpdate += TryAgain;
        time.OnEndPauseForNetwork += (seconds, goOn) => RefreshAfterPause(seconds, goOn).Forget();
    }

    public async Task<bool> Connect()
    {
        await BehindScreen(_session.RefreshAsync());
        string text = _texts.Localize(_session.IsActive ? "text_connection_done" : "text_token_empty");
        _messages.SendMessage(new OkPopupMessage(text));
        return _session.IsActive;
    }

    void TryAgain()
    {
        if (_secondsToTry > 0) _secondsToTry--;
        if (_secondsToTry > 0 || _session.IsActive) return;
        _secondsToTry = SecondsBetweenTries;
        RenewSession().Forget();
    }

    async Task RefreshAfterPause(int seconds, Action goOn)
    {
        if (seconds >= LongPause) await BehindScreen(RenewSession());
        goOn();
    }

    async Task RenewSession()
    {
        await _session.RefreshAsync();
        if (_session.IsActive) return;
        _reports.SendTokenError("Problem with google accaunt after pause");
        Log.Error("Can't refresh token after pause");
    }

    /// <summary>
    /// Waits for some work behind the loading screen, so that the player can tap nothing. If the screen is already shown, for instance on the
    /// way to another player's city, it is left as it is.
    /// </summary>
    async Task BehindScreen(Task work)
    {
        bool covered = _screen.IsShown;
        if (!covered) _screen.Show(withProgress: false);
        await work;
        if (!covered) _screen.Hide();
    }
}

public static class NetworkSessionConnectionInstaller
{
    public static void AddNetworkSessionConnection(this ServicesSystem services) => services.Add<INetworkSessionConnection>(
        services.New<NetworkSessionConnection>(services.Get<IMainScene>().GameLoader));
}
