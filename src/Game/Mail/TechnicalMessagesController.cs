using System.Globalization;

namespace Ostrevia.Game;

/// <summary>A letter from the servers, usually with something to collect.</summary>
/// <param name="Description">the key of the text</param>
/// <param name="Ts">the time at which the letter was written, in unix time</param>
public sealed record TechnicalMessageInfo(int Id, string Description, long Ts, IReadOnlyList<DropItem> Items) : IMessageInfo
{
    public MailMessageType Type => MailMessageType.TechnicalMessage;

    /// <summary>The time at which the letter disappears, in unix time.</summary>
    public long SpoilTime => Ts + ITechnicalMessagesController.TECHNICAL_MSG_SPOIL_TIME;

    /// <summary>
    /// Whether both are the same letter, with the same number of things to collect. So a letter that the server sends again keeps its place in
    /// the mail window.
    /// </summary>
    public bool Equals(TechnicalMessageInfo? other) => other is not null && (Id, Items.Count) == (other.Id, other.Items.Count);

    public override int GetHashCode() => Id;
}

/// <summary>
/// Keeps the letters in memory only. The server sends each of them again until the player no longer needs it. A letter that was not claimed
/// stays in the mail until the game is restarted, even if the server no longer sends it.
/// </summary>
public interface ITechnicalMessagesController
{
    const long TECHNICAL_MSG_SPOIL_TIME = 30 * ITimeService.DayInSeconds;

    /// <summary>Raised when a letter has arrived, or when the server has accepted the claim of a letter.</summary>
    event Action OnMessagesChanged;

    /// <summary>Reads the player's letters from the server's answer to a save.</summary>
    void UpdateMessages(Dictionary<string, object?>? reply);

    /// <summary>Returns the letters that are not too old.</summary>
    List<TechnicalMessageInfo> GetFilteredMessages();

    /// <summary>
    /// Tells the server that the player accepts a letter. The method pays nothing: if the answer is true, the caller has to pay.
    /// </summary>
    void AcceptTechnicalMessage(TechnicalMessageInfo message, Action<bool> onFinish);
}

public sealed class TechnicalMessagesController(INetworkSystem network, ITimeService time, IDb db) : ITechnicalMessagesController
{
    readonly OrderedDictionary<int, TechnicalMessageInfo> _messages = [];

    public event Action? OnMessagesChanged;

    public void UpdateMessages(Dictionary<string, object?>? reply)
    {
        int before = _messages.Count;
        foreach (var element in reply.GetObjects("techMessage"))
            if (element.GetDictionary("v") is { } message) _messages[message.GetInt("id")] = Parse(message);
        if (_messages.Count > before) OnMessagesChanged.CallEach();
    }

    public List<TechnicalMessageInfo> GetFilteredMessages() => [.. _messages.Values.Where(message => time.NowUtcUnixTime < message.SpoilTime)];

    public void AcceptTechnicalMessage(TechnicalMessageInfo message, Action<bool> onFinish)
    {
        network.Schedule(CmdAcceptServerMessage.Command(new NetResultHandler(_ => Accepted(), _ => onFinish(false)), message.Id));

        void Accepted()
        {
            _messages.Remove(message.Id);
            OnMessagesChanged.CallEach();
            onFinish(true);
        }
    }

    TechnicalMessageInfo Parse(Dictionary<string, object?> message)
    {
        string description = message.GetString("msg") is ['%', .. var key, '%'] ? key : "text_message_technical_desc";
        long issued = long.TryParse($"{message.GetValueOrDefault("ts")}", CultureInfo.InvariantCulture, out long ts) ? ts : 0;

        // Items that this version of the game does not know are left out.
        List<DropItem> items = [];
        foreach (var item in message.GetObjects("items"))
            if (db.GetEntitiesById(item.GetInt("id")) is { } entity && item.GetInt("count") is > 0 and var count)
                items.Add(new() { GameItem = entity, Count = count, Chance = 1 });
        return new(message.GetInt("id"), description, issued, items);
    }
}

public static class TechnicalMessagesControllerRegister
{
    public static void AddTechnicalMessagesController(this ServicesSystem services) =>
        services.Add<ITechnicalMessagesController, TechnicalMessagesController>();
}
