/*
 * Plays pointer, wheel and key input into a CameraCity and checks where the camera ends up. Input
 * goes in through Move, Hold and the stage's device, time passes through Wait, and the outcome is
 * read from Pivot, Distance, GroundAt and the camera services. Each test builds and disposes its
 * own city or game, so nothing carries over between them. A press is usually prepared by a Move
 * without a button, so that the pointer already rests where the button goes down.
 */
using System.Numerics;
using static Ostrevia.Engine.PointerButtons;

namespace Ostrevia.Game.Tests;

public class CameraTests
{
    /// <summary>
    /// Lies off the middle of the screen, so a zoom or turn about the middle alone would shift the
    /// ground beneath it and be noticed.
    /// </summary>
    static readonly Vector2 Start = CameraCity.Middle + new Vector2(200, -100);

    [Theory]
    [InlineData(60)]
    [InlineData(30)]
    [InlineData(12)]
    public void TheGroundStaysUnderThePointerWhateverTheCameraDoes(int frameRate)
    {
        using var city = new CameraCity(frameRate);
        city.Move(Start, 0.1f);
        // A move of zero seconds presses the button where the pointer already rests, so the ground
        // read next is the ground the drag has taken hold of.
        city.Move(Start, 0, Left);
        var grasped = city.GroundAt(Start);
        // Wheel and key disturb the camera while the drag below is under way; without them the
        // test would cover plain dragging only.
        city.Stage.Device.Wheel = -3;
        city.Stage.Device.Held.Add(Key.E);
        // Each way is added to where the pointer is now, not to Start, so the three together end
        // at Start + (-30, -50). The check is handed to Move along with the movement.
        foreach (var way in (Vector2[])[new(-150, 40), new(100, -90), new(20, 0)])
            city.Move(city.Control.Position + way, 0.3f, Left, () => Assert.True(Vector3.Distance(grasped, city.GroundAt(city.Control.Position)) < 0.01f));
    }

    /// <summary>What the player does, by its name.</summary>
    public static TheoryData<string, Action<CameraCity>> Ways => new()
    {
        { "throw", city => { city.Move(Start, 0.1f); city.Move(Start, 0.1f, Left); city.Move(Start + new Vector2(-120, -60), 0.2f, Left); } },
        { "wheel", city => { city.Move(Start, 0.1f); city.Stage.Device.Wheel = -4; } },
        { "turn and tilt", city => { city.Move(Start, 0.1f); city.Move(Start + new Vector2(300, -80), 0.2f, Right); } },
        { "keys", city => { city.Hold(Key.W, 0.2f); city.Hold(Key.Q, 0.3f); city.Hold(Key.Minus, 0.1f); } },
        { "a place that is shown", city => city.Services.Get<IMoveCameraToFocus>().MoveTo(new Vector3(-40, 0, 10)) },
    };

    /// <summary>
    /// The cases hold delegates, which a test runner cannot serialise, so they are enumerated only
    /// when the test runs.
    /// </summary>
    [Theory]
    [MemberData(nameof(Ways), DisableDiscoveryEnumeration = true)]
    public void TheWayIsTheSameAtEachFrameRateAndEnds(string name, Action<CameraCity> act)
    {
        // The same act is filmed in two separate cities, and the samples are compared pair by
        // pair, so both films need the same moments.
        var (at60, at30) = (Film(60), Film(30));
        Assert.All(at60.Zip(at30), pair => Assert.True(Vector4.Distance(pair.First, pair.Second) < 1, $"{name}: {pair}"));
        // The camera must still be on its way after the act, or a case in which nothing happens
        // would pass as well.
        Assert.True(Vector4.Distance(at60[0], at60[1]) > 0.5f, $"{name}: {at60[0]} {at60[1]}");
        // The last two samples, 3.4 and 3.9 seconds after the act, must be exactly equal: the
        // movement has ended and is not merely slow.
        Assert.Equal(at60[^2], at60[^1]);

        List<Vector4> Film(int frameRate)
        {
            using var city = new CameraCity(frameRate);
            act(city);
            var seen = new List<Vector4>();
            // These are pauses between samples, not points in time. The leading 0 samples the
            // camera right after the act, before a further frame.
            foreach (float seconds in (float[])[0, 0.1f, 0.1f, 0.2f, 3, 0.5f])
            {
                if (seconds > 0) city.Wait(seconds);
                // Heading and tilt share the fourth number, because a Vector4 has only four places
                // and the pivot and distance take three.
                seen.Add(new(city.Camera.Pivot.X, city.Camera.Pivot.Z, city.Camera.Distance, city.Camera.Heading + 3 * city.Camera.Tilt));
            }

            return seen;
        }
    }

    [Fact]
    public void AMapThatIsHeldStillBeforeItIsLetGoStays()
    {
        using var city = new CameraCity();
        city.Move(Start, 0.1f);
        city.Move(Start - new Vector2(200, 0), 0.1f, Left);
        // Holding the pointer still uses up the speed of the drag. Without this step the release
        // in Wait would throw the map, as in the "throw" case.
        city.Move(Start - new Vector2(200, 0), 0.15f, Left);
        var place = city.Camera.Pivot;
        city.Wait(0.5f);
        Assert.Equal(place, city.Camera.Pivot);
    }

    [Fact]
    public void TheWheelGoesWhereThePointerIsAndNotThroughTheInterface()
    {
        using var city = new CameraCity();
        city.Move(Start, 0.1f);
        var (ground, distance) = (city.GroundAt(Start), city.Camera.Distance);
        city.Stage.Device.Wheel = 3;
        city.Wait(1);
        Assert.True(city.Camera.Distance < 0.8f * distance);
        Assert.True(Vector3.Distance(ground, city.GroundAt(Start)) < 0.05f);

        distance = city.Camera.Distance;
        city.Screen.Add(new Veil(Palette.Shade) { Inset = 0 });
        city.Wait(0.1f);
        city.Stage.Device.Wheel = 3;
        // The key is held under the veil too: the distance must stay exactly the same, and so must
        // the ground under Start, within 0.05.
        city.Hold(Key.A, 0.5f);
        Assert.Equal(distance, city.Camera.Distance);
        Assert.True(Vector3.Distance(ground, city.GroundAt(Start)) < 0.05f);
    }

