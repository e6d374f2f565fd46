namespace Ostrevia.Game;

/// <summary>The tabs of the events' windows. Each window has only some of them.</summary>
public enum EventWindowTab { Quests, BattlePass, About, Rating, Fair }

// "Reward" is what the battle pass is to select.

/// <summary>Opens the window of an event that has no window of its own.</summary>
public sealed record EventWindowMessage(IGameEvent GameEvent, EventWindowTab Tab, Entity? Reward = null, bool ShowCollection = false);

public sealed record ScienceEventWindowMessage(IGameEvent GameEvent, EventWindowTab Tab, Entity? Reward = null, bool FirstShow = false);

public sealed record PlasticEventWindowMessage(IGameEvent GameEvent, EventWindowTab Tab, Entity? Reward = null, bool FirstShow = false);

public sealed record RatingEventBattlePassMessage(IGameEvent GameEvent, Entity Reward);

public sealed record RatingEventWindowMessage(IGameEvent GameEvent, EventWindowTab Tab, bool FirstShow = false);

/// <summary>Opens the window of the newcomers' event.</summary>
public sealed record StartEventWindowMessage(
    IGameEvent GameEvent, EventWindowTab Tab, IGameQuest? GameQuestRedirect = null, bool ShowOverTop = true, bool FirstShow = false);
