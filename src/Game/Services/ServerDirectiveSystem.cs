namespace Ostrevia.Game;

/// <summary>
/// Carries out orders that the profile server keeps for the player until the game confirms them. There is one kind: to give a battle pass
/// its premium part.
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
            // During a lesson nothing may be saved.
            if (_directives.Count > 0 && !state.TutorialLeads) _directives.RemoveAll(TryExecute);
        };
    }

    void SendRequestToServer() => _networkSystem.Schedule(
        CmdGetServerDirective.Command(new NetResultHandler(UpdateFromServer, error => Log.Error($"No directives: {error}"))));

    /// <summary>The server's list is whole: what waited already stands in it again.</summary>
    void UpdateFromServer(Dictionary<string, object?>? reply)
    {
        var directives = reply.GetDictionary("result").GetList("value") ?? [];
        _directives = [.. directives.OfType<Dictionary<string, object?>>().Select(Read).OfType<(int, Entity)>()];
    }

    /// <summary>What this game does not understand stays with the server, perhaps for a newer one.</summary>
    (int, Entity)? Read(Dictionary<string, object?> directive)
    {
        if (directive.GetInt("type_id") != PremiumBattlePass) return null;
        PlainJson.TryParseObject(directive.GetString("data"), out var data);
        if (_db.GetEntitiesById(data.GetInt("battlepass_id")) is { } battlePass) return (directive.GetInt("ts"), battlePass);
        Log.Error("BattlePassServerDirective: Unknown params");
        return null;
    }

    /// <summary>False while there is nothing to give: a battle pass may not have begun yet.</summary>
    bool TryExecute((int Ts, Entity BattlePass) directive)
    {
        if (!_battlePassService.ActivatePremium(directive.BattlePass)) return false;
        Confirm(directive.Ts).Forget();
        return true;
    }

    /// <summary>What could not be saved stays with the server, and comes again.</summary>
    async Task Confirm(int ts)
    {
        if (await _saves.SaveForServer()) _networkSystem.Schedule(CmdAcceptServerDirective.Command(NetResultHandler.Empty(), ts));
    }
}

public static class ServerDirectiveSystemInstaller
{
    public static void AddServerDirectiveSystem(this ServicesSystem services) => services.Add<IServerDirectiveSystem, ServerDirectiveSystem>();
}
