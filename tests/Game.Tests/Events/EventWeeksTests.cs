/*
 * Drives one game from Monday to Monday and compares what events pay with their reward tables.
 * `Take` joins the running event of a kind and returns a `Run`, which keeps what `End` needs once
 * the event is gone. `End` moves to shortly before the finish, lets it pass with the game open or
 * closed, and checks the payment. `_paid` decides which of the two it is, and `_gains` holds what
 * came in since the end began. `_game` is replaced at each restart, so services are fetched from
 * it again each time.
 */
namespace Ostrevia.Game.Tests;

/// <summary>
/// Plays six weeks of the shipped calendar. Each festival and each race comes twice: at one end the game is open, at the other closed.
/// </summary>
public sealed class EventWeeksTests : IDisposable
{
    static readonly DateTimeOffset FirstMonday = new(2030, 1, 14, 0, 0, 0, TimeSpan.Zero);

    readonly List<(int Event, bool WasClosed)> _paid = [];
    readonly List<(Entity Item, int Count, IFlowContext Source)> _gains = [];
    PlayedGame _game;

    /// <summary>
    /// `NoteGains` is handed over with the start options, so it is in place before the game plays.
    /// The list it fills is already created by the field initialiser.
    /// </summary>
    public EventWeeksTests() => _game = PlayedGame.Start(new() { Now = FirstMonday, Events = true, Prepare = NoteGains }).AtLevel(12);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EveryEventStartsGivesTokensEndsAndPaysOnce()
    {
        _game.Settle();
        var school = Take(running => running.IsStartEvent());
        for (int week = 0; week < 6; week++)
        {
            // Week 1 gives 21 January. The festival is joined that day at 07:00 and the race three
            // days later at the same hour, while the festival still runs.
            var monday = FirstMonday.AddDays(7 * week);
            SkipTo(monday.AddHours(7));
            var festival = Take(running => running.EventEntity.HasBehaviour<EventCampMetaBeh>());
            var camp = festival.Entity.Get<EventCampMetaBeh>()!.CapmEntity;
            Assert.Single(_game.Buildings(camp));
            if (week == 1) End(school);

            SkipTo(monday.AddDays(3).AddHours(7));
            End(Take(running => running.IsRatingEvent()));
            End(festival);
            Assert.Empty(_game.Buildings(camp));
        }

        var events = _game.Get<IDb>().GetEntitiesByTagId(GameConst.GAME_EVENT_TAG_ID).Select(entity => entity.Id).ToList();
        // Two ends a week and the school make 13. The first end of each event is a closed one, so
        // seven events give seven closed and six open ends. Sorting both sides lets a missing or
        // repeated end fail.
        Assert.Equal(events.Order(), _paid.Where(end => end.WasClosed).Select(end => end.Event).Order());
        Assert.Equal(events.Where(id => id != school.Entity.Id).Order(), _paid.Where(end => !end.WasClosed).Select(end => end.Event).Order());
        Assert.Empty(_game.Get<IEventsService>().ActiveEvents);
    }

    /// <summary>
    /// Notes what the player gains from the first frame of each start on, because an event that ended while the game was closed pays at once.
    /// </summary>
    void NoteGains(ServicesSystem services)
    {
        var inventory = new InventoryEventsDispatcher();
        inventory.OnItemAdd += (item, count, source) => _gains.Add((item, count, source));
        services.Substitute<IInventoryEventsDispatcher>(inventory);
    }

    /// <summary>
    /// Gains are told apart by the type of their source, so pass and ranking can be checked
    /// separately. Without a match the sum is zero.
    /// </summary>
    int BanknotesFrom<TSource>() => _gains.Where(gain => gain.Source is TSource && gain.Item.Id == _game.Entity("banknotes").Id).Sum(gain => gain.Count);

    sealed record Run(Entity Entity, Entity Token, DateTimeOffset End, IReadOnlyList<BattlePassRewardGroup> Levels);

