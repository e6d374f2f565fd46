namespace Ostrevia.Game;

/// <summary>The commands that change the city. What they give is saved like anything else, and reported as a cheat.</summary>
public sealed class CityCommands(
    DeveloperConsole console,
    Stage stage,
    IDb db,
    IInventoryService inventory,
    IPlayerLevelController level,
    IQuestSystem quests,
    ICollectionsService collections,
    IEventsService events,
    TutorialScripts scripts,
    TutorialRunner tutorials,
    IGameAssistantSystem assistant,
    IVisitServiceProvider visits,
    IMessageService messages,
    ILocalizationService texts)
{
    const int HoursOfYear = 366 * 24;

    public IEnumerable<DebugCommand> All =>
    [
        DebugCommand.OfNumbers<int>("give", "ID COUNT", "gives an item; a negative count takes it", numbers => Give(numbers[0], numbers[1])),
        DebugCommand.OfNumbers<int>("level", "LEVEL", "gives the experience that leads to a level", numbers => RaiseLevel(numbers[0])),
        DebugCommand.OfNumbers<float>("clock", "HOURS", "sets the city's clock forward", numbers => MoveClock(numbers[0])),
        DebugCommand.Plain("quests", "lists the active quests", ListQuests),
        DebugCommand.OfNumbers<int>("complete", "ID", "completes an active quest", numbers => Complete(numbers[0])),
        DebugCommand.OfWords("lesson", "NAME", $"starts one of: {string.Join(", ", Lessons.Keys)}", words => StartLesson(words[0])),
        DebugCommand.Plain("hint", "lets the assistant point at something that helps", AskAssistant),
    ];

    IEnumerable<IGameQuest> ActiveQuests => quests.GetAllActiveQuest().Concat(quests.GetEventQuests());

    IGameEvent? RecyclingFestival => events.ActiveEvents.Find(running => running.IsPlasticEvent());

    /// <summary>The first lesson is not among them: it needs a new city.</summary>
    Dictionary<string, Func<TutorialStart, BaseTutorial>> Lessons => new()
    {
        ["boosts"] = scripts.Buffs,
        ["career"] = scripts.Roadmap,
        ["trucks"] = scripts.Truck,
        ["recycling"] = scripts.PlasticEvent,
        ["mastery"] = _ => MasteryLesson(),
        ["collections"] = _ => CollectionsLesson(),
        ["idle"] = scripts.Idle,
        ["land"] = scripts.Expansions,
        ["flights"] = FlightsLesson,
    };

    string Give(int id, int count)
    {
        if (db.GetEntitiesById(id) is not { } item) return $"Nothing has the id {id}.";
        if (count >= 0) inventory.AddItem(item, count, new CheatContext());
        else inventory.TryTakeItem(item, (int)Math.Min(-(long)count, inventory.GetItemCount(item)), new CheatContext());
        return $"{item.Describe(texts)}: {inventory.GetItemCount(item)}";
    }

    /// <summary>One level at a time, since the game refuses more experience than the next level needs.</summary>
    string RaiseLevel(int goal)
    {
        if (goal < level.CurrentLevel) return "A level cannot be taken back.";
        for (int next = level.CurrentLevel + 1; next <= goal && next == level.CurrentLevel + 1; next++)
            inventory.AddItem(GameConst.EXPERIENCE_ID, level.CurrentLevelTargetExperience - level.CurrentLevelReceivedExperience, new CheatContext());
        return $"The level is {level.CurrentLevel}.";
    }

    string MoveClock(float hours)
    {
        if (hours is not (> 0 and <= HoursOfYear)) return "The clock goes only forward, and by a year at most.";
        stage.Clock.Skip(TimeSpan.FromHours(hours));
        return $"It is {stage.Clock.GetUtcNow():yyyy-MM-dd HH:mm} UTC.";
    }

    string ListQuests() => string.Join('\n', ActiveQuests.Select(quest => quest.Entity.Describe(texts)));

    string Complete(int id)
    {
        if (ActiveQuests.FirstOrDefault(active => active.Entity.Id == id) is not { } quest) return $"No active quest has the id {id}.";
        quest.Complete();
        return $"{quest.Entity.Describe(texts)} is complete.";
    }

    string? AskAssistant()
    {
        if (!assistant.HasChain) return "The assistant has no hint now.";
        console.Close();
        messages.SendMessage(new GameAssistantExecute());
        return null;
    }

    string? StartLesson(string name)
    {
        if (Lessons.GetValueOrDefault(name) is not { } script) return $"There is no lesson \"{name}\".";
        if (tutorials.CurrentTutorial is not null) return "Another lesson is running.";
        if (visits.IsVisiting) return "Lessons are given at home.";
        if (name is "recycling" && RecyclingFestival is null) return "The recycling festival is not running.";
        console.Close();
        tutorials.StartTutorial(script(new() { Event = RecyclingFestival }));
        return null;
    }

    /// <summary>Shows the window of a star that has not been earned.</summary>
    BaseTutorial MasteryLesson()
    {
        var star = new MasteringStarWindowMessage(db.GetEntitiesById(FirstTutorialV7.FLIGHT_ID)!, GameConst.FLIGHTS_BATTLE_PASS, MasteringLevel: 1);
        return scripts.Mastering(new() { DelayedWindowCall = () => messages.SendMessage(star) });
    }

    /// <summary>Completes the first collection, for which the lesson would wait.</summary>
    BaseTutorial CollectionsLesson()
    {
        var collection = collections.Collections[0];
        foreach (var item in collection.RequireItems) Give(item.GameItem.Id, Math.Max(0, item.Count - inventory.GetItemCount(item.GameItem)));
        return scripts.Collections(collection);
    }

    /// <summary>Opens the window that the lesson talks about, once that runs: before, the window could start the lesson a second time.</summary>
    BaseTutorial FlightsLesson(TutorialStart start)
    {
        stage.Tweens.Call(0, () => messages.SendMessage(new OpenSelectFlightWindowMessage()));
        return scripts.Contract(start);
    }
}
