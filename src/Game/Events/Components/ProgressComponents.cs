namespace Ostrevia.Game;

// The components in this file belong to events in which the player collects tokens.

/// <summary>Runs the pass of the event. At the end of the event, the player is paid everything that he has reached and not collected.</summary>
public sealed class BaseBattlePassComponent(GameEvent gameEvent, IBattlePassService passes, EventInvocator hub, IBattlePassAnalyticEventDispatcher analytics)
    : RegisteredEventComponent(gameEvent)
{
    ValueBinder<bool>? _watch;

    public override int FinishPriorityIndex => AfterQuests;

    public override void Start()
    {
        passes.AddBattlePass(Entity);
        if (passes.GetBattlePass(Entity.Id) is not { } pass) return;
        _watch = new(pass.HaveNewRewards, Announce);
        _watch.Bind();
    }

    public override void Finish()
    {
        _watch?.Unbind();
        if (passes.GetBattlePass(Entity.Id) is { } pass)
        {
            if (GameEvent.IsRatingEvent() || GameEvent.IsSocialRatingEvent()) analytics.SetFinalRatingEventBattlePass(pass);
            pass.CollectAllRewards();
        }

        passes.RemoveBattlePass(Entity);
    }

    void Announce(bool haveNewRewards)
    {
        if (haveNewRewards) hub.RaiseBattlePassNextUnlocked(GameEvent);
        else hub.RaiseBattlePassRewardClaimed(GameEvent);
    }
}

/// <summary>Reports each token of a race to its rating.</summary>
public sealed class RatingComponent(GameEvent gameEvent, RatingTokenMetaBeh record, IEventRatingSystem ratings, IInventoryEventsDispatcher inventory)
    : RegisteredEventComponent(gameEvent)
{
    public override int FinishPriorityIndex => AfterQuests;

    public override void Start()
    {
        ratings.LoadCurrentEvent(GameEvent);
        inventory.OnItemAdd += Report;
    }

    public override void Finish()
    {
        inventory.OnItemAdd -= Report;
        ratings.FinishEvent(GameEvent);
    }

    void Report(Entity item, int count, IFlowContext context)
    {
        if (item.Id == record.Token?.Id && count > 0) ratings.AddEventRatingToken(GameEvent, count);
    }
}

/// <summary>
/// Keeps the rating of the player's team while the event runs. The tokens are not reported here: the tab of the laboratory does that.
/// </summary>
public sealed class SocialRatingComponent(GameEvent gameEvent, ISocialEventRatingSystem team) : RegisteredEventComponent(gameEvent), ILastCountComponent
{
    public override int FinishPriorityIndex => AfterQuests;

    public override void Start() => team.LoadCurrentEvent(GameEvent);

    public Task CountLast() => team.CountLastTokens(GameEvent);

    public override void Finish() => team.FinishEvent(GameEvent);
}
