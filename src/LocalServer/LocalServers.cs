using System.Net;
using System.Text;
using System.Text.Json;
using System.Web;

namespace Ostrevia.LocalServer;

/// <summary>
/// Answers the game in place of all its servers, so that a player without a network has the whole game. This happens within the program, and no
/// port is opened. Like a distant server, this class learns about the player's city only from the requests. Only requests to hosts that end in
/// ".invalid" are answered here; all others go on to the inner handler.
/// </summary>
public sealed class LocalServers : DelegatingHandler
{
    static readonly byte[] Ok = "OK"u8.ToArray();

    // The answer to an unknown token. When the game gets this answer, it signs in again.
    static readonly byte[] UnknownToken = """{"error":"AUTH_RESPONSE_STATUS_IS_LOGINERROR"}"""u8.ToArray();

    readonly string _token = Guid.NewGuid().ToString("N");
    readonly TimeProvider _clock;
    readonly StateFile _file;
    readonly ErrorReports _reports;
    readonly Methods _methods;

    public LocalServers(PlayerFolder folder, TimeProvider clock)
    {
        _clock = clock;
        _file = new StateFile(folder);
        _reports = new ErrorReports(folder, clock);
        _methods = new Methods(_file, clock, () => Calendar);
    }

    public Calendar Calendar { get; init; } = new([]);
    public AnalyticsInbox Analytics { get; init; } = new();

    public ServerState State => _file.State;

    /// <summary>Whether requests to this address are answered here, so that they never leave the game.</summary>
    public static bool Answers(Uri address) => address.Host.EndsWith(".invalid");

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
    {
        if (!Answers(request.RequestUri!)) return base.SendAsync(request, cancel);
        var answer = Answer(request) is { } content
            ? new HttpResponseMessage { Content = new ByteArrayContent(content) }
            : new HttpResponseMessage(HttpStatusCode.NotFound);
        _file.SaveChanges();
        return Task.FromResult(answer);
    }

    protected override void Dispose(bool disposing)
    {
        _reports.Dispose();
        base.Dispose(disposing);
    }

    byte[]? Answer(HttpRequestMessage request)
    {
        string[] path = request.RequestUri!.AbsolutePath.Split('/', StringSplitOptions.RemoveEmptyEntries);
        switch (path)
        {
            case ["auth"]:
                return SignIn(CodeOf(request));
            case ["profile" or "friends" or "ratings"]:
                return IsSignedIn(request) ? Call(request) : UnknownToken;
            case ["cdn", "timetable.json"]:
                return Calendar.Timetable(_clock.GetUtcNow());
            case ["cdn", "params.json"]:
                return Assets.Text(path[1]) is { } document ? Encoding.UTF8.GetBytes(document) : null;
            case ["log"]:
                _reports.Add(Body(request));
                return Ok;
            case ["analytics", var name] when int.TryParse(name, out int table):
                Analytics.Add(table, Body(request));
                return Ok;
            default:
                return null;
        }
    }

    /// <summary>Reads the code of an account. It stands in a header or in the form.</summary>
    static string? CodeOf(HttpRequestMessage request) => request.Headers.TryGetValues("code", out var codes)
        ? codes.First()
        : HttpUtility.ParseQueryString(new StreamReader(Body(request)).ReadToEnd())["code"];

    byte[] SignIn(string? code)
    {
        if (!Guid.TryParse(code, out var login)) return Refuse(403, "no such account");
        _file.StartFor(login.ToString());
        return JsonSerializer.SerializeToUtf8Bytes(new { token = _token, token_exp = int.MaxValue, login });
    }

    bool IsSignedIn(HttpRequestMessage request) => request.Headers.TryGetValues("token", out var tokens) && tokens.Contains(_token);

    byte[] Call(HttpRequestMessage request)
    {
        using var body = JsonDocument.Parse(Body(request));
        string method = body.RootElement.GetProperty("method").GetString()!;
        body.RootElement.TryGetProperty("params", out var parameters);
        try
        {
            object? result = _methods.Answer(method, parameters, UserAskedAbout(request));
            return result is null ? Ok : JsonSerializer.SerializeToUtf8Bytes(new { result });
        }
        catch (RefusedException refusal)
        {
            return Refuse(refusal.Code, refusal.Message);
        }
    }

    static int UserAskedAbout(HttpRequestMessage request) =>
        request.Headers.TryGetValues("userid", out var users) && int.TryParse(users.First(), out int user) ? user : 0;

    static byte[] Refuse(int code, string message) => JsonSerializer.SerializeToUtf8Bytes(new { error = new { code, message } });

    static Stream Body(HttpRequestMessage request) => request.Content!.ReadAsStream();
}
