namespace Ostrevia.Game;

/// <summary>The milestones that a social network would be told of. There is none on a desktop, so they go to the log.</summary>
public sealed class SocialSDK
{
    public SocialSDK(IPlayerLevelDispatcher levels, ITutorialSystemEventDispatcher tutorials)
    {
        tutorials.OnFinishedTutorial += _ => SendEventFinishTutorial();
        levels.OnLevelChanged += level =>
        {
            if (level is 3 or 4 or 5 or 7) SendEventLevelUp(level);
        };
    }

    static void SendEventFinishTutorial() => Log.Info("[Social] tutorial completed: content = zc_tutorial_finish, success = 1");

    static void SendEventLevelUp(int level) => Log.Info($"[Social] level achieved: level = {level}");
}
