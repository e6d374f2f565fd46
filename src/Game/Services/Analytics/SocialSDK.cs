namespace Ostrevia.Game;

/// <summary>
/// Reports milestones of the player to advertising and social services. No such services exist for desktops, so the milestones go to the log.
/// </summary>
public sealed class SocialSDK
{
    public SocialSDK(IPlayerLevelDispatcher levels, ITutorialSystemEventDispatcher tutorials)
    {
        tutorials.OnStartTutorial += tutorial => Attribute(tutorial, "tutorial_start: name = FirstTutorial, state = start");
        tutorials.OnFinishedTutorial += tutorial => Attribute(tutorial, "tutorial_finish: name = first_hard, state = finish");
        tutorials.OnFinishedTutorial += _ => SendEventFinishTutorial();
        levels.OnLevelChanged += level =>
        {
            if (level is not (3 or 4 or 5 or 7)) return;
            Log.Info($"[Attribution] level_up: level = {level}");
            SendEventLevelUp(level);
        };
    }

    static void Attribute(TutorialType tutorial, string milestone)
    {
        if (tutorial is TutorialType.First) Log.Info($"[Attribution] {milestone}");
    }

    static void SendEventFinishTutorial() => Log.Info("[Social] tutorial completed: content = zc_tutorial_finish, success = 1");

    static void SendEventLevelUp(int level) => Log.Info($"[Social] level achieved: level = {level}");
}
