namespace Ostrevia.LocalServer;

/// <param name="Json">the event as it was sent</param>
public sealed record ReceivedEvent(int Table, string Json);

/// <summary>
/// Holds the latest events of the analytics for a developer to look at. They are never written to a file, and are gone when the game ends.
/// </summary>
public sealed class AnalyticsInbox
{
    const int MostEvents = 2000;

    readonly Queue<ReceivedEvent> _events = [];

    /// <summary>The events in the order in which they came.</summary>
    public IReadOnlyCollection<ReceivedEvent> Events => _events;

    internal void Add(int table, Stream body)
    {
        if (_events.Count == MostEvents) _events.Dequeue();
        using var reader = new StreamReader(body);
        _events.Enqueue(new(table, reader.ReadToEnd()));
    }
}
