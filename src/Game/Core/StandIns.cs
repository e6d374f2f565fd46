namespace Ostrevia.Game;

// What the start needs of areas that are still to be built, under the names that they will have. Each type here goes
// when the real one comes.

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

public interface ITutorialSystem
{
    /// <summary>True when a tutorial has begun; it then hides the loading screen itself.</summary>
    bool TryStartWithTutorial();
}

public sealed class StandInTutorials : ITutorialSystem
{
    public StandInTutorials() => Log.Info("The tutorials are a stand-in: none begins.");

    public bool TryStartWithTutorial() => false;
}

public interface ITechnicalMessagesController
{
    /// <summary>Takes the messages for the player out of the answer to a save.</summary>
    void UpdateMessages(Dictionary<string, object?>? reply);
}

public sealed class StandInMessages : ITechnicalMessagesController
{
    public void UpdateMessages(Dictionary<string, object?>? reply) { }
}

public interface IBattlePassService
{
    /// <summary>True when the battle pass has its premium part, from now on or already.</summary>
    bool ActivatePremium(Entity battlePass);
}

public sealed class StandInBattlePasses : IBattlePassService
{
    public bool ActivatePremium(Entity battlePass) => false;
}
