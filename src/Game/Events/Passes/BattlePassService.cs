namespace Ostrevia.Game;

/// <summary>A ladder of rewards that the player climbs by earning one kind of token.</summary>
public interface IBattlePass
{
    Entity BattlePassEntity { get; }
    Entity TokenEntity { get; }

    /// <summary>What windows show as the currency of the pass.</summary>
    Entity ViewTokenEntity { get; }

    ObservableInt TokenCount { get; }
    ObservableInt ViewTokenCount { get; }
    ObservableBool HavePremium { get; }
    ObservableBool HaveNewRewards { get; }

    /// <summary>False for the two mastery passes.</summary>
    bool IsEventBattlePass { get; }

    int GetBattlePassLevel();
}

public interface IBattlePassService
{
    event Action OnBattlePassesChange;

    IReadOnlyList<IBattlePass> BattlePasses { get; }

    IBattlePass? GetBattlePass(int id);

    /// <summary>True when the battle pass has its premium part, from now on or already.</summary>
    bool ActivatePremium(Entity battlePass);
}

/// <summary>There is no pass.</summary>
public sealed class StandInBattlePasses : IBattlePassService
{
    public event Action OnBattlePassesChange { add { } remove { } }

    public IReadOnlyList<IBattlePass> BattlePasses => [];

    public IBattlePass? GetBattlePass(int id) => null;

    public bool ActivatePremium(Entity battlePass) => false;
}

public static class BattlePassServiceRegister
{
    public static void AddBattlePassService(this ServicesSystem services) => services.Add<IBattlePassService, StandInBattlePasses>();
}
