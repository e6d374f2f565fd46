using Ostrevia.LocalServer;

namespace Ostrevia.Game;

/// <summary>The queues for requests. Each queue sends one request at a time, and no queue waits for another one.</summary>
public enum WorkerType
{
    /// <summary>The queue for most requests of the game.</summary>
    MAIN,
    ANALYTICS,
    PROFILE,
    Token,
    Log,
}

public enum CommandExecuteType
{
    All,

    /// <summary>
    /// The new request replaces the first request of the same name in the queue. If the older request was already sent, its sender still gets
    /// the answer. Otherwise the older request is dropped, and its sender hears nothing.
    /// </summary>
    OnlyLast,
}

/// <summary>A request to a server. The network passes the result to the request itself.</summary>
public interface INetCommand : IResultHandler
{
    string MethodName { get; }
    ServerType Server { get; }

    /// <summary>Whether the player must be signed in for this request.</summary>
    bool NeedToken { get; }

    TimeSpan LongestWait => TimeSpan.FromSeconds(5);

    /// <param name="address">where the server is</param>
    HttpRequestMessage GetRequest(string address);
}

/// <summary>Sends requests to the servers and passes on their answers.</summary>
public interface INetworkSystem : IDisposable
{
    ISession GetSession();

    /// <summary>
    /// Sends a request. The request is told once how it has ended, always in a later frame. Only a request that is replaced before it was sent
    /// is told nothing. A failed request is not sent again, unless its sender does so.
    /// </summary>
    void Schedule(INetCommand command, WorkerType worker = WorkerType.MAIN, CommandExecuteType type = CommandExecuteType.All);

    /// <summary>Waits until all requests have ended, but at most three seconds, since the player wants to leave.</summary>
    Task Finish();
}

public sealed class NetworkSystem : INetworkSystem
{
    /// <summary>The number by which the servers know this game.</summary>
    public const int AppId = 1222;

    const double LongestGoodbye = 3;
    const int LargestAnswer = 16 << 20;

    readonly Stage _stage;
    readonly ISession _session;
    readonly IReadOnlyDictionary<ServerType, string> _urls;
    readonly HttpClient _client;
    readonly NetWorker[] _worker;

    public NetworkSystem(Stage stage, ISession session, IReadOnlyDictionary<ServerType, string> urls, HttpMessageHandler servers)
    {
        _stage = stage;
        _session = session;
        _urls = urls;
        _client = new HttpClient(servers) { Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = LargestAnswer };
        _worker = [.. Enum.GetValues<WorkerType>().Select(_ => new NetWorker(stage, Send))];
    }

    public ISession GetSession() => _session;

    public void Schedule(INetCommand command, WorkerType worker, CommandExecuteType type) => _worker[(int)worker].Add(command, type);

    public async Task Finish()
    {
        for (double end = _stage.Now + LongestGoodbye; _stage.Now < end && Array.Exists(_worker, worker => worker.IsBusy);)
            await _stage.Tasks.NextFrame();
    }

    public void Dispose() => _client.Dispose();

    async Task<NetResult> Send(INetCommand command)
    {
        string token = command.NeedToken ? _session.GetToken() : "";
        if (command.NeedToken && token == "")
            return NetResult.Fail(
                $"cmd: {command.MethodName} requires a token, but the token is empty, code: TOKEN_REQUIRED", NetResultCode.REGISTRATION_OUT);

        var result = await Exchange(command, token);

        // The answer may concern an older token. The present token must then be kept.
        if (result.ResultCode is NetResultCode.TokenError && token == _session.GetToken()) _session.ResetToken();
        return result;
    }

    /// <summary>Sends a request and reads the answer. Both happen while the game goes on, since a real server may take long.</summary>
    async Task<NetResult> Exchange(INetCommand command, string token)
    {
        try
        {
            using var request = command.GetRequest(_urls[command.Server]);
            if (token != "")
            {
                request.Headers.Add("token", token);
                request.Headers.Add("appid", $"{AppId}");
            }

            using var timeOut = new CancellationTokenSource(command.LongestWait);
            using var response = await _client.SendAsync(request, timeOut.Token).ConfigureAwait(false);
            if (!response.IsSuccessStatusCode)
                return NetResult.Fail($"HTTP {(int)response.StatusCode} {response.ReasonPhrase}", NetResultCode.TransportError);
            return NetResult.Read(await response.Content.ReadAsByteArrayAsync(timeOut.Token).ConfigureAwait(false));
        }
        catch (OperationCanceledException)
        {
            return NetResult.Fail("Request timeout", NetResultCode.TransportError);
        }
        catch (HttpRequestException exception)
        {
            return NetResult.Fail(exception.Message, NetResultCode.TransportError);
        }
        catch (Exception exception)
        {
            return NetResult.Fail($"Exception: {exception.Message}", NetResultCode.Exception);
        }
    }
}

