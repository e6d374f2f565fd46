namespace Ostrevia.Game;

/// <summary>
/// Does what the server wants the game to do for the player, and confirms it. The only kind of order is to open the premium track of a pass.
/// </summary>
public interface IServerDirectiveSystem;

public sealed class ServerDirectiveSystem : IServerDirectiveSystem
{
    const int PremiumBattlePass = 1;
    const int ShortPause = 9;

    readonly INetworkSystem _networkSystem;
    readonly IBattlePassService _battlePassService;
    readonly ISaveService _saves;
    readonly IDb _db;
    List<(int Ts, Entity BattlePass)> _directives = [];

    public ServerDirectiveSystem(
        INetworkSystem networkSystem, ITimeService time, IBattlePassService battlePassService, ISaveService saves, GameState state, IDb db)
    {
        _networkSystem = networkSystem;
        _battlePassService = battlePassService;
        _saves = saves;
        _db = db;
        time.OnFirstSecondEvent += SendRequestToServer;
        time.OnEndPause += seconds =>
        {
            if (seconds > ShortPause) SendRequestToServer();
        };
        time.OnPerSecondUpdate += () =>
        {
            // Nothing can be saved during a lesson, so the server's orders wait for its end.
            if (_directives.Count > 0 && !state.TutorialLeads) _directives.RemoveAll(TryExecute);
        };
    }

    void SendRequestToServer() => _networkSystem.Schedule(
        CmdGetServerDirective.Command(new NetResultHandler(UpdateFromServer, error => Log.Error($"No directives: {error}"))));

    /// <summary>Reads the server's list of orders. The list is complete, so it replaces the orders that are still waiting.</summary>
    void UpdateFromServer(Dictionary<string, object?>? reply)
    {
        var directives = reply.GetDictionary("result").GetList("value") ?? [];
        _directives = [.. directives.OfType<Dictionary<string, object?>>().Select(Read).OfType<(int, Entity)>()];
    }

    /// <summary>
    /// Reads an order. Null when this version of the game does not understand the order: it then stays on the server for a newer version.
    /// </summary>
    (int, Entity)? Read(Dictionary<string, object?> directive)
    {
        if (directive.GetInt("type_id") != PremiumBattlePass) return null;
        PlainJson.TryParseObject(directive.GetString("data"), out var data);
        if (_db.GetEntitiesById(data.GetInt("battlepass_id")) is { } battlePass) return (directive.GetInt("ts"), battlePass);
        Log.Error("BattlePassServerDirective: Unknown params");
        return null;
    }

    /// <summary>Carries out an order. False when that is not possible yet, for example because the pass has not begun.</summary>
    bool TryExecute((int Ts, Entity BattlePass) directive)
    {
        if (!_battlePassService.ActivatePremium(directive.BattlePass)) return false;
        Confirm(directive.Ts).Forget();
        return true;
    }

    /// <summary>Confirms an order after the game was saved. If the save has failed, the order stays on the server and comes again.</summary>
    async Task Confirm(int ts)
    {
        if (await _saves.SaveForServer()) _networkSystem.Schedule(CmdAcceptServerDirective.Command(NetResultHandler.Empty(), ts));
    }
}

public static class ServerDirectiveSystemInstaller
{
    public static void AddServerDirectiveSystem(this ServicesSystem services) => services.Add<IServerDirectiveSystem, ServerDirectiveSystem>();
}
