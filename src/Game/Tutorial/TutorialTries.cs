namespace Ostrevia.Game;

/// <summary>
/// Starts tutorials that the player has not finished, one at a time. After repeated failures, of one tutorial or of several, the next one is
/// given up.
/// </summary>
public sealed class TutorialTries(TutorialRunner runner, GameState state, ProfileIdV1 profile, INetLogManager netLog)
{
    const int ALLOWED_TUTORIAL_FAILS = 2;

    public bool CanStart => state.HasTutorials && runner.CurrentTutorial is null;

    /// <summary>
    /// Starts a tutorial that the player has not finished, unless another one is running. After two attempts in a row that did not reach their
    /// end, the tutorial is given up and counts as finished. Returns whether the tutorial was started.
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

    /// <summary>Forgets the failed attempts.</summary>
    public void ClearTutorialTries()
    {
        profile.TutorialFails = 0;
        profile.SetDirty();
    }

    /// <summary>
    /// Whether another attempt at a tutorial is allowed. <see cref="WaitForCityStep"/> counts the attempts at all tutorials together since one
    /// was last finished or given up. If the player leaves before that step has ended, he has seen nothing of the tutorial, and the attempt does
    /// not count.
    /// </summary>
    bool CanOneMoreTry()
    {
        if (profile.TutorialFails < ALLOWED_TUTORIAL_FAILS) return true;
        ClearTutorialTries();
        return false;
    }
}
