/*
 * Checks that animations of views end where they should when they are interrupted, reversed or
 * unbound. Each test puts a view on a window stage, starts an animation directly or through a
 * receiver, binder or provider, and lets time pass with Wait. The short waits cut into a running
 * animation, and the long ones let it finish before the view is compared. One table of factories
 * feeds the shared theory, so all kinds listed there must keep the same contract.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

public sealed class UIAnimationTests : IDisposable
{
    static readonly Vector2 Place = new(100, 50);

    /// <summary>
    /// The keys become the cases of the theory through Names, so an animation added here is tested
    /// without further code.
    /// </summary>
    static readonly Dictionary<string, Func<View, IUIAnimation>> Kinds = new()
    {
        ["bubble"] = view => new UIAnimationBubble(view),
        ["slide"] = view => new UIAnimationSlide(view, new(-400, 0)),
        ["fade"] = view => new UIAnimationFade(view),
        ["shake"] = view => new UIAnimationShake(view),
        ["shine"] = view => new UIAnimationShine(view),
        ["hourglass"] = view => new UIAnimationHourGlass(view),
        ["punch"] = view => new UIAnimationPunchScale(view),
        ["swipe"] = view => new UIAnimationSwipe(view),
        ["halo"] = view => new UIAnimationHalo(view),
        ["effect"] = view => new UIAnimationFxEffect(view),
    };

    readonly WindowStage _windows = new();

    public static TheoryData<string> Names => [.. Kinds.Keys];

    public void Dispose() => _windows.Dispose();

    /// <summary>The model is impatient: none of its requests has ended when the next one comes.</summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void OnlyTheLastRequestCountsAndTheViewComesToRestWhereItStood(string name)
    {
        var view = _windows.Overlay.WindowsParent.Add(new View { Size = new(80), Position = Place });
        var animation = Kinds[name](view);
        var ended = new List<int>();
        // Each request follows the last after 0.05 s, and each callback writes its own number,
        // which shows whose ending was heard.
        animation.Show(() => ended.Add(1), 2);
        _windows.Hands.Wait(0.05f);
        animation.Show(() => ended.Add(2), 2);
        _windows.Hands.Wait(0.05f);
        animation.Hide(() => ended.Add(3));
        _windows.Hands.Wait(0.05f);
        animation.Show(() => ended.Add(4), 2);
        _windows.Hands.Wait(4);
        // The last request must be the last to end, and the first two must not be heard. Nothing
        // is asked about the 3 of the hiding, which may or may not appear.
        Assert.Equal(4, ended[^1]);
        Assert.DoesNotContain(1, ended);
        Assert.DoesNotContain(2, ended);
        // Scale, opacity and position must be back at their starting values, or interrupted
        // animations would shift the view a little each time.
        Assert.Equal((Place, Vector2.One, 1), (view.Position, view.Scale, view.Opacity));
    }

    [Fact]
    public void ARatingCardUnrollsAndRollsUpAgain()
    {
        Vector2 hidden = new(0, 300), shown = new(0, 20);
        var (title, content) = (new View { Size = new(80) }, new View { Size = new(80) });
        var card = _windows.Overlay.WindowsParent.Add(new View { Size = new(400), Opacity = 0 });
        card.Add(title, content);
        // The content travels between the two positions while the title changes its width: rolled
        // up, its scale is (0, 1). The waits of 1 s leave ample time for 0.2 s.
        var curtain = new UIAnimationCurtainRatingCard(card, title, content, hidden, shown, duration: 0.2f);
        curtain.Show();
        _windows.Hands.Wait(1);
        Assert.Equal((1, Vector2.One, shown), (card.Opacity, title.Scale, content.Position));
        curtain.Hide();
        _windows.Hands.Wait(1);
        Assert.Equal((0, new Vector2(0, 1), hidden), (card.Opacity, title.Scale, content.Position));
    }

    [Fact]
    public void ATravellerIsSeenOnlyOnItsWay()
    {
        var parent = _windows.Overlay.WindowsParent;
        var (from, to, traveller) = (new View { Size = new(80) }, new View { Size = new(80), Position = Place }, new View { Size = new(20) });
        parent.Add(from, to, traveller);
        var transition = new UITransitionAnimation(traveller, from, to, duration: 0.2f);
        transition.Show();
        // Half of the 0.2 s has passed here, so the traveller is on its way. Afterwards it is
        // inactive and rests on the centre of its goal.
        _windows.Hands.Wait(0.1f);
        Assert.True(traveller.Active);
        _windows.Hands.Wait(1);
        Assert.Equal((false, to.ScreenBounds.Centre), (traveller.Active, traveller.ScreenBounds.Centre));
    }

    [Fact]
    public void AViewThatIsWantedAgainWhileItGoesStays()
    {
        var view = _windows.Overlay.WindowsParent.Add(new View { Size = new(80) });
        var receiver = new AnimatedVisibilityReceiver(view, new UIAnimationBubble(view));
        receiver.SetContent(false);
        _windows.Hands.Wait(0.05f);
        // The hiding is 0.05 s old when the view is wanted again. Its end must not switch the view
        // off later, which the check after a whole second would show.
        receiver.SetContent(true);
        _windows.Hands.Wait(1);
        Assert.Equal((true, Vector2.One), (view.Active, view.Scale));
        receiver.SetContent(false);
        _windows.Hands.Wait(1);
        Assert.False(view.Active);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnEndlessAnimationIsOverAtTheNextOpening(bool endsWithItsBinder)
    {
        var view = _windows.Overlay.WindowsParent.Add(new View { Size = new(80) });
        var beat = new UIAnimationScaleUp(view, rest: 0.01f);
        // The condition is true from the start, so Bind alone sets the endless beat going.
        var binder = new AnimatedWhileBinder(new ObservableBool(true), beat);
        binder.Bind();
        _windows.Hands.Wait(0.1f);
        // Two ways of stopping the same beat: the binder lets go of it, or a receiver is told to
        // hide it.
        if (endsWithItsBinder) binder.Unbind();
        else new UIAnimationReceiver(beat).SetContent(false);
        _windows.Hands.Wait(0.5f);
        // A beating scale may pass through its resting value by chance, so one look proves little.
        // Ten looks, 0.05 s apart, must all find it at rest.
        for (int i = 0; i < 10; i++)
        {
            _windows.Hands.Wait(0.05f);
            Assert.Equal(Vector2.One, view.Scale);
        }
    }

    [Fact]
    public void AModelIsHeardWhileItIsShown()
    {
        var view = _windows.Overlay.WindowsParent.Add(new View { Size = new(80), Opacity = 0 });
        var provider = new UIAnimationProvider();
        var binder = new UIAnimationBinder(provider, new UIAnimationFade(view));
        // A request before Bind is lost together with its callback. It is not kept for later.
        provider.AnimationShow(() => Assert.Fail("Nobody is bound."));
        binder.Bind();
        provider.AnimationShow();
        // Unbinding stops the listening but not the fade that has begun. The hiding after it goes
        // unheard, so the opacity reaches 1.
        binder.Unbind();
        provider.AnimationHide();
        _windows.Hands.Wait(1);
        Assert.Equal(1, view.Opacity);
    }
}
