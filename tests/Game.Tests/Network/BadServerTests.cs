/*
 * Puts the network system before servers that stall, break off, talk rubbish or are missing, and
 * checks that it reports each failure once without holding up the game. A bad and a good Loopback
 * server run side by side, and four questions are scheduled before the first frame. The test then
 * draws frames until all four are answered, timing each one. The handlers throw on failure as
 * well, which must not keep the later questions from being answered.
 */
using System.Diagnostics;
using System.Net.Sockets;
using System.Text;

namespace Ostrevia.Game.Tests;

/// <summary>Tests real connections to servers that do their worst.</summary>
public class BadServerTests
{
    /// <summary>
    /// Seconds a question to a bad server may take. It also sets the bound for the slowest frame,
    /// so the two change together.
    /// </summary>
    const double Impatience = 1;

    static readonly byte[] Rubbish = new byte[1 << 16];

    /// <summary>
    /// What each bad server does once a request has come in. Loopback closes the connection when
    /// the task ends, so an endless delay means silence and a finished task means hanging up.
    /// </summary>
    static readonly Dictionary<string, Func<NetworkStream, Task>> Servers = new()
    {
        ["is slow"] = _ => Task.Delay(Timeout.Infinite),
        ["stops in the middle"] = async stream =>
        {
            // The header promises 100 bytes and only a few follow, so the client is left waiting
            // for the rest.
            await Send(stream, "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\n{ \"result\"");
            await Task.Delay(Timeout.Infinite);
        },
        ["hangs up"] = _ => Task.CompletedTask,
        ["hangs up in the middle"] = stream => Send(stream, "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\n{ \"result\""),
        ["speaks another language"] = stream => Send(stream, "220 ready for mail\r\n"),
        ["talks nonsense"] = stream => Send(stream, "HTTP/1.1 200 OK\r\nContent-Length: 6\r\n\r\n<html>"),
        ["is in trouble"] = stream => Send(stream, "HTTP/1.1 500 Oops\r\nContent-Length: 2\r\n\r\nOK"),
        ["sends the token elsewhere"] = stream => Send(stream, "HTTP/1.1 307 Go\r\nLocation: http://127.0.0.1:9/\r\nContent-Length: 0\r\n\r\n"),
        ["never stops talking"] = async stream =>
        {
            // With no Content-Length the body lasts until the connection closes, which never
            // happens from this side. The loop ends when a write fails because the client has
            // gone.
            await Send(stream, "HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n");
            while (true) await stream.WriteAsync(Rubbish);
        },
    };

    /// <summary>
    /// The last name has no entry in Servers; the test makes that case by closing the listener.
    /// </summary>
    public static TheoryData<string> Troubles => [.. Servers.Keys, "does not exist"];

    [Theory]
    [MemberData(nameof(Troubles))]
    public void EachFailureIsHeardOnceAndNoFrameWaits(string trouble)
    {
        using var bad = new Loopback(Servers.GetValueOrDefault(trouble, _ => Task.CompletedTask));
        using var good = new Loopback(stream => Send(stream, "HTTP/1.1 200 OK\r\nContent-Length: 2\r\nConnection: close\r\n\r\nOK"));
        if (trouble == "does not exist") bad.Dispose();

        using var stage = new Stage();
        var session = new MobileSession();
        session.SetToken("token");
        // Ratings gets no address on purpose: its question has to fail like the others and keep
        // its place in the order.
        var addresses = new Dictionary<ServerType, string> { [ServerType.Profile] = bad.Address, [ServerType.Friends] = good.Address };
        using INetworkSystem network = new NetworkSystem(stage, session, addresses, new RealServers());
        var heard = new List<string>();
        network.Schedule(new Question(ServerType.Profile, heard));
        network.Schedule(new Question(ServerType.Profile, heard));
        network.Schedule(new Question(ServerType.Ratings, heard));
        network.Schedule(new Question(ServerType.Friends, heard));
        // Scheduling must not call a handler itself; answers come with the frames.
        Assert.Empty(heard);

        var slowest = TimeSpan.Zero;
        var limit = Stopwatch.StartNew();
        // The time limit turns a lost answer into a failed comparison below instead of an endless
        // loop.
        while (heard.Count < 4 && limit.Elapsed < TimeSpan.FromSeconds(20))
        {
            long start = Stopwatch.GetTimestamp();
            stage.Frame(0.001f);
            if (Stopwatch.GetElapsedTime(start) is var frame && frame > slowest) slowest = frame;
            Thread.Sleep(1);
        }

        // The order is that of scheduling. A failure reported twice would push the Friends answer
        // out of the four.
        Assert.Equal(["Profile failed", "Profile failed", "Ratings failed", "Friends OK"], heard);
        // A frame that waited for a silent server would last the full second and so exceed 0.9.
        Assert.InRange(slowest.TotalSeconds, 0, Impatience * 0.9);
    }

    static Task Send(NetworkStream stream, string text) => stream.WriteAsync(Encoding.ASCII.GetBytes(text)).AsTask();

    /// <summary>Asks a server with less patience than the game has. Yet a busy machine may take its time with a good answer.</summary>
    sealed class Question(ServerType server, List<string> heard) : INetCommand
    {
        public string MethodName => "question";
        public ServerType Server => server;
        public bool NeedToken => true;
        public TimeSpan LongestWait => TimeSpan.FromSeconds(server is ServerType.Friends ? 20 : Impatience);

        public HttpRequestMessage GetRequest(string address) => new(HttpMethod.Post, address) { Content = new StringContent("?") };

        public void HandleResult(NetResult result)
        {
            // The answer is noted before the throw, or the failure would go unheard.
            heard.Add($"{server} {(result.IsOk ? "OK" : "failed")}");
            if (!result.IsOk) throw new InvalidOperationException("The handler fails, too.");
        }
    }
}
