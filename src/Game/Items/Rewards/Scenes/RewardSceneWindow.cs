using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The stage of the great moments. Its entrance has three parts, each of which starts the next: the window's own intro, the
/// rewards that cross the screen, and the ending, which brings in list and buttons.
/// </summary>
public abstract class RewardSceneWindow : WindowView
{
    const float HeadingSeconds = 0.4f, GlorySpeed = 6, BriefSeconds = 2;

    protected static readonly Vector2 HeadingPlace = new(0, 296);

    /// <summary>Above the heading rests what has brought the rewards.</summary>
    protected static readonly Vector2 EmblemPlace = new(0, 432);

    public readonly RewardSceneResult Result;

    /// <summary>All of the screen beside the buttons.</summary>
    public readonly Button Background = Buttons.Area();

    /// <summary>Between the background and the cards, for what the intro shows.</summary>
    protected readonly View Scenery = new() { Inset = 0, TakesTaps = false };

    protected readonly Label Heading;

    readonly Spinner _glory = new(Lights.Glory) { Size = new(1700), Tint = Colour.White.Fade(0.22f), TakesTaps = false };
    readonly View _fireworks = Celebration.Fireworks();
    readonly View _richParts = new() { Inset = 0, TakesTaps = false };
    readonly DotsAnimation _dots = new();
    readonly SlideRewardWindowAnimation _slide = new();
    readonly Button _blocker = Buttons.Area();
    IReadOnlyList<SlideAnimationElement> _elements = [];
    Motion? _intro, _parade, _ending, _briefEnd;
    bool _isPostponed, _isCovered;

    /// <param name="ground">what lies behind all</param>
    /// <param name="buttonKey">what ends the scene</param>
    protected RewardSceneWindow(string headingKey, View ground, bool isFullScreen = false, string buttonKey = "btn_claim") : base(Frames.Bare(isFullScreen))
    {
        Result = new(buttonKey);
        Heading = new KeyLabel(headingKey, Bars.Text(76) with { Wraps = false }) { At = Corner.Middle };
        ButtonAnimation = new UIAnimationShine(ButtonOk);
        Background.Inset = _blocker.Inset = 0;
        _blocker.Action = _slide.SkipButton.Action = SkipIfAllowed;
        _richParts.Add(Celebration.Glitter(), Celebration.Confetti());
        Body.Add(ground, Background, _glory, _richParts, _dots, _fireworks, Scenery, Result, _blocker, _slide, Heading);
    }

    /// <summary>The claim button has come in. Not raised where the window opens without its entrance.</summary>
    public event Action? OnAnimationCompleted;

    public TextButton ButtonOk => Result.ButtonOk;
    public IUIAnimation ButtonAnimation { get; }

    /// <summary>The buttons take taps.</summary>
    public bool IsAnimationCompleted => !_blocker.Active;

    public bool IsSlideAnimationEnded => _intro is not { IsRunning: true } && _parade is not { IsRunning: true };

    /// <summary>With glitter and confetti, the rays turn, and the rewards cross the screen one by one.</summary>
    public bool IsRich { get; set; }

    /// <summary>Without an entrance, so there is nothing to skip; and it ends by itself, as if the player had clicked on the background.</summary>
    public bool IsBrief { get; set; }

    public bool CanSkip { get; set; }

    protected virtual bool PlaysEntrance => IsAnimated && !IsBrief;

    protected virtual float SecondsBetweenCells => 0.2f;

    public void Play(IReadOnlyList<SlideAnimationElement> elements)
    {
        Stop();
        _elements = elements;
        _blocker.Active = true;
        _glory.Active = false;
        _richParts.Active = false;
        _dots.Active = false;
        _slide.SkipButton.Active = CanSkip;
        Heading.Position = Vector2.Zero;
        Heading.Scale = Vector2.One;
        Heading.Opacity = 0;
        Result.Reset();
        if (_isCovered && PlaysEntrance)
        {
            Postpone();
            return;
        }

        Opacity = 1;
        _intro = PlayIntro().On(this).OnComplete(StartSlide);
        if (PlaysEntrance) return;
        SkipAnimation();
        _ending!.Complete();
        if (IsAnimated) Result.PopIn();
        EndSoonIfBrief();
    }

