namespace Ostrevia.Game;

/// <summary>The tabs of the events' windows. Each window has only some of them.</summary>
public enum EventWindowTab { Quests, BattlePass, About, Rating, Fair }

// "Reward" is what the battle pass is to select.

/// <summary>Opens the window of an event that has no window of its own.</summary>
public sealed record EventWindowMessage(IGameEvent GameEvent, EventWindowTab Tab, Entity? Reward = null, bool ShowCollection = false);

public sealed record ScienceEventWindowMessage(IGameEvent GameEvent, EventWindowTab Tab, Entity? Reward = null, bool FirstShow = false);

public sealed record PlasticEventWindowMessage(IGameEvent GameEvent, EventWindowTab Tab, Entity? Reward = null, bool FirstShow = false);

public sealed record RatingEventBattlePassMessage(IGameEvent GameEvent, Entity Reward);
