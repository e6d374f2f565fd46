/*
 * Turns game events about quests, orders and battle passes into rows for the analytics. The
 * constructor connects everything: it subscribes handlers to three dispatchers, and from then on
 * each event leads through one of three report methods to a single Add call on one table. The
 * handlers keep no state between events, so every row is built from the event's own arguments and
 * from what the pass service answers at that moment.
 */
namespace Ostrevia.Game;

/// <summary>Reports quests, orders and passes.</summary>
public sealed class ProgressReports
{
    /// <summary>
    /// The words by which the name of a quest tells its difficulty. If a name contains several of these words, the first in this list is
    /// reported.
    /// </summary>
    static readonly string[] Difficulties = ["hard", "medium", "easy"];

    readonly IAnalytic _analytic;
    readonly IBattlePassService _passes;

    public ProgressReports(
        IAnalytic analytic,
        IQuestAnalyticEventDispatcher quests,
        IBureauAnalyticEventDispatcher orders,
        IBattlePassAnalyticEventDispatcher passLevels,
        IBattlePassService passes)
    {
        _analytic = analytic;
        _passes = passes;

        // The removal of a quest is what gets reported as "completed". The three plain events
        // leave out the event id, while the three event variants below pass it on.
        quests.QuestActivated += quest => ReportQuest("ready", quest);
        quests.QuestStarted += quest => ReportQuest("started", quest);
        quests.QuestRemoved += quest => ReportQuest("completed", quest);
        quests.EventQuestActivated += (quest, eventId) => ReportQuest("ready", quest, eventId);
        quests.EventQuestStarted += (quest, eventId) => ReportQuest("started", quest, eventId);
        quests.EventQuestRemoved += (quest, eventId) => ReportQuest("completed", quest, eventId);

        orders.ReadyEvent += orderId => ReportOrder("ready", orderId);
        orders.CompleteEvent += orderId => ReportOrder("complete", orderId);

        passLevels.BattlePassLevelUp += pass => ReportPass("levelUp", pass);
        passLevels.FinalRatingEvent += rating => ReportPass("final_place", rating.BattlePass, rating.Place);
    }

    /// <summary>
    /// A pass whose id matches neither constant counts as an event pass, so a new permanent pass
    /// needs its own case here.
    /// </summary>
    static string PassTypeOf(Entity pass) => pass.Id switch
    {
        GameConst.FLIGHTS_BATTLE_PASS => "masteryPass",
        GameConst.CARGO_BATTLE_PASS => "cargoPass",
        _ => "eventPass",
    };

    void ReportQuest(string status, IGameQuest quest, int? eventId = null)
    {
        // Without an event id no pass is looked up, and the level and token columns below become
        // null, as they do when the service finds no pass.
        var pass = eventId is { } id ? _passes.GetBattlePass(id) : null;
        // The difficulty is searched with case-sensitive matching in the order of the list: a name
        // with both "easy" and "hard" gives "hard", and a name with none of the words gives null.
        _analytic.Add(
            PortTable.quests,
            ("id", quest.Entity.Id),
            ("status", status),
            ("difficulty", Array.Find(Difficulties, quest.Entity.Name.Contains)),
            ("eventId", eventId),
            ("passLevel", pass?.GetBattlePassLevel()),
            ("tokens", pass?.TokenCount.Value));
    }

    void ReportOrder(string action, int orderId) => _analytic.Add(PortTable.bureau, ("order_id", $"{orderId}"), ("action", action));

    /// <summary>
    /// The place is filled for "final_place" and stays null for "levelUp".
    /// </summary>
    void ReportPass(string action, IBattlePass pass, int? place = null) => _analytic.Add(
        PortTable.battlepass,
        ("bp_level", pass.GetBattlePassLevel()),
        ("premium", pass.HavePremium.Value ? 1 : 0),
        ("id", pass.BattlePassEntity.Id),
        ("passType", PassTypeOf(pass.BattlePassEntity)),
        ("action", action),
        ("paramInt1", place));
}
