/*
 * Checks that events can announce themselves, hand out prizes and clean up after their end. Check
 * goes through the tagged events first, with CheckTokens for their currencies and CheckQuests for
 * their tasks, and then through the prize tables of all entities. CheckTokens compares events with
 * each other and needs Reach to know whether a token can be earned at all.
 */
namespace Ostrevia.ContentBuilder;

public sealed class EventRules(Content content, World world, Reach reach) : RuleSet(content, world, reach)
{
    /// <summary>
    /// The last place for each prize. For example, the places 4 to 10 win the same prize, and so do the places 11 to 30. The game's tables of
    /// prizes have one row for each of these groups.
    /// </summary>
    static readonly int[] PrizePlaces = [1, 2, 3, 10, 30], TeamPrizePlaces = [1, 2, 3, 5];

    public override void Check()
    {
        foreach (var live in World.Tagged(GAME_EVENT_TAG_ID))
        {
            CheckTokens(live);
            CheckQuests(live);
            // Either kind of rating, for single players or for teams, makes prizes necessary.
            if (live.Get<RatingTokenMetaBeh>() is not null || live.Get<RatingTokenSocialMetaBeh>() is not null)
                Require(live.Get<RankingRewardMetaBeh>() is not null, live, "has a rating, but no prizes: \"RankingReward\" is missing");
            Require(live.Get<EventCollectionMetaBeh>() is not null || live.Id != BIG_BUSINESS_EVENT_ID, live,
                "its window shows a collection: \"EventCollection\" is missing");

            // An event needs a priority, so that its window can open by itself. An event with quests for each day, such as a school, needs
            // none, because its card on the main screen attracts the player's attention instead.
            Require(live.Get<ShowPriorityMetaBeh>() is not null || live.Get<QuestDaysMetaBeh>() is not null, live,
                "would never announce itself: \"ShowPriority\" is missing");
            foreach (var extra in live.Get<StorePageModifierMetaBeh>()?.Items ?? [])
                Require(extra.OfferPage.Get<StorePage>() is not null, live, $"{Key(extra.OfferPage)} sells nothing", BehaviorsType.StorePageModifier);
        }

        // This loop ignores the event tag, so a prize table is checked on whatever entity it
        // stands.
        foreach (var entity in World.Entities.Where(entity => entity.Get<RankingRewardMetaBeh>() is not null))
        {
            var places = entity.HasBehaviour<RatingTokenSocialMetaBeh>() ? TeamPrizePlaces : PrizePlaces;
            // The bands must match in number and order: 1, 2, 3, 10 is refused for single players,
            // because 30 is missing.
            Require(entity.Get<RankingRewardMetaBeh>()!.Items.Select(band => band.MaxPlace).SequenceEqual(places), entity,
                $"prizes go to the places up to {string.Join(", ", places)}", BehaviorsType.RankingReward);
        }

        if (World.Tagged(RANKING_FLIGHT_TAG_ID) is [_, var second, ..]) Refuse(second, "there is one table of weekly prizes only");
    }

    void CheckTokens(Entity live)
    {
        // An event without this list gets an empty one, so each of its tokens is reported below.
        var writtenOff = live.Get<ItemWriteOffListMetaBeh>()?.Items.ConvertAll(item => item.GameItem) ?? [];
        Entity?[] tokens =
        [
            live.Get<BattlePassPageMetaBeh>()?.CurrencyItem,
            live.Get<RatingTokenMetaBeh>()?.Token,
            live.Get<RatingTokenSocialMetaBeh>()?.Token,
        ];
        // Missing tokens drop out, and one that serves as both pass currency and rating token is
        // checked once.
        foreach (var token in tokens.OfType<Entity>().Distinct())
        {
            Require(writtenOff.Contains(token), live,
                $"{Key(token)} would stay when the event is over: add it to \"ItemWriteOffList\"", BehaviorsType.ItemWriteOffList);
            Require(Reach[token] < Reach.Never, live, $"nothing gives its token {Key(token)}");
            // Only the pass currency of the other event is compared. If both use the token for
            // their pass, each is reported.
            foreach (var other in World.Tagged(GAME_EVENT_TAG_ID).Where(other => other != live && other.Get<BattlePassPageMetaBeh>()?.CurrencyItem == token))
                Refuse(live, $"shares its token {Key(token)} with {Key(other)}", BehaviorsType.BattlePassPage);
        }
    }

    void CheckQuests(Entity live)
    {
        if (live.Get<QuestListMetaBeh>() is { } pool)
        {
            // Counts different items, not quests: three quests of which two ask for the same item
            // make two tasks, which is too few.
            int tasks = pool.Items.SelectMany(item => item.Item.Get<Quest>()?.Items ?? []).DistinctBy(task => task.GameItem).Count();
            Require(pool.Items.Count >= 3 && tasks >= 3, live,
                "needs three quests or more, about different things, or its cards run empty", BehaviorsType.QuestList);
        }

        // An empty list of days also ends the check here.
        if (live.Get<QuestDaysMetaBeh>() is not { Items: [var first, ..] } days) return;
        Require(first.Length == 0, live, "its first day opens at once: \"length\" 0", BehaviorsType.QuestDays);
        var quests = days.Items.SelectMany(day => day.Quests).Select(item => item.Quest).ToList();
        // A repeated quest makes the distinct count smaller, for example 6 of 7, whether it
        // returns on another day or on the same one.
        Require(quests.Distinct().Count() == quests.Count, live, "has one quest on two days", BehaviorsType.QuestDays);
    }
}
