namespace Ostrevia.Game.Tests;

/// <summary>Brings a played game to the start of one of the later tutorials.</summary>
static class Lessons
{
    public static ProfileIdV1 Flags(this PlayedGame game) => game.Storage<ProfileIdV1>();

    /// <summary>Starts as a player who has had all tutorials but one. From now on tutorials start, also after a restart.</summary>
    /// <param name="forget">clears the flag of the one that is missing</param>
    /// <param name="prepare">what has happened to the city before</param>
    public static PlayedGame Start(int level, Action<ProfileIdV1> forget, Action<PlayedGame>? prepare = null)
    {
        using var grown = PlayedGame.Start().AtLevel(level);
        prepare?.Invoke(grown);
        var flags = grown.Flags();
        foreach (var flag in typeof(ProfileIdV1).GetFields().Where(field => field.Name.EndsWith("Finished"))) flag.SetValue(flags, true);
        forget(flags);
        flags.SetDirty();

        string folder = Directory.CreateTempSubdirectory("lesson").FullName;
        grown.SaveAs(folder);
        return PlayedGame.Start(new() { Tutorials = true, City = folder });
    }

    /// <summary>Gives all experience of the player's level but so much.</summary>
    public static void NearNextLevel(this PlayedGame game, int missing)
    {
        var level = game.Get<IPlayerLevelController>();
        game.Give(GameConst.EXPERIENCE_ID, level.CurrentLevelTargetExperience - level.CurrentLevelReceivedExperience - missing);
    }

    /// <summary>Gains a level, and closes its window.</summary>
    public static void GainLevel(this PlayedGame game)
    {
        game.NearNextLevel(missing: 0);
        game.WaitUntil(() => game.TopWindow is AnimatedLevelWindow { IsAnimationCompleted: true }, atMostSeconds: 20);
        game.Settle(); // a button that comes under the resting pointer takes no click at first
        game.Hands.Tap(((AnimatedLevelWindow)game.TopWindow!).ButtonOk);
        game.WaitUntil(() => game.TopWindow is not AnimatedLevelWindow, atMostSeconds: 20);
    }
}