    /// <summary>Everything stays where it is, and nothing follows.</summary>
    public virtual void Stop()
    {
        _isPostponed = false;
        _intro?.Kill();
        _parade?.Kill();
        _ending?.Kill();
        _briefEnd?.Kill();
        _fireworks.Active = false;
        _slide.Clear();
        Result.StopBobbing();
    }

    /// <summary>An entrance that another window covers is not wasted: it starts again when that one has closed.</summary>
    public void SetOnTop(bool isOnTop)
    {
        _isCovered = !isOnTop;
        EndSoonIfBrief();
        if (isOnTop && _isPostponed) Play(_elements);
        else if (_isCovered && !IsSlideAnimationEnded) Postpone();
    }

    public override bool TrySkip()
    {
        if (IsSlideAnimationEnded) return false;
        SkipAnimation();
        return true;
    }

    /// <summary>Puts the window's own parts to their start and sets them in motion. Completing it must leave them at their ends.</summary>
    protected abstract Sequence PlayIntro();

    /// <summary>Brings the window's own parts to where they rest, and answers when the lines may start to grow.</summary>
    protected virtual float AddEnding(Sequence ending)
    {
        ending.Insert(0, Heading.MoveTo(HeadingPlace, HeadingSeconds)).Insert(0, Heading.ScaleTo(1, HeadingSeconds));
        return HeadingSeconds;
    }

    /// <summary>A ground through which the city, or the window below, is still seen.</summary>
    protected static View MakeNight(float darkness)
    {
        var night = Frames.Dusk();
        night.Add(new Veil(new Colour("12236B").Fade(darkness)) { Inset = 0 }, MakeGlow(new("3F80FF")));
        return night;
    }

    /// <summary>Light from the middle of the screen.</summary>
    protected static Image MakeGlow(Colour colour) => new(Lights.Glow) { Size = new(512), Scale = new(5, 3.4f), Tint = colour, TakesTaps = false };

    protected void StartDecoration()
    {
        _glory.Active = true;
        _glory.Speed = IsRich ? GlorySpeed : 0;
        _richParts.Active = IsRich;
        _dots.Play();
    }

    protected void StartFireworks() => _fireworks.Active = PlaysEntrance;

    void Postpone()
    {
        Stop();
        _isPostponed = true;

        // Half a scene must not show through the window above, unless it hides the city.
        if (!IsFulScreen) Opacity = 0;
    }

    /// <summary>Not while the player reads what one of the rewards is for, nor in a lesson, which points at the button.</summary>
    void EndSoonIfBrief()
    {
        _briefEnd?.Kill();
        if (IsBrief && CanSkip && !_isCovered) _briefEnd = Stage!.Tweens.Call(BriefSeconds, Background.Press).On(this);
    }

    void SkipIfAllowed()
    {
        if (CanSkip) SkipAnimation();
    }

    void SkipAnimation()
    {
        _intro?.Complete();
        _parade?.Complete();
    }

    void StartSlide() => _parade = _slide.Play(IsRich ? _elements : []).On(this).OnComplete(StartEnding);

    void StartEnding()
    {
        _slide.Clear();
        var ending = Stage!.Tweens.Sequence();
        float linesAt = AddEnding(ending);
        Result.AddEntrance(ending, linesAt, Heading.TextSize.X, HeadingPlace.Y, SecondsBetweenCells);
        ending.Insert(RewardSceneResult.ButtonsReadyAt, Stage.Tweens.Call(0, () =>
        {
            _blocker.Active = false;
            if (PlaysEntrance) OnAnimationCompleted.CallEach();
        }));
        _ending = ending.On(this);
    }
}
