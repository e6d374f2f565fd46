namespace Ostrevia.Game;

/// <summary>Starts tutorials that the player has not finished, one at a time and none too often.</summary>
public sealed class TutorialTries(TutorialRunner runner, GameState state, ProfileIdV1 profile, INetLogManager netLog)
{
    const int ALLOWED_TUTORIAL_FAILS = 2;

    public bool CanStart => state.HasTutorials && runner.CurrentTutorial is null;

    /// <summary>A tutorial that has taken the screen twice without coming to its end is skipped for good.</summary>
    /// <param name="isFinished">its flag in the profile</param>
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

    /// <summary>The <see cref="WaitForCityStep"/> counts the tries: a player who leaves while it waits has seen nothing of the tutorial.</summary>
    bool CanOneMoreTry()
    {
        if (profile.TutorialFails < ALLOWED_TUTORIAL_FAILS) return true;
        profile.TutorialFails = 0;
        profile.SetDirty();
        return false;
    }
}
