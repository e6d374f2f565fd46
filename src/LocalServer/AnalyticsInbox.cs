namespace Ostrevia.LocalServer;

/// <param name="Json">the event as it came</param>
public sealed record ReceivedEvent(int Table, string Json);

/// <summary>The latest events of the analytics, for a developer to look at. They are written nowhere, and end with the game.</summary>
public sealed class AnalyticsInbox
{
    const int MostEvents = 2000;

    readonly Queue<ReceivedEvent> _events = [];

    /// <summary>Oldest first.</summary>
    public IReadOnlyCollection<ReceivedEvent> Events => _events;

    internal void Add(int table, Stream body)
    {
        if (_events.Count == MostEvents) _events.Dequeue();
        using var reader = new StreamReader(body);
        _events.Enqueue(new(table, reader.ReadToEnd()));
    }
}
