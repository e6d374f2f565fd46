/*
 * Checks views that lie over others or move by themselves: forced taps, fading veils, turns, moves
 * and taps into the world. Hands plays the player, as it taps, resizes the window and lets time
 * pass in frames. Callbacks write to the shared list _heard, whose order shows who was reached.
 * Each test gets a new stage and an empty list.
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public sealed class OverlayTests : IDisposable
{
    readonly Stage _stage = new();
    readonly RootCanvas _root;
    readonly Hands _hands;
    readonly List<string> _heard = [];

    public OverlayTests()
    {
        _root = _stage.Root.Add(new RootCanvas());
        _hands = new Hands(_stage);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void AForcedTapFollowsItsTargetAndNothingBelowHearsIt()
    {
        var menu = _root.Add(new Button { At = Corner.BottomRight, Size = new(100), Action = () => _heard.Add("menu") });
        var forced = _root.Add(new ForcedTap { Order = 400 });
        forced.Target.Action = () => _heard.Add("target");
        forced.Miss.Action = () => _heard.Add("miss");
        forced.Follow(menu);

        // The window changes after Follow was called, so the target has to move along with the
        // menu button.
        _hands.Resize(3440, 1440);
        _hands.Tap(menu.ScreenBounds.Centre);
        // This point is beyond the edge of the target, so Miss takes the tap and the menu below
        // hears nothing.
        _hands.Tap(menu.ScreenBounds.Centre - new Vector2(60, 0));
        forced.Active = false;
        _hands.Tap(menu);

        Assert.Equal(["target", "miss", "menu"], _heard);
    }

    [Fact]
    public void AFadeThatIsCutShortTellsNobody()
    {
        var veil = _root.Add(new Veil(Palette.Shade) { Inset = 0, Opacity = 0 });
        veil.FadeTo(1, 1, () => _heard.Add("on"));
        _hands.Wait(0.5f);
        Assert.Equal(0.5f, veil.Opacity, 0.05f);

        // The new fade takes the place of the first one halfway, and the callback of the first is
        // dropped for good.
        veil.FadeTo(0, 1, () => _heard.Add("off"));
        _hands.Wait(1.1f);
        // A fade of no time sets the opacity and calls back within the call; no frame runs before
        // the checks.
        veil.FadeTo(1, 0, () => _heard.Add("at once"));

        Assert.Equal(["off", "at once"], _heard);
        Assert.Equal(1, veil.Opacity);
    }

    [Fact]
    public void AViewTurnsTheShorterWayAndStopsWhereItIs()
    {
        var view = _root.Add(new View { Rotation = 350 });
        // From 350 to 10 it is 20 degrees forward or 340 back. It goes forward, past 360, and ends
        // at 370 without being brought back below 360.
        view.TurnTo(10, 0.2f).Eased(Eases.Linear);
        view.MoveToScreen(new(100, 200), 0.2f);
        _hands.Wait(0.1f);
        Assert.Equal(360, view.Rotation, 2f);
        _hands.Wait(0.2f);
        Assert.Equal(370, view.Rotation, 0.01f);
        Assert.Equal(new(100, 200), view.ScreenPosition);

        view.ScaleTo(3, 1).Eased(Eases.Linear);
        _hands.Wait(0.5f);
        view.StopMotions();
        _hands.Wait(1);
        // Halfway from 1 to 3 is 2. The second of waiting after the stop shows that the motion
        // doesn't go on.
        Assert.Equal(2, view.Scale.X, 0.1f);
    }

    [Fact]
    public void ATapOnAThingInTheWorldNeedsAFreeSight()
    {
        var world = _stage.Root.Add(new World());
        var house = world.Add(new Node3D { Name = "house" });
        house.Add(new Collider(new(6, 4, 6), new(0, 2, 0)));
        var hits = new List<RayHit>();
        _stage.Frame(0.01f);

        _hands.Tap(house);
        world.Raycast(world.Camera.RayAtScreen(_root.Pointer.Position), hits);
        Assert.Equal(house, hits[0].Collider.Parent);

        _root.Add(new Veil(Palette.Shade) { Inset = 0 });
        // Hands refuses a tap that the veil would catch, so a test can't reach something the
        // player couldn't.
        Assert.Throws<InvalidOperationException>(() => _hands.Tap(house));
    }
}
