using System.Numerics;

namespace Ostrevia.Game;

/// <summary>The model of one part of the main screen.</summary>
public abstract class BaseWidgetModel(bool isVisible = true)
{
    public ObservableBool Visibility { get; } = new(isVisible);
}

/// <summary>
/// The view of one part of the main screen. The view itself draws nothing: it keeps its place among its neighbours while its children slide
/// away.
/// </summary>
public abstract class BaseWidgetView : Box
{
    const float SlideSeconds = 0.3f, SlideLength = 160;

    Motion? _sliding;
    float _away;

    /// <summary>The direction in which this part leaves the screen: towards the nearest edge.</summary>
    public Vector2 WayOut { get; set; }

    public void Slide(bool isShown)
    {
        TakesTaps = isShown;
        _sliding?.Kill();
        _sliding = Stage?.Tweens.To(() => _away, ShowAway, isShown ? 0 : 1, SlideSeconds).On(this);
    }

    void ShowAway(float share)
    {
        _away = share;
        ContentOffset = WayOut * SlideLength * share;
        Opacity = 1 - share;
    }
}