    /// <summary>Takes part in the one event of this kind that runs, and leaves its full pass uncollected.</summary>
    Run Take(Func<IGameEvent, bool> kind)
    {
        // `Single` fails when no event of the kind runs, and also when two do.
        var running = _game.Get<IEventsService>().ActiveEvents.Single(kind);
        var entity = running.EventEntity;
        var pass = _game.Get<IBattlePassService>().GetBattlePass(entity.Id)!;
        Assert.Contains(_game.Get<IWidgetService>().Widgets, widget => widget.Name == entity.NameKey());
        Assert.False(pass.IsRewardsCollected(pass.RewardGroups[0].SortNumber));

        // The laboratory gives its tokens for the finds that drop.
        var wanted = entity.Get<ItemWriteOffListMetaBeh>()!.Items
            .Select(item => item.GameItem)
            .Where(item => running.IsSocialRatingEvent() != (item == pass.TokenEntity));
        // For a race with a social rating `wanted` holds the items other than the pass token, and
        // for other events only the token, because `!=` turns the choice round.
        int before = wanted.Sum(item => _game.Count(item));
        _game.Do(() => Earn(entity));
        Assert.True(wanted.Sum(item => _game.Count(item)) > before, $"{entity} gives no tokens");

        // The best neighbour of a race ends beyond the last level of its pass.
        int tokens = 5 * pass.RewardGroups[^1].Price;
        _game.Give(pass.TokenEntity, tokens);
        // The rating gets the same number as the player's own count, so he leads his neighbours.
        if (running.IsSocialRatingEvent()) _game.Do(() => _game.Get<ISocialEventRatingSystem>().AddEventRatingToken(running, tokens));
        _game.FinishSaving();
        _game.Settle();
        return new(entity, pass.TokenEntity, _game.Now.AddSeconds(running.LeftTime.Value), pass.RewardGroups);
    }

    void Earn(Entity entity)
    {
        var drops = _game.Get<IDropProviderService>();
        var own = entity.Get<ItemWriteOffListMetaBeh>()!.Items.ConvertAll(item => item.GameItem);
        var sources = drops.AllProviders().Where(line => line.Provider.Key == ProviderKey.FromEntity(entity)).Select(line => line.Source);
        // `ToList` rolls the drops before the first item is added. The cheat source keeps these
        // items out of both banknote sums.
        foreach (var item in sources.SelectMany(drops.GetRolledDropItems).Where(item => own.Contains(item.GameItem)).ToList())
            _game.Get<IInventoryService>().AddItem(item.GameItem, item.Count, new CheatContext());

        if (_game.Get<IQuestSystem>().GetQuestContainer(entity.Id) is not { } day) return;
        foreach (var quest in day.GetActiveQuests().ToList()) quest.Complete();
        day.CollectCompletedQuests();
    }

    void End(Run run)
    {
        // An event without a closed end in `_paid` ends closed. Its second run finds that entry
        // and ends with the game open.
        bool isClosed = !_paid.Contains((run.Entity.Id, true));
        SkipTo(run.End.AddSeconds(-20));
        Assert.True(_game.Event(run.Entity)!.IsRunning);
        // Cleared after the skip, so that only gains from the end itself are counted.
        _gains.Clear();

        if (isClosed) Restart(TimeSpan.FromHours(1));
        else _game.Wait(25);

        Assert.Null(_game.Event(run.Entity));
        Assert.Equal(0, _game.Count(run.Token));
        Assert.DoesNotContain(_game.Get<IWidgetService>().Widgets, widget => widget.Name == run.Entity.NameKey());
        Assert.DoesNotContain(_game.Get<IDropProviderService>().AllProviders(), line => line.Provider.Key == ProviderKey.FromEntity(run.Entity));
        Assert.NotNull(_game.Get<IWindowQueueController>().GetWindowModel<BattlePassRewardWindowModel>());

        // A further start must pay nothing more. The player has beaten every neighbour.
        if (isClosed) Restart(TimeSpan.Zero);
        // `_gains` is not cleared between the two starts, so a second payment would show as a
        // doubled sum. `Take` has filled the pass, so the free rewards of all levels are due.
        // Without a reward for first place the expected sum is zero.
        var banknotes = _game.Entity("banknotes").Id;
        var ofPass = run.Levels.SelectMany(level => level.Rewards).Where(reward => !reward.Premium && reward.GoodsGameItem.Id == banknotes);
        var ofPlace = run.Entity.Get<RankingRewardMetaBeh>().GetRewardByPlace(1)?.Items.Where(item => item.GameItem.Id == banknotes) ?? [];
        Assert.Equal(ofPass.Sum(reward => reward.GoodsGameItemCount), BanknotesFrom<BattlePassContent>());
        Assert.Equal(ofPlace.Sum(item => item.Count), BanknotesFrom<RatingEventContext>());
        Assert.Contains(_gains, gain => gain.Item.Id == run.Levels[^1].Rewards.Last(reward => !reward.Premium).GoodsGameItem.Id);
        _paid.Add((run.Entity.Id, isClosed));
    }

    void SkipTo(DateTimeOffset time)
    {
        // Callers pass times that lie ahead. Windows are closed at the end so that none covers the
        // next step.
        _game.Leave(time - _game.Now);
        _game.Settle();
        _game.CloseWindows();
    }

    void Restart(TimeSpan away)
    {
        // The earlier game is needed to make the next one, so it is disposed only when this method
        // returns.
        using var earlier = _game;
        _game = earlier.Restart(away);
        _game.Settle();
    }
}
