using System.Text;
using System.Text.Json;

namespace Ostrevia.Game;

public enum NetResultCode
{
    /// <summary>The server has answered. <see cref="NetResult.IsOk"/> tells whether the server has done what was asked.</summary>
    Success = 0,

    /// <summary>The server itself has a problem.</summary>
    ServerError = 2,

    /// <summary>There was no connection, no answer in time, or an HTTP status that means failure.</summary>
    TransportError = 3,

    /// <summary>The server does not know the token.</summary>
    TokenError = 4,

    /// <summary>The request could not be made, or the answer makes no sense.</summary>
    Exception = 5,

    /// <summary>Nobody is signed in, so nothing was sent.</summary>
    REGISTRATION_OUT = 6,
}

/// <summary>How a request has ended.</summary>
/// <param name="IsOk">whether the server has done what was asked</param>
/// <param name="Data">the answer; null when the server said no more than "OK", and after a failure</param>
/// <param name="Error">
/// What went wrong. When the server has refused a request, this is its whole answer. Null after a success, and when <see cref="ResultCode"/>
/// says everything: for a <see cref="NetResultCode.TokenError"/> and a <see cref="NetResultCode.ServerError"/>.
/// </param>
/// <param name="ResultCode">the kind of success or failure</param>
public readonly record struct NetResult(
    bool IsOk, Dictionary<string, object?>? Data, string? Error, NetResultCode ResultCode = NetResultCode.Success)
{
    public static NetResult Fail(string? error, NetResultCode code) => new(false, null, error, code);

    /// <summary>Reads the answer of a server.</summary>
    public static NetResult Read(byte[] reply)
    {
        if (reply.Length == 0) return Fail("Download Data is null", NetResultCode.Success);
        if (reply.AsSpan().SequenceEqual("OK"u8)) return new(true, null, null);

        var data = ReadObject(reply);
        if (data is not null && !data.ContainsKey("error")) return new(true, data, null);

        // Only the answer to a failed request is searched for the codes below. In other answers, a text that a player has written might contain
        // them.
        string text = Encoding.UTF8.GetString(reply);
        if (text.Contains("AUTH_RESPONSE_STATUS_IS_LOGINERROR")) return Fail(null, NetResultCode.TokenError);
        if (text.Contains("\"code\":-3260")) return Fail(null, NetResultCode.ServerError);

        // An answer that was cut off may hold half of a profile, so it must not reach the log.
        return data is null ? Fail("Exception: the answer is no JSON object.", NetResultCode.Exception) : Fail(text, NetResultCode.Success);
    }

    static Dictionary<string, object?>? ReadObject(byte[] reply)
    {
        try
        {
            return PlainJson.Parse(reply) as Dictionary<string, object?>;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
