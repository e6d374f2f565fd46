namespace Ostrevia.Game;

/// <summary>The way of a player into the game, as the analytics see it.</summary>
public interface IAnalyticProfileLoginTable
{
    void EventInstall();
    void EventShowToS();
    void EventReadToS();
    void EventReadPolicy();
    void EventAcceptToS();
    void EventLoginStart();
    void EventLoginFinish();
}

public sealed class StandInAnalytics : IAnalyticProfileLoginTable
{
    public StandInAnalytics() => Log.Info("The analytics are a stand-in: they count nothing.");

    public void EventInstall() { }
    public void EventShowToS() { }
    public void EventReadToS() { }
    public void EventReadPolicy() { }
    public void EventAcceptToS() { }
    public void EventLoginStart() { }
    public void EventLoginFinish() { }
}
