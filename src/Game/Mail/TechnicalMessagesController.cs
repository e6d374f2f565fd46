using System.Globalization;

namespace Ostrevia.Game;

/// <summary>A note from the servers, mostly with something to collect.</summary>
/// <param name="Description">the key of its text</param>
/// <param name="Ts">the unix time at which it was issued</param>
public sealed record TechnicalMessageInfo(int Id, string Description, long Ts, IReadOnlyList<DropItem> Items) : IMessageInfo
{
    public MailMessageType Type => MailMessageType.TechnicalMessage;

    /// <summary>The unix time from which it is hidden.</summary>
    public long SpoilTime => Ts + ITechnicalMessagesController.TECHNICAL_MSG_SPOIL_TIME;

    /// <summary>The server sends each again and again.</summary>
    public bool Equals(TechnicalMessageInfo? other) => other is not null && (Id, Items.Count) == (other.Id, other.Items.Count);

    public override int GetHashCode() => Id;
}

/// <summary>Holds the messages in memory only: the server repeats each until it is accepted.</summary>
public interface ITechnicalMessagesController
{
    const long TECHNICAL_MSG_SPOIL_TIME = 30 * ITimeService.DayInSeconds;

    /// <summary>One has come or gone.</summary>
    event Action OnMessagesChanged;

    /// <summary>Takes the messages for the player out of the answer to a save.</summary>
    void UpdateMessages(Dictionary<string, object?>? reply);

    /// <summary>Those that have not run out.</summary>
    List<TechnicalMessageInfo> GetFilteredMessages();

    /// <summary>Grants nothing: on true, that is up to the caller.</summary>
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

        // An item that this version of the game does not know is left out.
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
