namespace Ostrevia.Game;

/// <summary>Adds the services through which areas report to the analytics without knowing them.</summary>
public static class AnalyticEventProviders
{
    public static void AddAnalyticEventProviders(this ServicesSystem services)
    {
        services.Add<IBattlePassAnalyticEventDispatcher, BattlePassAnalyticEventDispatcher>();
        services.Add<IEconomicsAnalyticEventDispatcher, EconomicsAnalyticEventDispatcher>();
        services.Add<IGameEventAnalyticEventDispatcher, GameEventAnalyticEventDispatcher>();
        services.Add<IAdsAnalyticEventDispatcher, AdsAnalyticEventDispatcher>();
        services.Add<IBureauAnalyticEventDispatcher, BureauAnalyticEventDispatcher>();
        services.Add<IQuestAnalyticEventDispatcher, QuestAnalyticEventDispatcher>();
        services.Add<IFriendsAnalyticEventDispatcher, FriendsAnalyticEventDispatcher>();
    }
}