    [Fact]
    public void TheViewNeverLeavesTheLandAndAllOfItIsThereAgainAfterAVisit()
    {
        using var city = new CameraCity();
        var bounds = city.Services.Get<CameraBounds>();
        var land = Rect.Between(new(-48, 0), new(0, 48));
        Assert.Equal(land, bounds.Bounds);
        city.Hold(Key.Left, 5);
        city.Wait(1);
        Assert.Equal(new(-48, 0, 0), city.Camera.Pivot);

        // The pivot at (-48, 0, 0) lies below both new lower edges and is pulled to the nearest
        // corner. That corner is 3 short of the lowest point on each axis: 100 - 3 = 97.
        bounds.RecalculateBounds([new Vector3(100, 0, 100), new(130, 0, 160)]);
        city.Wait(0.1f);
        Assert.Equal(new(97, 0, 97), city.Camera.Pivot);
        // A house on the own land brings back the whole land, not a small rectangle around the
        // house.
        bounds.RecalculateBounds([city.House]);
        Assert.Equal(land, bounds.Bounds);

        // The new house widens the land by the same margin of 3: 33 + 3 = 36 in x, while 45 + 3 =
        // 48 is the edge that z already had.
        city.Services.Get<IEventProducer<CameraBounds.MapObjectPlacedOnMap>>().RaiseEvent(new(city.AddHouse(new(33, 0, 45))));
        Assert.Equal(Rect.Between(new(-48, 0), new(36, 48)), bounds.Bounds);
    }

    [Fact]
    public void ThePlayerTakesOverFromWhateverIsShown()
    {
        using var city = new CameraCity();
        var focus = city.Services.Get<IFocusProvider>();
        int seen = 0, lost = 0;
        city.Services.Get<ITraceableService>().OnFocusOnObject += () => seen++;
        city.Services.Get<ITraceableService>().OnFocusLost += () => lost++;

        // The camera follows something that drives beyond the land up to the land's edge.
        var bus = city.AddHouse(new(-30, 0, 20));
        city.Services.Get<ITraceableService>().TraceThis(new(1, 0, new Entity(), bus));
        // The land ends at x = 0, so the pivot's x stops there instead of at 60, while z = 20 lies
        // inside and is followed.
        bus.Place(new(60, 0, 20));
        city.Wait(3);
        Assert.True(seen > 0 && Vector3.Distance(new(0, 0, 20), city.Camera.Pivot) < 0.1f);

        // A press ends the following, and the map is in the player's hand at once.
        city.Move(Start, 0.1f);
        city.Move(Start, 0, Left);
        var grasped = city.GroundAt(Start);
        city.Move(Start + new Vector2(300, 0), 0.2f, Left);
        Assert.True(lost > 0 && Vector3.Distance(grasped, city.GroundAt(city.Control.Position)) < 0.01f);
        // The pointer rests before the release, so no glide is left over to mix with the shown
        // place that comes next.
        city.Move(Start + new Vector2(300, 0), 0.2f, Left);

        city.Services.Get<IMoveCameraToFocus>().MoveTo(new Vector3(-40, 0, 40));
        city.Wait(0.1f);
        // The key is pressed while the camera is still travelling. Had the journey gone on
        // afterwards, the pivot would end at (-40, 0, 40) and not more than 5 away.
        city.Hold(Key.D, 0.1f);
        city.Wait(1);
        Assert.True(Vector3.Distance(new(-40, 0, 40), city.Camera.Pivot) > 5);

        // The camera stays where its target has vanished.
        focus.SetTarget(() => null);
        var place = city.Camera.Pivot;
        city.Wait(0.5f);
        Assert.Equal(place, city.Camera.Pivot);
    }

    [Fact]
    public void OnlyAnotherViewIsTold()
    {
        using var city = new CameraCity();
        int moves = 0;
        city.Services.Get<ICameraMover>().Moved += () => moves++;
        city.Wait(1);
        Assert.Equal(0, moves);
        city.Hold(Key.E, 0.1f);
        Assert.True(moves > 0);

        var frustum = city.Services.Get<ICameraMover>();
        // This ground lies ten pixels from the screen's edges: inside the full outline, but
        // outside the narrower one that 0.05 gives, which still holds the pivot.
        var corner = city.GroundAt(new(10, 10));
        Assert.True(frustum.GetFrustumAtPlane().Contains(corner) && frustum.GetVisibleAABBAtPlane().Contains(new(corner.X, corner.Z)));
        Assert.False(frustum.GetFrustumAtPlane(0.05f).Contains(corner));
        Assert.True(frustum.GetFrustumAtPlane(0.05f).Contains(city.Camera.Pivot));
    }

    [Fact]
    public void ANewPlayerFirstSeesTheMiddleOfTheOwnLand()
    {
        using var game = PlayedGame.Start();
        // Merges the purchased grounds into one rectangle, which needs at least one of them. The Y
        // of its centre is the world's Z.
        var land = game.Services.Get<IExpansionsSystem>().GetAllPurchasedExpansions().Select(expansion => expansion.Ground).Aggregate((a, b) => a.Include(b));
        game.Settle();
        Assert.Equal(new(land.Centre.X, 0, land.Centre.Y), game.Services.Get<ICameraSystem>().Camera.Pivot);
    }
}
