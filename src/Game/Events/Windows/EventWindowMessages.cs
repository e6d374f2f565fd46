namespace Ostrevia.Game;

/// <summary>The tabs of the events' windows, from left to right. Each window has only some of them.</summary>
public enum EventWindowTab { About, Quests, Fair, Rating, BattlePass }

/// <summary>Asks for a window of an event. Nothing happens when the event has finished.</summary>
public interface IEventWindowMessage
{
    IGameEvent GameEvent { get; }

    /// <summary>Whether the window opens above the present one. If not, it waits until the present window has closed.</summary>
    bool ShowOverTop => false;
}

// In the following messages, "Reward" is a reward to which the player is led: the tab with the pass points at it. "FirstShow" says that the
// window opens by itself.

/// <summary>Opens the common window for events. All events without a special window use it.</summary>
public sealed record EventWindowMessage(IGameEvent GameEvent, EventWindowTab Tab, Entity? Reward = null, bool ShowCollection = false) : IEventWindowMessage
{
    public bool ShowOverTop => true;
}

public sealed record ScienceEventWindowMessage(IGameEvent GameEvent, EventWindowTab Tab, Entity? Reward = null, bool FirstShow = false) : IEventWindowMessage;

public sealed record PlasticEventWindowMessage(IGameEvent GameEvent, EventWindowTab Tab, Entity? Reward = null, bool FirstShow = false) : IEventWindowMessage;

public sealed record RatingEventWindowMessage(IGameEvent GameEvent, EventWindowTab Tab, Entity? Reward = null, bool FirstShow = false) : IEventWindowMessage;

/// <summary>Opens the window of the school for new players.</summary>
public sealed record StartEventWindowMessage(
    IGameEvent GameEvent, EventWindowTab Tab, Entity? Reward = null, IGameQuest? GameQuestRedirect = null, bool FirstShow = false) : IEventWindowMessage
{
    public bool ShowOverTop => !FirstShow;
}

/// <summary>Announces an event that uses the common window. A button leads to that window.</summary>
public sealed record EventStartWindowMessage(IGameEvent GameEvent, bool ShowOverTop = false, bool FirstShow = false) : IEventWindowMessage;

/// <summary>Announces an event of any kind.</summary>
public sealed record EventTeaserWindowMessage(IGameEvent GameEvent) : IEventWindowMessage;

/// <summary>Closes the window on top, if it belongs to an event.</summary>
public sealed record EventWindowMessageClose;
