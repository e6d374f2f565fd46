/*
 * Checks that a NoteServer without a usable bus, whether its address is missing, leads nowhere or
 * makes no sense, answers false instead of throwing. Two attempts and a withdrawal on one server
 * may leave only a single log line.
 */
using SkiaSharp;

namespace Ostrevia.Engine.Tests;

public class NoteServerTests
{
    [Theory]
    [InlineData(null)]
    [InlineData("unix:path=/nowhere/bus")]
    [InlineData("nonsense")]
    public async Task WithoutABusNothingFailsAndTheLogSaysSoOnce(string? address)
    {
        int lines = 0;
        Log.Written += Count;
        using var icon = new SKBitmap(1, 1);
        using var server = new NoteServer(address, () => { });
        Assert.False(await server.TryShow(0, "Title", "Text", icon));
        Assert.False(await server.TryShow(0, "Title", "Text", icon));
        server.Withdraw();
        Log.Written -= Count;
        Assert.Equal(1, lines);

        void Count(LogEntry entry)
        {
            if (entry.Message.Contains("shows no notes")) lines++;
        }
    }
}
