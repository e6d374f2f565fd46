/*
 * Offers commands that give items, raise the level, move the clock and complete quests, each
 * answering with the state after the change. They act through the game's own services: the level,
 * for example, rises only because experience is added to the inventory. The list, the buttons and
 * the completion of quests all draw on ActiveQuests, so they agree on what counts as active.
 */
namespace Ostrevia.Game;

/// <summary>
/// Commands that change the city. The changes are saved as usual. In the analytics, the items that these commands give count as cheats.
/// </summary>
public sealed class CityCommands(
    Stage stage, IDb db, IInventoryService inventory, IPlayerLevelController level, IQuestSystem quests, ILocalizationService texts)
{
    /// <summary>
    /// 8784 hours, so that a whole leap year still fits into one step.
    /// </summary>
    const int HoursOfYear = 366 * 24;

    public IEnumerable<IDebugCommand> All =>
    [
        new DebugStringIntActionCommand(
            "give", "gives an item; a negative count takes it", "ID COUNT", Give, "ID", "COUNT", CategoryType.General),
        new DebugIntActionCommand(
            "level", "gives the experience that leads to a level", "LEVEL", RaiseLevel, ["5", "10", "15", "20", "30", "40"], CategoryType.General),
        DebugMultipleInputsCommand.Of<float>(
            "clock", "sets the city's clock forward", numbers => MoveClock(numbers[0]), CategoryType.General, "HOURS"),
        new DebugActionCommand("quests", "lists the active quests", "", ListQuests, CategoryType.Quests),
        new DebugIntWithNameActionCommand(
            "complete", "completes an active quest", "ID", Complete, QuestButtons(), CategoryType.Quests),
    ];

    IEnumerable<IGameQuest> ActiveQuests => quests.GetAllActiveQuest().Concat(quests.GetEventQuests());

    string Give(int id, int count)
    {
        if (db.GetEntitiesById(id) is not { } item) return $"Nothing has the id {id}.";
        // Taking stops at what is there: -5 with 3 in stock takes 3. The count becomes a long
        // before its sign changes, since the negative of the smallest int does not fit into an
        // int.
        if (count >= 0) inventory.AddItem(item, count, new DebugFlowContext());
        else inventory.TryTakeItem(item, (int)Math.Min(-(long)count, inventory.GetItemCount(item)), new DebugFlowContext());
        return $"{item.Describe(texts)}: {inventory.GetItemCount(item)}";
    }

    /// <summary>Raises the player's level step by step, as in real play.</summary>
    string RaiseLevel(int goal)
    {
        if (goal < level.CurrentLevel) return "A level cannot be taken back.";
        // Each pass gives just the experience that is missing for the next level. From 3 to 5, the
        // passes have next = 4 and 5. If a gift does not raise the level by exactly one, the
        // second condition fails and the loop ends, instead of giving experience again and again.
        for (int next = level.CurrentLevel + 1; next <= goal && next == level.CurrentLevel + 1; next++)
            inventory.AddItem(GameConst.EXPERIENCE_ID, level.CurrentLevelTargetExperience - level.CurrentLevelReceivedExperience, new DebugFlowContext());
        return $"The level is {level.CurrentLevel}.";
    }

    string MoveClock(float hours)
    {
        // Written as a negated pattern so that NaN, which fails every comparison, is refused along
        // with zero and negative numbers.
        if (hours is not (> 0 and <= HoursOfYear)) return "The clock goes only forward, and by a year at most.";
        stage.Clock.Skip(TimeSpan.FromHours(hours));
        return $"It is {stage.Clock.GetUtcNow():yyyy-MM-dd HH:mm} UTC.";
    }

    /// <summary>
    /// An iterator, so the quests are read at each enumeration and not when the command is made.
    /// </summary>
    IEnumerable<(string Argument, string Label)> QuestButtons()
    {
        foreach (var quest in ActiveQuests) yield return ($"{quest.Entity.Id}", quest.Entity.Describe(texts));
    }

    string ListQuests() => string.Join('\n', ActiveQuests.Select(quest => quest.Entity.Describe(texts)));

    string Complete(int id)
    {
        // Takes the first match, so a quest from GetAllActiveQuest goes before an event quest with
        // the same id.
        if (ActiveQuests.FirstOrDefault(active => active.Entity.Id == id) is not { } quest) return $"No active quest has the id {id}.";
        quest.Complete();
        return $"{quest.Entity.Describe(texts)} is complete.";
    }
}
