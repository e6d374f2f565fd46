namespace Ostrevia.Game;

/// <summary>Starts tutorials that the player has not finished, one at a time. A tutorial that fails repeatedly is given up.</summary>
public sealed class TutorialTries(TutorialRunner runner, GameState state, ProfileIdV1 profile, INetLogManager netLog)
{
    const int ALLOWED_TUTORIAL_FAILS = 2;

    public bool CanStart => state.HasTutorials && runner.CurrentTutorial is null;

    /// <summary>
    /// Starts a tutorial that the player has not finished, unless another one is running. A tutorial that has twice begun without reaching its
    /// end is not started again. Returns whether the tutorial was started.
    /// </summary>
    /// <param name="isFinished">the tutorial's flag in the profile</param>
    public bool TryCreate(Func<TutorialStart, BaseTutorial> script, TutorialStart start, ref bool isFinished, string name)
    {
        if (isFinished || !CanStart) return false;
        if (!CanOneMoreTry())
        {
            netLog.SendLog("ZC_TUTORIAL_SKIPPED", name, CmdLog.CmdLogType.Warning);
            isFinished = true;
            return false;
        }

        runner.StartTutorial(script(start));
        return true;
    }

    /// <summary>
    /// Whether the tutorial may be tried again. <see cref="WaitForCityStep"/> counts the attempts. A player who leaves before that step has
    /// ended has seen nothing of the tutorial, so this does not count.
    /// </summary>
    bool CanOneMoreTry()
    {
        if (profile.TutorialFails < ALLOWED_TUTORIAL_FAILS) return true;
        profile.TutorialFails = 0;
        profile.SetDirty();
        return false;
    }
}
