namespace Ostrevia.Game;

/// <summary>
/// Adds the services to which areas of the game report what has happened. The analytics listen to these services, so the areas need not know
/// the analytics.
/// </summary>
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
