using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Unrolls the card of a rating: its title grows from a line, then its content slides out below.</summary>
/// <param name="hidden">the place in which the content hides</param>
/// <param name="shown">the place in which the content comes to rest</param>
public sealed class UIAnimationCurtainRatingCard(View card, View title, View content, Vector2 hidden, Vector2 shown, float duration = 1) : UIAnimation(card)
{
    static readonly Vector2 Line = new(0, 1);

    protected override Motion In(int count)
    {
        content.Position = hidden;
        title.Scale = Line;
        return Tweens.Sequence()
            .Append(title.ScaleTo(1, duration))
            .Join(View.FadeTo(1, duration))
            .Append(content.MoveTo(shown, duration).Eased(Eases.Linear));
    }

    protected override Motion Out() => Tweens.Sequence()
        .Append(content.MoveTo(hidden, duration).Eased(Eases.Linear))
        .Append(title.ScaleTo(Line, duration))
        .Join(View.FadeTo(0, duration));
}

/// <summary>Shows the panel of a rating in place of the window's header and of the button that has opened the panel.</summary>
public sealed class UIAnimationCurtainTruckRating(
    View ratingPanel, View background, View windowHeader, View ratingButton, float fade = 0.4f, float scale = 0.2f) : UIAnimation(ratingPanel)
{
    protected override Motion In(int count)
    {
        background.Scale = Vector2.Zero;
        View.Opacity = 0;
        return Turn(isShown: true);
    }

    protected override Motion Out() => Turn(isShown: false);

    Sequence Turn(bool isShown)
    {
        int rating = isShown ? 1 : 0, rest = 1 - rating;
        return Tweens.Sequence()
            .Append(View.FadeTo(rating, fade))
            .Join(windowHeader.FadeTo(rest, fade))
            .Join(ratingButton.FadeTo(rest, fade))
            .Join(background.ScaleTo(rating, scale));
    }
}
