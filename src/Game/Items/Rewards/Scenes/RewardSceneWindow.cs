using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The base of the windows that celebrate a reward. A scene begins with its show: the window's own intro, then the rewards that cross the
/// screen one by one. The ending brings in the row of rewards and the buttons, and from then on the scene waits for the player. If
/// <see cref="CanSkip"/> is true, a button beside the crossing rewards jumps to the ending.
/// </summary>
public abstract class RewardSceneWindow : WindowView
{
    const float HeadingSeconds = 0.4f, GlorySpeed = 6;

    protected static readonly Vector2 HeadingPlace = new(0, 296);

    /// <summary>The place above the heading. It is for a picture of what has brought the rewards, such as a chest.</summary>
    protected static readonly Vector2 EmblemPlace = new(0, 432);

    public readonly RewardSceneResult Result = new();

    /// <summary>An invisible button that fills the screen behind all other buttons.</summary>
    public readonly Button Background = Buttons.Area();

    /// <summary>The container for the parts of the intro. It lies between the background and the rewards.</summary>
    protected readonly View Scenery = new() { Inset = 0, TakesTaps = false };

    protected readonly Label Heading = new("", Bars.Text(76) with { Wraps = false }) { At = Corner.Middle };

    readonly Spinner _glory = new(Lights.Glory) { Size = new(1700), Tint = Colour.White.Fade(0.22f), TakesTaps = false };
    readonly View _fireworks = Celebration.Fireworks();
    readonly View _richParts = new() { Inset = 0, TakesTaps = false };
    readonly DotsAnimation _dots = new();
    readonly SlideRewardWindowAnimation _slide = new();

    /// <summary>Covers the buttons until they have come in.</summary>
    readonly View _blocker = new() { Inset = 0, Solid = true };

    IReadOnlyList<SlideAnimationElement> _rewards = [];
    Motion? _show, _ending;
    bool _isCovered, _isPostponed;

    /// <param name="ground">the background of the scene</param>
    protected RewardSceneWindow(View ground, bool isFullScreen = false) : base(Frames.Bare(isFullScreen))
    {
        ButtonAnimation = new UIAnimationShine(ButtonOk);
        Background.Inset = 0;
        SkipButton.Action = () => TrySkip();
        _richParts.Add(Celebration.Glitter(), Celebration.Confetti());
        Body.Add(ground, Background, _glory, _richParts, _dots, _fireworks, Scenery, Result, _blocker, _slide, Heading);
    }

    /// <summary>Raised when the claim button has come in. A scene without an entrance does not raise this event.</summary>
    public event Action? OnAnimationCompleted;

    public TextButton ButtonOk => Result.ButtonOk;
    public TextButton SkipButton => _slide.SkipButton;
    public IUIAnimation ButtonAnimation { get; }

    /// <summary>Whether the buttons take taps.</summary>
    public bool IsAnimationCompleted => !_blocker.Active;

    /// <summary>Whether the show has ended, or was never played.</summary>
    public bool IsSlideAnimationEnded => _show is not { IsRunning: true };

    /// <summary>Whether the scene has glitter, confetti and turning rays.</summary>
    public bool IsRich { get; set; }

    /// <summary>Whether a button skips the crossing rewards. Most scenes leave it out during a lesson.</summary>
    public bool CanSkip { get; set; }

    /// <summary>Whether this scene plays its show and its ending. If not, everything is there from the first moment on.</summary>
    protected bool HasEntrance { get; private set; }

    /// <summary>Whether the next scene shall have an entrance.</summary>
    protected virtual bool WantsEntrance => IsAnimated;

    protected virtual float SecondsBetweenCells => 0.2f;

    public void Play(IReadOnlyList<SlideAnimationElement> rewards)
    {
        Stop();
        PutToStart();
        _rewards = rewards;
        HasEntrance = WantsEntrance;
        if (!HasEntrance) ShowAllAtOnce();
        else if (_isCovered) Postpone();
        else _show = PlayShow().OnComplete(() => _ending = PlayEnding());
    }

    public override bool TrySkip()
    {
        if (IsSlideAnimationEnded) return false;
        _show!.Complete();
        return true;
    }

    /// <summary>
    /// Tells the scene whether it is the top window. A show that another window has covered starts again when that window has closed.
    /// </summary>
    public void SetOnTop(bool isOnTop)
    {
        _isCovered = !isOnTop;
        if (isOnTop && _isPostponed) Play(_rewards);
        else if (_isCovered && !IsSlideAnimationEnded) Postpone();
    }

    /// <summary>
    /// Ends the show and the ending at once, and removes the fireworks and the flying rewards. All other parts stay where they are.
    /// </summary>
    public virtual void Stop()
    {
        _isPostponed = false;
        _show?.Kill();
        _ending?.Kill();
        _fireworks.Active = false;
        _slide.Clear();
        Result.StopBobbing();
    }

    /// <summary>
    /// Puts the window's own parts to their starting places, and sets them in motion. If the motion is completed early, the parts must stand at
    /// their final places.
    /// </summary>
    protected abstract Sequence PlayIntro();

    /// <summary>
    /// Moves the window's own parts to their final places. Returns the time at which the lines of light start to grow, in seconds from the
    /// start of the ending.
    /// </summary>
    protected virtual float AddEnding(Sequence ending)
    {
        ending.Insert(0, Heading.MoveTo(HeadingPlace, HeadingSeconds)).Insert(0, Heading.ScaleTo(1, HeadingSeconds));
        return HeadingSeconds;
    }

    protected void StartDecoration()
    {
        _glory.Active = true;
        _glory.Speed = IsRich ? GlorySpeed : 0;
        _richParts.Active = IsRich;
        _dots.Play();
    }

    protected void StartFireworks() => _fireworks.Active = HasEntrance;

    void PutToStart()
    {
        Opacity = 1;
        _blocker.Active = true;
        _glory.Active = false;
        _richParts.Active = false;
        _dots.Active = false;
        Heading.Position = Vector2.Zero;
        Heading.Scale = Vector2.One;
        Heading.Opacity = 0;
        Result.Reset();
    }

    Motion PlayShow()
    {
        var intro = PlayIntro();
        return Stage!.Tweens.Sequence().Append(intro).Append(_slide.Play(_rewards, CanSkip)).On(this);
    }

    Motion PlayEnding()
    {
        _slide.Clear();
        var ending = Stage!.Tweens.Sequence();
        float linesAt = AddEnding(ending);
        Result.AddEntrance(ending, linesAt, Heading.TextSize.X, HeadingPlace.Y, SecondsBetweenCells);

        // An ending that is completed at once would leave out a call that was added with InsertCall. So this call is a motion of its own.
        ending.Insert(RewardSceneResult.ButtonsReadyAt, Stage.Tweens.Call(0, LetThePlayerClaim));
        return ending.On(this);
    }

    void LetThePlayerClaim()
    {
        _blocker.Active = false;
        if (HasEntrance) OnAnimationCompleted.CallEach();
    }

    void ShowAllAtOnce()
    {
        PlayShow().Complete();
        PlayEnding().Complete();
    }

    void Postpone()
    {
        Stop();
        _isPostponed = true;

        // A scene that has stopped halfway must not show through the window above. A scene that fills the screen stays, since it hides the
        // city.
        if (!IsFulScreen) Opacity = 0;
    }
}
