namespace Ostrevia.Autoplayer;

/// <summary>The player in a lesson, who does only what arrow and dialog say.</summary>
public sealed class Pupil(Player player)
{
    /// <summary>Seconds for reading a dialog, and for finding where an arrow points.</summary>
    const float Reading = 4, Finding = 1.5f;

    const float Glance = 0.25f, LongestSilence = 120, LongestLesson = 1200;

    PlayedGame Game => player.Game;

    public bool IsInLesson => Game.Get<GameState>().TutorialIsActive;

    public bool TryFollowLesson()
    {
        if (!IsInLesson) return false;
        var lesson = Game.Get<GameState>().CurrentTutorial;
        double begin = Game.Stage.Now;
        for (; IsInLesson; Game.Wait(Glance))
        {
            if (TryObey()) player.BeBusy();
            if (player.SecondsIdle > LongestSilence) throw player.Stuck($"The lesson {lesson} says nothing more");
            if (Game.Stage.Now > begin + LongestLesson) throw player.Stuck($"The lesson {lesson} does not end");
        }

        player.BeBusy();
        return player.Did($"lesson {lesson}");
    }

    bool TryObey()
    {
        if (FindTarget() is null) return false;
        Game.Wait(Game.TopWindow is Dialog ? Reading : Finding);
        if (FindTarget() is not { } target) return false;
        Game.Hands.Tap(target);
        return true;
    }

    View? FindTarget()
    {
        var arrow = Game.Stage.Root.Find<ArrowController>()!;
        if (arrow.Tip is not null && Game.Hands.CanTap(arrow.Buttons.Target)) return arrow.Buttons.Target;
        return Game.TopWindow is Dialog dialog && Game.Hands.CanTap(dialog.Overlay) ? dialog.Overlay : null;
    }
}
