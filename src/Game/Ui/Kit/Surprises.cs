namespace Ostrevia.Game;

/// <summary>Helps small views that appear by themselves over the city.</summary>
public static class Surprises
{
    /// <summary>How long it takes the player to notice a new view, in seconds.</summary>
    const float NoticeSeconds = 0.5f;

    /// <summary>
    /// Lets taps through a view that has just appeared. Until the player has noticed the view, he means to tap what lies below it.
    /// </summary>
    public static void TakeTapsWhenNoticed(this View view)
    {
        view.TakesTaps = false;
        view.Stage!.Tweens.Call(NoticeSeconds, () => view.TakesTaps = true).On(view);
    }
}
