using System.Globalization;
using System.Security.Cryptography;
using System.Text.Json;

namespace Ostrevia.Game;

/// <summary>Calls a method of a server (JSON-RPC 2.0).</summary>
/// <param name="handler">is told how the request has ended; null when nobody wants to know</param>
/// <param name="server">the server that is asked</param>
/// <param name="method">what the server is asked to do</param>
/// <param name="parameters">an object that is sent as JSON; null when the method has no parameters</param>
/// <param name="user">the id of the player whom the request concerns, if it is not the present player</param>
public sealed class CmdDASBase(
    IResultHandler? handler, ServerType server, string method, object? parameters = null, string? user = null) : INetCommand
{
    public string MethodName => method;
    public ServerType Server => server;
    public bool NeedToken => true;

    public HttpRequestMessage GetRequest(string address)
    {
        var body = new Dictionary<string, object>
        {
            ["jsonrpc"] = "2.0",
            ["id"] = Guid.NewGuid(),
            ["method"] = method,
        };
        if (parameters is not null) body.Add("params", parameters);

        var content = new ByteArrayContent(JsonSerializer.SerializeToUtf8Bytes(body));
        content.Headers.ContentType = new("application/json");
        var request = new HttpRequestMessage(HttpMethod.Post, address) { Content = content };
        request.Headers.Add("transactid", RandomNumberGenerator.GetInt32(1, int.MaxValue).ToString(CultureInfo.InvariantCulture));
        if (!string.IsNullOrEmpty(user)) request.Headers.Add("userid", user);
        return request;
    }

    public void HandleResult(NetResult result) => handler?.HandleResult(result);
}

/// <summary>Fetches a document from a server.</summary>
public sealed class CmdDCurl(IResultHandler handler, ServerType server, string document) : INetCommand
{
    public string MethodName => document;
    public ServerType Server => server;
    public bool NeedToken => false;

    public HttpRequestMessage GetRequest(string address) => Get(address + document);

    public void HandleResult(NetResult result) => handler.HandleResult(result);

    internal static HttpRequestMessage Get(string address)
    {
        // The empty content is there for its header alone.
        var content = new ByteArrayContent([]);
        content.Headers.ContentType = new("application/json");
        return new(HttpMethod.Get, address) { Content = content };
    }
}

/// <summary>Signs the player in: the server gives a token for the code of the account.</summary>
public sealed class CmdAuthGoogle(IResultHandler handler, string code, long now) : INetCommand
{
    public string MethodName => nameof(CmdAuthGoogle);
    public ServerType Server => ServerType.AuthGoogle;
    public bool NeedToken => false;

    /// <summary>
    /// The longest time to wait for the answer. It is longer than for other requests, since the server may have to ask another server first.
    /// The start of the game does not wait so long, but a token that comes later still counts.
    /// </summary>
    public TimeSpan LongestWait => TimeSpan.FromSeconds(30);

    public HttpRequestMessage GetRequest(string address) => new(HttpMethod.Post, $"{address}?ux={now}")
    {
        Content = new FormUrlEncodedContent([new("code", code), new("game", "zc"), new("messaging_id", "<id>")]),
    };

    public void HandleResult(NetResult result) => handler.HandleResult(result);
}

// Nothing in the game sends the requests below.

/// <summary>Signs the player in with the account of another platform: the server gives a token for the identity token of that account.</summary>
public sealed class CmdAuthApple(IResultHandler handler, string code, long now) : INetCommand
{
    public string MethodName => nameof(CmdAuthApple);
    public ServerType Server => ServerType.AuthApple;
    public bool NeedToken => false;

    /// <summary>The longest time to wait for the answer. It is as long as for <see cref="CmdAuthGoogle"/>, and for the same reason.</summary>
    public TimeSpan LongestWait => TimeSpan.FromSeconds(30);

    public HttpRequestMessage GetRequest(string address) => new(HttpMethod.Post, $"{address}?ux={now}")
    {
        Content = new FormUrlEncodedContent([new("id_token", code), new("game", "zc")]),
    };

    public void HandleResult(NetResult result) => handler.HandleResult(result);
}

/// <summary>Asks for a short token that signs the player in elsewhere. The server wants the token of the session in the address.</summary>
public sealed class CmdAuthSSO(IResultHandler handler, ISession session) : INetCommand
{
    public string MethodName => "getShortToken";
    public ServerType Server => ServerType.SSO;
    public bool NeedToken => true;

    public HttpRequestMessage GetRequest(string address) => CmdDCurl.Get($"{address}{MethodName}?jwt={Uri.EscapeDataString(session.GetToken())}");

    public void HandleResult(NetResult result) => handler.HandleResult(result);
}
