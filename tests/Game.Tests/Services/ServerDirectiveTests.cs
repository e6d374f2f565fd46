/*
 * Checks that a server directive is confirmed only after its battle pass has been activated and
 * the game saved. The test drives ServerDirectiveSystem with a hand-run clock, feeds it one answer
 * through FakeNetwork and decides through BattlePasses and Disk whether activation and saving
 * succeed. Confirmed then reads which directives were acknowledged.
 */
namespace Ostrevia.Game.Tests;

public class ServerDirectiveTests
{
    [Fact]
    public void OnlyWhatThePlayerHasGotIsConfirmed()
    {
        var timed = new TimedStage();
        var network = new FakeNetwork();
        var db = new DbSystem();
        db.ReadDb("""{ "entity": [{ "id": 2003 }, { "id": 2004 }], "tag": [], "link_entity_tag": [] }"""u8);
        var passes = new BattlePasses { Running = [2003] };
        var state = new GameState();
        var disk = new Disk();
        // The system is reached only through the objects passed in, so no reference is kept. It
        // has to exist before the clock is enabled and played.
        _ = new ServerDirectiveSystem(network, timed.Clock, passes, disk, state, db);
        timed.Clock.Enable();

        timed.Play(1.5f);
        // Only 51 can succeed at first. 52 names a known entity whose pass is not running, 53 an
        // entity missing from the database, 54 has data that is not JSON, 55 is of another type,
        // and the 7 is not even an object. None of the bad ones may stop the good one.
        network.Answer($$"""
            { "result": { "value": [
                {{Directive(1, 51, "{\"battlepass_id\":2003}")}}, {{Directive(1, 52, "{\"battlepass_id\":2004}")}},
                {{Directive(1, 53, "{\"battlepass_id\":404}")}}, {{Directive(1, 54, "soon")}}, {{Directive(2, 55, "{}")}}, 7 ] } }
            """);
        timed.Play(3);
        // The pass is active by now, but its save is still pending, so nothing may be confirmed
        // yet.
        Assert.Empty(Confirmed(network));
        disk.Saves[0].SetResult(true);
        timed.Play(1);
        Assert.Equal([51], Confirmed(network));

        // Directive 52 can now be carried out, which asks for a second save; without one, Saves[1]
        // throws. That save fails, so 52 must stay unconfirmed.
        passes.Running.Add(2004);
        timed.Play(2);
        disk.Saves[1].SetResult(false);
        timed.Play(1);
        Assert.Equal([51], Confirmed(network));
    }

    /// <summary>
    /// The data is a string inside the JSON, not a nested object, which lets a case carry text that
    /// cannot be parsed.
    /// </summary>
    static string Directive(int type, int ts, string data) => System.Text.Json.JsonSerializer.Serialize(new { type_id = type, ts, data });

    /// <summary>
    /// Demands that each command on the network is a confirmation, so a stray request fails the
    /// test. A body that is not an object counts as 0.
    /// </summary>
    static List<int> Confirmed(FakeNetwork network) => network.Commands.ConvertAll(command =>
    {
        Assert.Equal("das.accept_directive", command.MethodName);
        using var request = command.GetRequest("http://game.invalid/");
        return PlainJson.Parse(new StreamReader(request.Content!.ReadAsStream()).ReadToEnd()) is Dictionary<string, object?> call
            ? call.GetDictionary("params").GetInt("ts") : 0;
    });

    sealed class Disk : ISaveService
    {
        public List<TaskCompletionSource<bool>> Saves { get; } = [];

        public Task Saving => Task.CompletedTask;
        public bool HasFailed => false;

        /// <summary>
        /// Each call returns a task that stays open until the test sets its result, so the moment
        /// between activation and save can be examined.
        /// </summary>
        public Task<bool> SaveForServer()
        {
            Saves.Add(new());
            return Saves[^1].Task;
        }

        public Task<bool> Save() => throw new NotSupportedException();

        public Task<bool> Reset() => throw new NotSupportedException();

        public Task Load() => throw new NotSupportedException();
    }

    sealed class BattlePasses : IBattlePassService
    {
        public event Action OnBattlePassesChange { add { } remove { } }

        IReadOnlyList<IBattlePass> IBattlePassService.BattlePasses => [];

        public IBattlePass? GetBattlePass(int id) => null;

        public void AddBattlePass(Entity battlePassEntity, bool silent) { }

        public void RemoveBattlePass(Entity battlePassEntity, bool silent) { }

        public void BuyBattlePass(IBattlePass? battlePass) { }

        public required List<int> Running { get; init; }

        /// <summary>
        /// Activation succeeds just for the ids in Running, which the test can extend while the
        /// system is at work.
        /// </summary>
        public bool ActivatePremium(Entity battlePass) => Running.Contains(battlePass.Id);
    }
}
