namespace Ostrevia.Autoplayer;

/// <summary>The player in a lesson, who does only what arrow and dialog say.</summary>
public sealed class Pupil(Player player)
{
    /// <summary>Seconds in which a newcomer takes in a screen that is new, and for each letter that is said.</summary>
    const float Looking = 5, ReadingALetter = 0.07f;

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
        Game.Wait(Looking + (Game.TopWindow is Dialog dialog ? dialog.Message.PlainText.Length * ReadingALetter : 0));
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
