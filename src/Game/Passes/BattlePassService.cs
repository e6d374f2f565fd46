namespace Ostrevia.Game;

/// <summary>Keeps all running passes. The two mastery passes always run, and the pass of an event runs from its start to its end.</summary>
public interface IBattlePassService
{
    event Action OnBattlePassesChange;

    IReadOnlyList<IBattlePass> BattlePasses { get; }

    IBattlePass? GetBattlePass(int id);

    /// <summary>
    /// Starts a pass, which goes on from its saved state. Nothing happens when the entity has no levels, or when its pass is already running.
    /// </summary>
    /// <param name="silent">whether <see cref="OnBattlePassesChange"/> is not raised</param>
    void AddBattlePass(Entity battlePassEntity, bool silent = false);

    /// <summary>Ends a pass. Its premium track and its collected levels are forgotten.</summary>
    void RemoveBattlePass(Entity battlePassEntity, bool silent = false);

    /// <summary>Opens the premium track of a pass. Returns false when the pass is not running.</summary>
    bool ActivatePremium(Entity battlePass);

    // Nothing in the game uses the member below.

    /// <summary>Buys the premium track of a pass, unless the player has it.</summary>
    void BuyBattlePass(IBattlePass? battlePass);
}

public sealed class BattlePassService(IDb db, BattlePassStorageV1 storage, Func<Entity, BattlePassPageMetaBeh, BattlePass> makePass)
    : IBattlePassService, IShouldInitializeOnGameLoad
{
    readonly List<BattlePass> _passes = [];

    public event Action? OnBattlePassesChange;

    public IReadOnlyList<IBattlePass> BattlePasses => _passes;

    public Task<LoadingState> Load()
    {
        foreach (var entity in db.GetEntitiesByTagId(GameConst.BATTLEPASS_TAG_ID)) AddBattlePass(entity, silent: true);
        OnBattlePassesChange.CallEach();
        return Task.FromResult(LoadingState.Loaded);
    }

    public IBattlePass? GetBattlePass(int id) => Find(id);

    public void AddBattlePass(Entity battlePassEntity, bool silent = false)
    {
        if (battlePassEntity.Get<BattlePassPageMetaBeh>() is not { } page || Find(battlePassEntity.Id) is not null) return;
        if (page.Items.Count == 0)
        {
            Log.Error($"The battle pass {battlePassEntity.Id} has no levels");
            return;
        }

        var pass = makePass(battlePassEntity, page);
        pass.Subscribe();
        _passes.Add(pass);
        if (!silent) OnBattlePassesChange.CallEach();
    }

    public void RemoveBattlePass(Entity battlePassEntity, bool silent = false)
    {
        storage.BattlePassSaveData.RemoveAll(saved => saved.BattlePassId == battlePassEntity.Id);
        storage.SetDirty();
        if (Find(battlePassEntity.Id) is not { } pass) return;

        pass.Unsubscribe();
        _passes.Remove(pass);
        if (!silent) OnBattlePassesChange.CallEach();
    }

    public bool ActivatePremium(Entity battlePass)
    {
        var pass = Find(battlePass.Id);
        pass?.ActivatePremium();
        return pass is not null;
    }

    public void BuyBattlePass(IBattlePass? battlePass) => battlePass?.BuyBattlePass();

    BattlePass? Find(int id) => _passes.Find(pass => pass.BattlePassEntity.Id == id);
}

public static class BattlePassServiceRegister
{
    public static void AddBattlePassService(this ServicesSystem services) => services.AddToLoadSequence(services.Add<IBattlePassService, BattlePassService>());
}
