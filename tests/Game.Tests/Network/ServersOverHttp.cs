/*
 * Puts a real HTTP listener in front of the in-process LocalServers handler, so a client can reach
 * it through a socket. The constructor picks a port, starts listening and launches Serve, which
 * answers one call after another until Dispose closes the listener.
 */
using System.Net;
using System.Net.Sockets;
using Ostrevia.LocalServer;

namespace Ostrevia.Game.Tests;

/// <summary>The game's own servers, reached over real connections on the loopback address.</summary>
sealed class ServersOverHttp : IDisposable
{
    readonly HttpListener _listener = new();
    readonly HttpMessageInvoker _servers;

    public ServersOverHttp(PlayerFolder folder)
    {
        _servers = new HttpMessageInvoker(new LocalServers(folder, TimeProvider.System));
        // Port 0 lets the system choose a free port. The probe is disposed before HttpListener
        // starts, because both cannot hold the same port.
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            Address = $"http://{free.LocalEndpoint}/";
        }

        _listener.Prefixes.Add(Address);
        _listener.Start();
        Task.Run(Serve).Forget();
    }

    public string Address { get; }

    public void Dispose()
    {
        _listener.Close();
        _servers.Dispose();
    }

    async Task Serve()
    {
        while (true)
        {
            HttpListenerContext call;
            try
            {
                call = await _listener.GetContextAsync();
            }
            catch (ObjectDisposedException)
            {
                return;
            }

            var body = new MemoryStream();
            await call.Request.InputStream.CopyToAsync(body);
            // The path and query are kept and the host is replaced. Of the caller's own headers
            // just the token is handed on, so a handler that needs another one requires a line
            // here.
            using var request = new HttpRequestMessage(new(call.Request.HttpMethod), $"http://game.invalid{call.Request.RawUrl}");
            request.Content = new ByteArrayContent(body.ToArray());
            if (call.Request.Headers["token"] is { } token) request.Headers.Add("token", token);

            using var answer = await _servers.SendAsync(request, default);
            call.Response.StatusCode = (int)answer.StatusCode;
            await answer.Content.CopyToAsync(call.Response.OutputStream);
            call.Response.Close();
        }
    }
}
