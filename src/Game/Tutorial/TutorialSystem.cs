namespace Ostrevia.Game;

public enum TutorialType
{
    First,
    Truck,
    InActiveAfterFirst,
    Mastering,
    Roadmap,
    Collections,
    Buffs,
    IdleTutorialForOldPlayers,
    ContractTutorialForOldPlayers,
    ExpansionsTutorialForOldPlayers,
}

/// <summary>Runs one tutorial at a time. Whether one runs, and which, is in <see cref="GameState"/>.</summary>
public interface ITutorialSystem
{
    /// <summary>True when a tutorial has begun; it then hides the loading screen itself.</summary>
    bool TryStartWithTutorial();

    /// <param name="delayedMasteringWindowCall">opens the mastery pass, when the tutorial has come to it</param>
    void CreateMasteringTutorial(Action delayedMasteringWindowCall);
}

/// <summary>No tutorial begins.</summary>
public sealed class StandInTutorials(ProfileIdV1 profile) : ITutorialSystem
{
    public bool TryStartWithTutorial()
    {
        if (!profile.FirstTime) return false;

        // A player whose first tutorial cannot start is no longer new.
        profile.FirstTime = false;
        profile.SetDirty();
        return false;
    }

    public void CreateMasteringTutorial(Action delayedMasteringWindowCall) => delayedMasteringWindowCall();
}

public static class TutorialSystemRegistrator
{
    public static void AddTutorialSystem(this ServicesSystem services) => services.Add<ITutorialSystem, StandInTutorials>();
}
