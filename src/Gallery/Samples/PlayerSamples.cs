/*
 * Shows the player's profile, avatars, boosts and mastering stars. The profile samples advance the
 * roadmap through its service and then open the window, while the star samples only pass a place,
 * a pass and a number in the message.
 */
namespace Ostrevia.Gallery;

static class PlayerSamples
{
    [Sample<ProfileWindow>]
    static void Newcomer(PlayedGame game) => game.Send(new ProfileWindowMessage());

    [Sample<ProfileWindow>(Seconds = 6)]
    static void Promotion(PlayedGame game)
    {
        var roadmap = game.AtLevel(9).Get<IRoadmapService>();
        // Eight rounds complete and claim a rank each. The ninth set of tasks, after the loop, is
        // completed but not claimed, so the profile opens with a promotion waiting.
        for (int rank = 0; rank < 8; rank++)
        {
            CompleteTasks(game, roadmap);
            game.Do(roadmap.ClaimTargetAchievement);
            // Claiming brings up windows, which would pile up over the rounds.
            game.CloseWindows();
        }

        CompleteTasks(game, roadmap);
        game.Send(new ProfileWindowMessage());
    }

    /// <summary>Shows the avatars. The sample names no window, because the window test would report the part that the avatars cover.</summary>
    [Sample]
    static void Avatars(PlayedGame game)
    {
        game.Send(new ProfileWindowMessage());
        // The portrait is part of the profile, so the window has to be opened first.
        game.Hands.Tap(game.View<ProfileBlockView>().Portrait);
    }

    [Sample<BuffsWindow>]
    static void Boosts(PlayedGame game)
    {
        foreach (string boost in (string[])["city-boost", "golden-logbook", "tailwind", "training-boost-6-h"])
            game.StartBoost(boost);
        game.Send(new BuffsWindowMessage());
    }

    [Sample<MasteringStarWindow>]
    static void FlightStar(PlayedGame game) => game.Send(new MasteringStarWindowMessage(game.Entity("storm-cape"), GameConst.FLIGHTS_BATTLE_PASS, 2));

    [Sample<MasteringStarWindow>]
    static void ContractStar(PlayedGame game) =>
        game.Send(new MasteringStarWindowMessage(game.Entity("italian-restaurant"), GameConst.CARGO_BATTLE_PASS, 5));

    /// <summary>
    /// Reads the target anew on each call, because claiming moves it to the next rank. There must
    /// still be a target: after the last rank the lookup would fail.
    /// </summary>
    static void CompleteTasks(PlayedGame game, IRoadmapService roadmap)
    {
        foreach (var task in roadmap.TargetAchievement!.RoadmapTasks) game.Do(task.Complete);
    }
}
