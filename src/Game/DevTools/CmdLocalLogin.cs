using System.Text;

namespace Ostrevia.Game;

/// <summary>
/// Tries another way to sign in: the code of the account stands in a header, and the body is JSON. The trial tells what was sent and how it went,
/// but neither the code nor the token.
/// </summary>
sealed class CmdLocalLogin(Action<string> print, string code) : INetCommand
{
    const string Post = """{"game":"zc","code":"code","messaging_id":"messaging_id"}""";

    string _url = "";

    public string MethodName => nameof(CmdLocalLogin);
    public ServerType Server => ServerType.AuthGoogle;
    public bool NeedToken => false;

    public HttpRequestMessage GetRequest(string address)
    {
        _url = address;
        var content = new StringContent(Post, Encoding.UTF8, "application/x-www-form-urlencoded");
        return new(HttpMethod.Post, address) { Content = content, Headers = { { "game", "zc" }, { "code", code }, { "messaging_id", "messaging_id" } } };
    }

    public void HandleResult(NetResult result)
    {
        string response = result.Data.GetString("token") is { Length: > 0 } ? "a token" : "no token";
        print($"url: {_url}\npost: {Post}\nstatus: {result.ResultCode}\nresponse: {response}");
    }
}
