using SkiaSharp;
using Tmds.DBus.Protocol;

namespace Ostrevia.Engine;

/// <summary>
/// The program that shows the notes of all others on a Linux desktop. It is reached through the session bus. Some desktops have neither.
/// </summary>
/// <param name="address">the address of the session bus, or null where there is none</param>
/// <param name="clicked">called when the player clicks a note of the game</param>
sealed class NoteServer(string? address, Action clicked) : IDisposable
{
    const string Name = "org.freedesktop.Notifications";
    const string Place = "/org/freedesktop/Notifications";

    /// <summary>The bus may first have to start the server.</summary>
    static readonly TimeSpan LongestAnswer = TimeSpan.FromSeconds(10);

    /// <summary>The server's numbers of the notes, by their kinds.</summary>
    readonly Dictionary<int, uint> _shown = [];

    DBusConnection? _bus;
    bool _hasFailed;

    /// <returns>whether the server has taken the note</returns>
    public async Task<bool> TryShow(int kind, string title, string text, SKBitmap icon)
    {
        try
        {
            return await Show(kind, title, text, icon).WaitAsync(LongestAnswer);
        }
        catch (TimeoutException exception)
        {
            GiveUp(exception);
            return false;
        }
    }

    public void Withdraw()
    {
        if (_bus is null) return;
        foreach (uint number in _shown.Values)
        {
            using var message = _bus.GetMessageWriter();
            message.WriteMethodCallHeader(Name, Place, Name, "CloseNotification", "u", MessageFlags.NoReplyExpected);
            message.WriteUInt32(number);
            _bus.TrySendMessage(message.CreateMessage());
        }

        _shown.Clear();
    }

    public void Dispose()
    {
        _bus?.Dispose();
        _bus = null;
        _shown.Clear();
    }

    async Task<bool> Show(int kind, string title, string text, SKBitmap icon)
    {
        try
        {
            if (_bus is null) await Connect();
            var note = Compose(_bus!, _shown.GetValueOrDefault(kind), title, text, icon);
            _shown[kind] = await _bus!.CallMethodAsync(note, static (answer, _) => answer.GetBodyReader().ReadUInt32());
            return true;
        }
        catch (Exception exception)
        {
            GiveUp(exception);
            return false;
        }
    }

    /// <summary>
    /// Ends whatever still waits for an answer. The next note tries it again, since a server may have been started by then.
    /// </summary>
    void GiveUp(Exception reason)
    {
        if (!_hasFailed) Log.Info($"The desktop shows no notes: {reason.Message}");
        _hasFailed = true;
        Dispose();
    }

    async Task Connect()
    {
        _bus = new(address ?? throw new IOException("There is no session bus."));
        await _bus.ConnectAsync();
        await _bus.WatchSignalAsync(null, Place, Name, "ActionInvoked", static (signal, _) => signal.GetBodyReader().ReadUInt32(), Answer, ObserverFlags.None);

        void Answer(Notification<uint> click)
        {
            if (click.HasValue && _shown.ContainsValue(click.Value)) clicked();
        }
    }

    /// <param name="replaced">the number of the note that this one replaces, or 0</param>
    static MessageBuffer Compose(DBusConnection bus, uint replaced, string title, string text, SKBitmap icon)
    {
        var pixels = VariantValue.Struct(icon.Width, icon.Height, icon.RowBytes, true, 8, 4, VariantValue.Array(icon.Bytes));
        using var message = bus.GetMessageWriter();
        message.WriteMethodCallHeader(Name, Place, Name, "Notify", "susssasa{sv}i");
        message.WriteString(title);
        message.WriteUInt32(replaced);
        message.WriteString("");
        message.WriteString(title);
        message.WriteString(text);

        // "default" is the action of a click on the note itself. The word after it is its name, which most servers do not show.
        message.WriteArray((string[])["default", title]);
        message.WriteDictionary([new("image-data", pixels)]);
        message.WriteInt32(-1);
        return message.CreateMessage();
    }
}
