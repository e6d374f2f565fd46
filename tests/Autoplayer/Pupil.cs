using System.Numerics;

namespace Ostrevia.Autoplayer;

/// <summary>The player in a lesson, who does only what arrow and dialog say.</summary>
public sealed class Pupil(Player player)
{
    /// <summary>
    /// Seconds in which a newcomer finds what the arrow means, and seconds for each letter that is new on the screen, at 150 words a minute.
    /// </summary>
    const float Looking = 5, ReadingALetter = 1 / 15f;

    const float Glance = 0.25f, LongestSilence = 120, LongestLesson = 1200;

    static readonly Vector2 BeyondTip = new(30);

    readonly HashSet<string> _read = [];
    ArrowController? _arrow;

    PlayedGame Game => player.Game;

    public bool IsInLesson => Game.Get<GameState>().TutorialIsActive;

    public bool TryFollowLesson()
    {
        if (!IsInLesson) return false;
        var lesson = Game.Get<GameState>().CurrentTutorial;
        double begin = Game.Stage.Now;
        for (; IsInLesson; Game.Wait(Glance))
        {
            if (Game.Get<GameState>().TutorialWaitsForWindows) player.ReturnToCity();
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
        Game.Wait(Looking + Game.Hands.Texts().Where(_read.Add).Sum(text => text.Length) * ReadingALetter);
        if (FindTarget() is not { } target) return false;
        Game.Hands.Tap(target);
        return true;
    }

    /// <summary>
    /// Finds where to tap: just beyond the arrow's tip, since the area that takes the tap cannot be seen; without an arrow, anywhere on a
    /// dialog. An arrow that only advises has no such place.
    /// </summary>
    Vector2? FindTarget()
    {
        var arrow = _arrow ??= Game.Stage.Root.Find<ArrowController>()!;
        if (arrow.Tip is { } tip && Game.Hands.CanTap(arrow.Buttons.Target))
            return Vector2.Clamp(arrow.Buttons.Target.ScreenBounds.Centre, tip - BeyondTip, tip + BeyondTip);
        if (Game.Get<GameState>().TutorialWaitsForWindows && Game.TopWindow is null) return arrow.Tip;
        return Game.TopWindow is DialogView dialog ? Game.Hands.FreePointOf(dialog.Overlay) : null;
    }
}
