namespace Ostrevia.Game;

/// <summary>The pass of an event that has ended, and the player's place in its rating.</summary>
public sealed record FinalRatingEventData(IBattlePass BattlePass, int Place);

/// <summary>Tells the analytics about passes.</summary>
public interface IBattlePassAnalyticEventDispatcher
{
    event Action<IBattlePass> BattlePassLevelUp;

    /// <summary>Raised once for an event, as soon as both its pass and the player's place are known.</summary>
    event Action<FinalRatingEventData> FinalRatingEvent;

    /// <summary>Reports a new level. The first call for a pass reports nothing, and only remembers the level.</summary>
    void UpdateBattlePassLevel(IBattlePass battlePass);

    void SetFinalRatingEventBattlePass(IBattlePass? battlePass);
    void SetFinalRatingEventPlace(Entity gameEvent, int place);
}

public sealed class BattlePassAnalyticEventDispatcher : IBattlePassAnalyticEventDispatcher
{
    readonly Dictionary<IBattlePass, int> _battlePassLevels = [];

    // The passes of events that have ended. The key is the id of the event, which is also that of the pass.
    readonly Dictionary<int, IBattlePass> _finalPasses = [];
    readonly Dictionary<int, int> _finalPlaces = [];

    public event Action<IBattlePass>? BattlePassLevelUp;
    public event Action<FinalRatingEventData>? FinalRatingEvent;

    public void UpdateBattlePassLevel(IBattlePass battlePass)
    {
        int level = battlePass.GetBattlePassLevel();
        if (_battlePassLevels.TryAdd(battlePass, level) || _battlePassLevels[battlePass] >= level) return;
        _battlePassLevels[battlePass] = level;
        BattlePassLevelUp.CallEach(battlePass);
    }

    public void SetFinalRatingEventBattlePass(IBattlePass? battlePass)
    {
        if (battlePass is null) return;
        int id = battlePass.BattlePassEntity.Id;
        if (_finalPlaces.Remove(id, out int place)) FinalRatingEvent.CallEach(new FinalRatingEventData(battlePass, place));
        else _finalPasses[id] = battlePass;
    }

    public void SetFinalRatingEventPlace(Entity gameEvent, int place)
    {
        if (_finalPasses.Remove(gameEvent.Id, out var battlePass)) FinalRatingEvent.CallEach(new FinalRatingEventData(battlePass, place));
        else _finalPlaces[gameEvent.Id] = place;
    }
}
