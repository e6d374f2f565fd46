/*
 * Checks how a server's raw reply is turned into a NetResult. The table covers good answers,
 * refusals, broken text and pages from something that is no game server; a second test checks that
 * a long refusal is kept whole.
 */
using System.Text;

namespace Ostrevia.Game.Tests;

public class NetResultTests
{
    /// <summary>
    /// The mere presence of "error" spoils an answer, even if it is null. The login error counts
    /// only outside "result", and "OK" only in capitals. An empty reply has the code Success and is
    /// still not OK, so callers must look at IsOk.
    /// </summary>
    [Theory]
    [InlineData("OK", true, NetResultCode.Success)]
    [InlineData("""{ "result": { "user_id": 5 } }""", true, NetResultCode.Success)]
    [InlineData("""{ "result": { "name": "AUTH_RESPONSE_STATUS_IS_LOGINERROR \"code\":-3260" } }""", true, NetResultCode.Success)]
    [InlineData("""{ "result": 1, "error": null }""", false, NetResultCode.Success)]
    [InlineData("""{"error":{"code":-3260}}""", false, NetResultCode.ServerError)]
    [InlineData("""{"error":"AUTH_RESPONSE_STATUS_IS_LOGINERROR"}""", false, NetResultCode.TokenError)]
    [InlineData("AUTH_RESPONSE_STATUS_IS_LOGINERROR", false, NetResultCode.TokenError)]
    [InlineData("", false, NetResultCode.Success)]
    [InlineData("ok", false, NetResultCode.Exception)]
    [InlineData("[1]", false, NetResultCode.Exception)]
    [InlineData("""{ "result": { "value": "half a ci""", false, NetResultCode.Exception)]
    [InlineData("<html>Sign in to this network</html>", false, NetResultCode.Exception)]
    public void AnAnswerSaysWhetherTheServerDidWhatItWasAsked(string reply, bool isOk, NetResultCode code)
    {
        var result = NetResult.Read(Encoding.UTF8.GetBytes(reply));
        Assert.Equal((isOk, code), (result.IsOk, result.ResultCode));
        // Refusals known by their code carry no error text; other failures do.
        Assert.Equal(isOk || code is NetResultCode.ServerError or NetResultCode.TokenError, result.Error is null);
        // A plain "OK" succeeds without any data.
        Assert.Equal(isOk && reply != "OK", result.Data is not null);
    }

    [Fact]
    public void ARefusalIsTheServersWholeAnswer()
    {
        string reply = $$"""{ "error": "{{new string('a', 5000)}}" }""";
        Assert.Equal(reply, NetResult.Read(Encoding.UTF8.GetBytes(reply)).Error);
    }
}