/// <summary>A queue of requests. It sends them one after the other, in the order in which they came.</summary>
sealed class NetWorker(Stage stage, Func<INetCommand, Task<NetResult>> send)
{
    // A request stays in this list until its answer has come, unless a newer request replaces it.
    readonly List<INetCommand> _commands = [];

    public bool IsBusy { get; private set; }

    public void Add(INetCommand command, CommandExecuteType type)
    {
        if (type is CommandExecuteType.OnlyLast && _commands.Find(other => other.MethodName == command.MethodName) is { } older)
            _commands.Remove(older);
        _commands.Add(command);
        if (!IsBusy) stage.Run(() => SendAll().Forget());
    }

    async Task SendAll()
    {
        IsBusy = true;
        while (_commands.Count > 0)
        {
            var command = _commands[0];

            // The request is sent at once, but its result is passed on in a later frame. So no answer can come before "Schedule" has returned.
            var nextFrame = stage.Tasks.NextFrame();
            var result = await send(command);
            await nextFrame;
            Complete(command, result);
            _commands.Remove(command);
        }

        IsBusy = false;
    }

    static void Complete(INetCommand command, NetResult result)
    {
        Log.Info($"Request {command.MethodName}: {Describe(result)}");
        try
        {
            command.HandleResult(result);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"CMD PARSE ERROR: {command.MethodName}");
        }
    }

    /// <summary>Describes a result for the log. The server's own words are left out: they may contain tokens, names and whole cities.</summary>
    static string Describe(NetResult result) => result.ResultCode switch
    {
        _ when result.IsOk => "OK",
        NetResultCode.Success or NetResultCode.ServerError or NetResultCode.TokenError => $"refused ({result.ResultCode})",
        _ => result.Error!,
    };
}

/// <summary>Sends requests to real servers, outside the game.</summary>
sealed class RealServers() : DelegatingHandler(new SocketsHttpHandler { AllowAutoRedirect = false, UseCookies = false })
{
    /// <summary>Sends the request on another thread: even the first step, such as looking for a proxy, may take longer than a frame.</summary>
    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel) =>
        Task.Run(() => base.SendAsync(request, cancel), cancel);
}

public static class NetworkInstaller
{
    static readonly Dictionary<string, ServerType> ServerNames = new()
    {
        ["auth_google"] = ServerType.AuthGoogle,
        ["auth_apple"] = ServerType.AuthApple,
        ["login"] = ServerType.Login,
        ["analytics"] = ServerType.Analytics,
        ["profile"] = ServerType.Profile,
        ["ratings"] = ServerType.Ratings,
        ["friends"] = ServerType.Friends,
        ["cdn"] = ServerType.CDN,
        ["log"] = ServerType.Log,
        ["sso"] = ServerType.SSO,
    };

    public static void AddNetworkSystem(this ServicesSystem services)
    {
        var urls = services.Get<IEnvironmentSystem>().GetDescription().GetDictionary("urls")
            ?? throw new InvalidDataException("The environment file does not say where the servers are.");
        services.AddNetworkSystem(urls.ToDictionary(url => ServerNames[url.Key], url => CheckAddress(url.Key, url.Value as string)));
    }

    internal static void AddNetworkSystem(this ServicesSystem services, IReadOnlyDictionary<ServerType, string> addresses)
    {
        var stage = services.Get<Stage>();
        services.Add(new Calendar(Calendar.ShippedSlots()));
        var servers = new LocalServers(services.Get<PlayerFolder>(), stage.Clock)
        {
            Calendar = services.Get<Calendar>(),
            Analytics = services.Add(new AnalyticsInbox()),
            InnerHandler = new RealServers(),
        };
        services.Add<INetworkSystem>(new NetworkSystem(stage, new MobileSession(), addresses, servers));
    }

    /// <summary>
    /// Refuses an address where others could read along, since the game sends the key to the player's account. Requests to ".invalid" never
    /// leave the game.
    /// </summary>
    static string CheckAddress(string server, string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttps || LocalServers.Answers(uri))
            ? address
            : throw new InvalidDataException($"The environment file gives \"{server}\" the address \"{address}\". It must begin with \"https://\".");
}
