namespace Ostrevia.Game;

/// <summary>Runs the present tutorial from its first step to its end, and announces each step to the rest of the game.</summary>
public sealed class TutorialRunner(
    GameState state,
    ProfileIdV1 profile,
    ITutorialSystemEventDispatcher dispatcher,
    IInGameNotificationsService notifications,
    IScreenBlockSystem screenBlock,
    IBlackoutService blackout,
    IFocusProvider camera,
    ITimeService time)
{
    public BaseTutorial? CurrentTutorial { get; private set; }

    public void StartTutorial(BaseTutorial tutorial)
    {
        Log.Info($"Create{tutorial.GetType().Name}");
        notifications.SetEnable(false);
        SetCurrent(tutorial);
        tutorial.OnTutorialStep += dispatcher.DispatchActiveTutorialStep;
        dispatcher.DispatchTutorialStarted(tutorial.TutorialType);
        tutorial.Exec();
        time.OnFrameUpdate += Update;
    }

    /// <summary>
    /// Breaks off the present tutorial. The player can tap everything again, but the end is not announced: the profile does not count the tutorial
    /// as finished, and what the tutorial has hidden on the main screen stays hidden. Notifications stay off, too. Nothing in the game uses this
    /// method.
    /// </summary>
    public void Skip_DEBUG()
    {
        if (CurrentTutorial is not { } tutorial) return;
        time.OnFrameUpdate -= Update;
        tutorial.OnTutorialStep -= dispatcher.DispatchActiveTutorialStep;
        tutorial.Skip();
        blackout.Hide();
        camera.ClearTarget();
        SetCurrent(null);
        screenBlock.UnblockScreen();
    }

    void Update(float seconds)
    {
        if (CurrentTutorial is not { } tutorial) return;
        tutorial.Update(seconds);
        if (tutorial.IsFinish) Finish(tutorial);
    }

    void Finish(BaseTutorial tutorial)
    {
        time.OnFrameUpdate -= Update;
        profile.TutorialFails = 0;
        tutorial.SaveDataOnFinishTutorial(profile);
        profile.SetDirty();
        screenBlock.UnblockScreen();
        notifications.SetEnable(true);
        SetCurrent(null);
        dispatcher.DispatchTutorialFinished(tutorial.TutorialType);
    }

    void SetCurrent(BaseTutorial? tutorial)
    {
        CurrentTutorial = tutorial;
        state.CurrentTutorial = tutorial?.TutorialType;
        state.TutorialSkipsLanding = false;
        state.TutorialWaitsForWindows = false;
    }
}
