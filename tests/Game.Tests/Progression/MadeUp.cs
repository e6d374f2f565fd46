namespace Ostrevia.Game.Tests;

/// <summary>Makes up quests that the game data do not have.</summary>
static class MadeUp
{
    /// <summary>Begins a quest that counts from now on, and that nobody owns.</summary>
    public static IGameQuest BeginQuest(this PlayedGame game, QuestType type, params (Thing Item, int Count)[] tasks)
    {
        List<CountedItem> items = [.. tasks.Select(task => new CountedItem { GameItem = game.Entity(task.Item), Count = task.Count })];
        var quest = game.Get<IGameQuestFactory>().CreateQuest(new() { Id = 90_000, Behaviors = [new Quest { QuestType = type, Items = items }] })!;
        quest.Begin();
        return quest;
    }

    public static int[] Progress(this IGameQuest quest) => [.. quest.Tasks.Select(task => task.CurrentProgress)];

    /// <summary>Makes an entity of the game data stand for a chain, a pool or an event as well, so that it is found when the game loads.</summary>
    public static GameSetup WithRecords(Thing carrier, params Func<IDb, IBehavior>[] records)
    {
        using var source = PlayedGame.Start();
        var db = source.Get<IDb>();
        db.Entity(carrier).Behaviors.AddRange(records.Select(record => record(db)));
        return new() { Prepare = services => services.Substitute(db) };
    }

    public static Entity Entity(this IDb db, Thing thing) => db.GetEntitiesById(thing.Id)!;
}
