/*
 * Listens on a local port and hands each connection to a function given by the test, which plays
 * the server. Accept starts in the constructor and runs until Dispose closes the listener, while
 * Serve handles each client on its own, so a silent connection does not block the next.
 */
using System.Net;
using System.Net.Sockets;

namespace Ostrevia.Game.Tests;

/// <summary>A server on the loopback address that does whatever a test wants.</summary>
sealed class Loopback : IDisposable
{
    /// <summary>
    /// Port 0 lets the system pick a free one, so servers can run side by side; Address tells which
    /// it is.
    /// </summary>
    readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    readonly Func<NetworkStream, Task> _answer;

    public Loopback(Func<NetworkStream, Task> answer)
    {
        _answer = answer;
        _listener.Start();
        Accept().Forget();
    }

    public string Address => $"http://{_listener.LocalEndpoint}/";

    public void Dispose() => _listener.Dispose();

    async Task Accept()
    {
        while (true)
        {
            TcpClient client;
            try
            {
                client = await _listener.AcceptTcpClientAsync().ConfigureAwait(false);
            }
            catch (Exception)
            {
                // Closing the listener makes the pending accept throw, which is how the loop ends.
                return;
            }

            Serve(client);
        }
    }

    async void Serve(TcpClient client)
    {
        try
        {
            using var stream = client.GetStream();
            // The answer starts after the first bytes of a request; the rest of it is not awaited.
            await stream.ReadAtLeastAsync(new byte[65536], 1).ConfigureAwait(false);
            await _answer(stream).ConfigureAwait(false);
        }
        catch (IOException)
        {
            // The game has hung up, and that is no fault.
        }
    }
}
