namespace Ostrevia.Game;

/// <summary>Receives the result of one request.</summary>
public interface IResultHandler
{
    void HandleResult(NetResult result);
}

/// <param name="success">is called with the answer, or with null when the server said no more than "OK"</param>
/// <param name="error">is called with the reason of a failure</param>
public sealed class NetResultHandler(Action<Dictionary<string, object?>?> success, Action<string?> error) : IResultHandler
{
    public void HandleResult(NetResult result)
    {
        if (result.IsOk) success(result.Data);
        else error(result.Error);
    }

    /// <summary>Returns a handler that only writes failures to the log.</summary>
    public static NetResultHandler Empty() => new(_ => { }, error => Log.Error($"{error}"));
}

/// <summary>A handler for callers that await the end of a request.</summary>
public sealed class AsyncNetResultHandler : IResultHandler
{
    readonly TaskCompletionSource _wait = new();

    public bool IsOk { get; private set; }

    /// <summary>The answer; null when the server said no more than "OK", and after a failure.</summary>
    public Dictionary<string, object?>? Success { get; private set; }

    public string? Error { get; private set; }

    public Task Wait() => _wait.Task;

    public void HandleResult(NetResult result)
    {
        IsOk = result.IsOk;
        Success = result.Data;
        Error = result.Error;
        _wait.SetResult();
    }
}
