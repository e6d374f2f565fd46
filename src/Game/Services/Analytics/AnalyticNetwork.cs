using System.Globalization;
using System.Text.Json;

namespace Ostrevia.Game;

public interface IAnaliticNetworkTube
{
    /// <summary>Sends the oldest pack at once. Nothing happens while a pack is already on its way.</summary>
    void SendAll();
}

/// <summary>
/// Sends the packs of events, the oldest first, one event after the other. If an event fails, its pack stays and is sent again as a whole.
/// </summary>
public sealed class AnalyticNetwork : IAnaliticNetworkTube
{
    /// <summary>The seconds until the next try: the first number counts when there was nothing to send, the second after a failure.</summary>
    public const int DELAY = 3, DelayAfterFailure = 60;

    readonly AnalyticStorage _storage;
    readonly INetworkSystem _network;
    int _wait = DELAY;
    bool _isProcess;
    bool _isQuitting;

    public AnalyticNetwork(ITimeService time, AnalyticStorage storage, INetworkSystem network)
    {
        _storage = storage;
        _network = network;
        time.OnPerSecondUpdate += Step;
        time.OnApplicationQuitEvent += () => _isQuitting = true;
    }

    public void SendAll()
    {
        _wait = 0;
        Step();
    }

    void Step()
    {
        if (_isProcess || --_wait > 0) return;
        if (_storage.GetPack() is { } pack) Send(pack, 0);
        else _wait = DELAY;
    }

    void Send(AnalyticEventPack pack, int index)
    {
        // The player who quits should not wait for the upload. The pack is sent after the next start of the game.
        if (_isQuitting) return;

        _isProcess = index < pack.Events.Count;
        if (!_isProcess)
        {
            _storage.Remove(pack);
            return;
        }

        var next = pack.Events[index];
        var handler = new NetResultHandler(_ => Send(pack, index + 1), error => Fail(next, error));
        _network.Schedule(new CmdAnalyticsRequest(handler, next), WorkerType.ANALYTICS);
    }

    /// <summary>
    /// Notes a failure. The log does not show the data of the event, since they may contain the id of the installation, which is the key to the
    /// player's account.
    /// </summary>
    void Fail(AnalyticEvent failed, string? error)
    {
        Log.Warning($"[CmdAnalyticsRequest::HandleResult] error: {error} tableId: {failed.TableId}");
        _isProcess = false;
        _wait = DelayAfterFailure;
    }
}

/// <summary>Sends one event to the address of its table.</summary>
public sealed class CmdAnalyticsRequest(IResultHandler handler, AnalyticEvent analyticEvent) : INetCommand
{
    public string MethodName => "analitic";
    public ServerType Server => ServerType.Analytics;
    public bool NeedToken => false;

    public HttpRequestMessage GetRequest(string address) =>
        new(HttpMethod.Post, string.Format(CultureInfo.InvariantCulture, address, analyticEvent.TableId))
        {
            Content = new ByteArrayContent(JsonSerializer.SerializeToUtf8Bytes(analyticEvent.Data)),
        };

    public void HandleResult(NetResult result) => handler.HandleResult(result);
}
