/*
 * Draws worlds in a hidden window and checks the colours of single pixels. The constructor sets up
 * a world with a landscape, and each test adds cubes to it, changes something and reads colours
 * through Seen, which plays a frame, saves it as a picture and looks up the pixel for a point of
 * the world. Because Seen plays only one frame, a change must show in the very next one unless the
 * test plays more frames first. Other tests read pixels from a Studio photo or straight from a
 * render target.
 */
using System.Numerics;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Ostrevia.Engine.Tests;

/// <summary>Looks at what a real window shows. Only one such window can be open at a time.</summary>
[Collection("window")]
public sealed class PictureTests : IDisposable
{
    readonly Stage _stage = new();
    readonly GameWindow _window;
    readonly World _world;
    readonly string _file = Path.GetTempFileName();

    public PictureTests()
    {
        // The check comes before the window is created, because on Linux a window cannot open
        // without a display.
        Assert.SkipWhen(OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")), "There is no screen.");
        _window = new GameWindow(_stage, "Test", 640, 360, hidden: true);
        _world = _stage.Root.Add(new World { Land = new(-100, -100, 200, 200) });
        _world.Camera.Distance = 60;
        _world.Add(new Landscape(new(-126, -126, 252, 252)));
    }

    [Theory]
    [InlineData(Quality.High)]
    [InlineData(Quality.Low)]
    public void AHouseStandsInTheSunAndCastsItsShadow(Quality quality)
    {
        _stage.Display.Quality = quality;
        var house = _world.Add(new MeshNode(Cube) { LocalScale = new(4), TintA = new("FF2010") });

        // The cube is scaled to 4 and stands on the origin, so (0, 4, 0) is the middle of its
        // roof. The second point lies on the ground next to it, in its shadow, and the third on
        // open lawn.
        var wall = Seen(0, 4, 0);
        var shade = Seen(4, 0, 3.5f);
        var lawn = Seen(-8, 0, -8);
        Assert.True(wall.Red > 180 && wall.Green < 120, $"The roof is {wall}.");
        Assert.True(lawn.Green > lawn.Red && lawn.Green > 150, $"The lawn is {lawn}.");
        Assert.True(shade.Green < lawn.Green - 40, $"The shade is {shade}.");

        // Where the house stood it is light again, and the shadow has moved along with it.
        var lit = Seen(-4, 0, -4.5f);
        house.LocalPosition = new(-8, 0, -8);
        Assert.Equal(lawn.Green, Seen(4, 0, 3.5f).Green, 25.0);
        Assert.True(Seen(-4, 0, -4.5f) is var shaded && shaded.Green < lit.Green - 40, $"The lawn went from {lit} to {shaded}.");

        // A mirrored house must show its outer sides, too.
        house.LocalScale = new(-4, 4, 4);
        Assert.Equal(wall.Red, Seen(-8, 4, -8).Red, 12.0);
    }

    [Theory]
    [InlineData(Quality.High)]
    [InlineData(Quality.Low)]
    public void TheSkyIsSeenOverTheLand(Quality quality)
    {
        _stage.Display.Quality = quality;
        _world.Camera.Tilt = 0;
        for (int i = 0; i < 10; i++) _window.PlayFrame();
        // Seen fails if the camera has no viewport place for the point, so this tilt must keep the
        // point 15 units above the origin in view.
        Assert.True(Seen(0, 15, 0) is { Blue: > 150 }, "There is no sky.");
    }

    [Fact]
    public void ManyDifferentMeshesShareDrawCallsAndLookTheSame()
    {
        _stage.Display.Quality = Quality.High;
        _world.Add(new MeshNode(Cube) { LocalScale = new(4), LocalRotation = Turn.Yaw(20), TintA = new("C06030") });
        _world.Add(new MeshNode(Cube) { LocalScale = new(-3, 4, 5), LocalPosition = new(-8, 0, -8), TintA = new("3060C0") });
        // Look runs before the other meshes exist, so these colours are the measure for the same
        // four points afterwards.
        var alone = Look();

        // Each of these meshes has more vertices than a cube, so the cubes are the first to be joined.
        var larger = Cube.Fine with { Vertices = [.. Cube.Fine.Vertices, .. Cube.Fine.Vertices] };
        // Each node gets a Mesh of its own, so the nodes cannot be drawn as instances of one mesh.
        for (int i = 0; i < 300; i++) _world.Add(new MeshNode(new Mesh(larger)) { LocalScale = new(0.1f), LocalPosition = new(8, 0, -4) });

        Assert.All(alone.Zip(Look()), pair =>
        {
            Assert.Equal(pair.First.Red, pair.Second.Red, 6.0);
            Assert.Equal(pair.First.Blue, pair.Second.Blue, 6.0);
        });
        _world.Renderer!.Draw(null, 640, 360, Quality.High, 0);
        // One call for each of the 302 nodes would already break the upper limit, so the meshes
        // must be sharing calls.
        Assert.InRange(_world.Renderer.DrawCalls, 80, 100);

        SKColor[] Look()
        {
            for (int i = 0; i < 45; i++) _window.PlayFrame();
            // The points at height 1 lie inside the cubes, so their pixels show whichever face is
            // in front of them. Roofs and sides are both compared that way.
            return [Seen(0, 4, 0), Seen(0, 1, 0), Seen(-8, 4, -8), Seen(-8, 1, -8)];
        }
    }

    [Fact]
    public void ThousandsOfOneMeshAreAllSeen()
    {
        // Without a graphics card they are drawn in parts.
        for (int i = 0; i < 4000; i++) _world.Add(new MeshNode(Cube) { LocalScale = new(0.01f), LocalPosition = new(8, 0, -4), TintA = new("3060C0") });
        // The large cube uses the same mesh as the 4000 small ones and is added last, so it is
        // missing if drawing stops after the first part.
        _world.Add(new MeshNode(Cube) { LocalScale = new(4), TintA = new("FF2010") });
        Assert.True(Seen(0, 4, 0) is { Red: > 180, Blue: < 120 });
    }

    [Fact]
    public void AKeptPictureFollowsAllThatChanges()
    {
        _stage.Display.Quality = Quality.Low;
        var house = _world.Add(new MeshNode(Cube) { LocalScale = new(4), TintA = new("FF2010") });
        var mat = _world.Add(new MeshNode(Cube) { LocalScale = new(3, 0.1f, 3), LocalPosition = new(8, 0, -4), TintA = new("FF2010"), Shadow = Shadow.None });
        Rest();
        // Read while the house is still at the origin, at the point its shadow will reach after
        // the move by (-8, 0, -8).
        var lawn = Seen(-4, 0, -4.5f);

        house.TintA = new("1020FF");
        // The colour is checked at once and again after a rest, because the first frame after a
        // change and the kept picture must both show it.
        Assert.True(Seen(0, 4, 0) is { Blue: > 180, Red: < 120 });
        Rest();
        Assert.True(Seen(0, 4, 0) is { Blue: > 180, Red: < 120 });

        // The house must leave neither itself nor its shadow behind, and must shade the kept lawn while it moves.
        house.LocalPosition = new(-8, 0, -8);
        // With the house gone, this point hangs in the air and its pixel shows the lawn behind it.
        Assert.True(Seen(0, 4, 0) is { Green: > 150, Blue: < 150 });
        Assert.Equal(lawn.Green, Seen(4, 0, 3.5f).Green, 25.0);
        Assert.True(Seen(-4, 0, -4.5f).Green < lawn.Green - 40);

        // The mat casts no shadow and stands still, so only its being switched off can tell the
        // kept picture to change here.
        mat.Active = false;
        Assert.True(Seen(8, 0, -4).Green > 150);

        // During a long rest, the picture for the first frames of a move is given back. The next move must make it anew.
        Rest();
        for (int i = 0; i < 120 && !_world.HasRestedForLong; i++) _window.PlayFrame();
        // One more frame is played after the long rest is reported, before the camera turns.
        _window.PlayFrame();
        _world.Camera.Heading += 20;
        Assert.True(Seen(-8, 4, -8) is { Blue: > 180, Red: < 120 });

        void Rest()
        {
            // 45 frames without a change must be enough for the renderer to report a sharp
            // picture.
            for (int i = 0; i < 45; i++) _window.PlayFrame();
            Assert.True(_world.Renderer!.IsSharp);
        }
    }

    [Fact]
    public void TheWorldStepsBackBehindMarksBrightThingsAndWindows()
    {
        _world.Add(new MeshNode(Cube) { TintA = new("FF2010"), LocalScale = new(3), LocalPosition = new(-6, 0, 0) });
        // Both cubes have the same tint and size and stand at equal distances from the origin, so
        // the difference in red comes from StaysBright.
        var held = _world.Add(new MeshNode(Cube) { TintA = new("FF2010"), LocalScale = new(3), LocalPosition = new(6, 0, 0), StaysBright = true });
        var grid = _world.Add(new TileGrid { Dimension = 4, LocalPosition = new(0, 0.1f, -14) });
        grid.Tiles[0] = TileMark.Blocked;
        grid.Tiles[15] = TileMark.Free;
        _world.Dimming = 1;

        Assert.True(Seen(6, 3, 0).Red > Seen(-6, 3, 0).Red + 40);
        // The grid is centred on x = 0 and z = -14. This point lies 9 units towards smaller x and
        // z, in the corner of tile 0, and the next one 9 units the other way, in that of tile 15.
        Assert.True(Seen(-9, 0, -23) is var blocked && blocked.Red > blocked.Green);
        Assert.True(Seen(9, 0, -5) is var free && free.Green > free.Red + 30);

        // Covers are kept by owner. After one of the two is taken away the world must stay black,
        // and it returns only with the last.
        _world.Cover(this);
        _world.Cover(held);
        _world.Uncover(this);
        Assert.Equal(SKColors.Black, Seen(0, 0, 0));
        _world.Uncover(held);
        Assert.NotEqual(SKColors.Black, Seen(0, 0, 0));
    }

    [Fact]
    public void AModelIsPhotographedWithoutAGround()
    {
        using var studio = new Studio(_window);
        var model = new MeshNode(Cube) { TintA = new("FF2010") };
        // If this child counted, the model would reach from x = -0.5 to 40.5 and the middle of the
        // picture would fall between the two cubes.
        model.Add(new MeshNode(Cube) { LocalPosition = new(40, 0, 0), Active = false }); // takes no room in the picture
        var photo = studio.Take(model, 64, 48);

        Assert.Equal(0, Opacity(1, 1));
        Assert.Equal(255, Opacity(32, 24));
        // Pixels holds four bytes for each pixel, row by row, with red first and opacity last. The
        // middle pixel (32, 24) starts at byte (24 * 64 + 32) * 4 = 6272.
        Assert.True(photo.Pixels[(24 * 64 + 32) * 4] > 100);

        int Opacity(int x, int y) => photo.Pixels[(y * 64 + x) * 4 + 3];
    }

    [Fact]
    public void APhotoLeavesOnTheGraphicsCardOnlyWhatTheWorldShows()
    {
        // Two Mesh objects from the same data, so that each has its own state on the card.
        Mesh built = new(Cube.Fine), forSale = new(Cube.Fine);
        _world.Add(new MeshNode(built));
        _window.PlayFrame();
        using var studio = new Studio(_window);
        studio.Take(new MeshNode(built), 64, 48);
        var photo = studio.Take(new MeshNode(forSale), 64, 48);

        Assert.True(built.IsOnCard);
        Assert.False(forSale.IsOnCard);
        // The mesh has left the card by now, so a second photo must load it again and come out the
        // same to the byte.
        Assert.Equal(photo.Pixels, studio.Take(new MeshNode(forSale), 64, 48).Pixels);
    }

    [Fact]
    public void AWorldOfItsOwnIsShownInTheInterface()
    {
        var root = _stage.Root.Add(new RootCanvas());
        using var overlay = new InterfaceOverlay(_window, root);
        _window.Overlay = overlay;
        var showcase = root.Add(new WorldView { Size = new(960, 540) });
        showcase.World.Camera.Distance = 12;
        showcase.World.Add(new MeshNode(Cube) { TintA = new("FF2010"), LocalScale = new(3) });

        // This point of the large world lies in the middle of the screen.
        var pivot = _world.Camera.Pivot;
        Assert.True(Seen(pivot.X, pivot.Y, pivot.Z) is var middle && middle.Red > middle.Green + 60, $"The middle is {middle}.");
        // This point lies outside the showcase, where the large world must still be visible.
        Assert.True(Seen(-20, 0, -20) is var lawn && lawn.Green > lawn.Red, $"The lawn is {lawn}.");
    }

    [Fact]
    public unsafe void AShowcaseThatIsDrawnInStripsHasNoSeams()
    {
        const int width = 320, height = 211; // the last strip is lower than the others
        var world = _stage.Root.Add(new WorldView()).World;
        world.Camera.Distance = 12;
        world.Add(new ShadowGround());
        world.Add(new MeshNode(Cube) { TintA = new("FF2010"), LocalScale = new(3), LocalRotation = Turn.Yaw(20) });
        var card = _window.Shaders.Card;
        // The renderer is built by hand for the showcase world, so the test disposes of it itself.
        var renderer = new WorldRenderer(world, _window.Shaders);
        using RenderTarget inStrips = new(card, width, height, depth: false), whole = new(card, width, height, depth: false);
        using var draft = new RenderTarget(card, 2 * width, 2 * height);

        renderer.DrawSmoothly(inStrips, Quality.High, 0);
        // The yardstick is one drawing at double size, 640 by 422, shrunk to 320 by 211. Quality
        // and the last argument match those of the strips, so a differing byte comes from the
        // strips.
        renderer.Draw(draft, 2 * width, 2 * height, Quality.High, 0);
        draft.ShrinkInto(whole, 0, height);
        Assert.Equal(PixelsOf(whole), PixelsOf(inStrips));
        renderer.Dispose();

        byte[] PixelsOf(RenderTarget picture)
        {
            // GetTexImage writes through a bare pointer and checks no length, so the array must
            // hold the whole picture: 320 * 211 * 4 = 270080 bytes.
            var pixels = new byte[width * height * 4];
            card.Bind(picture.Colour);
            fixed (byte* data = pixels) card.GetTexImage(TextureTarget.Texture2D, 0, PixelFormat.Rgba, PixelType.UnsignedByte, data);
            return pixels;
        }
    }

    public void Dispose()
    {
        // The window was built on the stage, so it goes first.
        _window?.Dispose();
        _stage.Dispose();
    }

    /// <summary>The colour of the pixel that shows a point of the world.</summary>
    SKColor Seen(float x, float y, float z)
    {
        _window.PlayFrame();
        _window.SavePicture(_file);
        using var picture = SKBitmap.Decode(_file);
        Assert.True(_world.Camera.TryGetViewport(new(x, y, z), out var at));
        // Viewport heights count upwards and picture rows downwards, hence 1 - Y. In a picture of
        // 640 by 360, the place (0.5, 0.75) is pixel (320, 90).
        return picture.GetPixel((int)(at.X * picture.Width), (int)((1 - at.Y) * picture.Height));
    }

    /// <summary>A cube on the ground, one unit high, all of it in the first tint.</summary>
    static readonly Mesh Cube = MakeCube();

    static Mesh MakeCube()
    {
        var vertices = new List<Vertex>();
        var indices = new List<int>();
        foreach (var outwards in new[] { Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ })
        {
            // Shifting the components gives a direction at right angles to the face. For +X, along
            // is +Z and across is -Y, and along × across points outwards again, which gives all
            // six faces the same winding.
            var along = new Vector3(outwards.Y, outwards.Z, outwards.X);
            var across = Vector3.Cross(outwards, along);
            int first = vertices.Count;
            foreach (var corner in new[] { -along - across, along - across, along + across, across - along })
                vertices.Add(new((outwards + corner) / 2 + Vector3.UnitY / 2, Packed(outwards), ~0u, 1 << 8));
            // Faces share no vertices, since each needs its own normal. Two triangles split the
            // four corners along the diagonal from the first to the third.
            indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }

        return new(new([.. vertices], [.. indices]));

        static uint Packed(Vector3 normal) => Part(normal.X) | Part(normal.Y) << 8 | Part(normal.Z) << 16;
        // The byte cast cuts off the sign bits that would otherwise spill into the other
        // components: -1 becomes -127 and then 0x81.
        static uint Part(float part) => (byte)(sbyte)(part * 127);
    }
}
