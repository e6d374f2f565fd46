/*
 * Tests the painter without a graphics card: it gets a fake texture store that merely counts, and
 * its quads are read directly from memory. The constructor begins a frame of 1920 by 1080 at one
 * pixel per point, and tests that need other conditions begin their own. DrawScreen is the typical
 * load of cards, buttons and labels. Many tests compare Written before and after, because a rise
 * means that something was painted afresh instead of taken from a kept texture.
 */
using System.Numerics;
using SkiaSharp;

namespace Ostrevia.Engine.Tests;

public class PainterTests
{
    readonly Textures _textures = new();
    readonly Painter _painter;

    public PainterTests()
    {
        _painter = new Painter(_textures);
        Begin();
    }

    [Fact]
    public void WhatLeavesTheClipIsCutWithItsPicture()
    {
        _painter.ClipTo(new(100, 100, 50, 50));
        _painter.Draw(PlainPicture.White, new(120, 120, 100, 100));
        _painter.Draw(PlainPicture.White, new(300, 300, 100, 100));

        var corners = _painter.Quads.Vertices.ToArray();
        // The second picture lies wholly outside the clip and leaves no corners at all.
        Assert.Equal(4, corners.Length);
        Assert.Equal(new Vector2(120, 120), Least(corners, corner => corner.Position));
        Assert.Equal(new Vector2(150, 150), Most(corners, corner => corner.Position));
        // The texture is cut along with the shape: 30 of 100 points remain visible, so the
        // coordinates span 30 and are not squeezed.
        Assert.Equal(30 / 2048f, Most(corners, corner => corner.Texture).X - Least(corners, corner => corner.Texture).X, 1e-5f);
    }

    [Theory]
    [InlineData(0.25f, 0.25f)]
    [InlineData(0.6f, 0.6f)]
    [InlineData(1, 1)]
    public void ARingCoversItsPart(float part, float expected)
    {
        _painter.Draw(PlainPicture.White, new(100, 100, 80, 80), fill: Fill.Ring(part));
        float area = 0;
        for (int i = 0; i < _painter.Quads.Vertices.Length; i += 4)
        {
            var quad = _painter.Quads.Vertices.Slice(i, 4);
            // The shoelace formula adds up twice the signed area, hence the halving below. The
            // full square is 80 * 80 = 6400, so a quarter ring should give 1600.
            for (int k = 0; k < 4; k++) area += quad[k].Position.X * quad[(k + 1) % 4].Position.Y - quad[k].Position.Y * quad[(k + 1) % 4].Position.X;
        }

        // A hand that stands aslant cuts a little more or less off a square than off a circle.
        Assert.Equal(expected, MathF.Abs(area) / 2 / 6400, 0.02f);
    }

    [Fact]
    public void AWholeScreenIsAHandfulOfDrawCalls()
    {
        DrawScreen();
        // 120 drawings share their textures and end up in three batches at most.
        Assert.InRange(_painter.Quads.BatchCount, 1, 3);
        Assert.True(_painter.Quads.Vertices.Length > 4000);
    }

    [Fact]
    public void ASecondFramePaintsAndAllocatesNothing()
    {
        // The first rounds paint the textures and let the buffers grow; after them a frame must be
        // free.
        for (int i = 0; i < 3; i++) DrawScreen();
        int written = _textures.Written;
        long before = GC.GetAllocatedBytesForCurrentThread();
        DrawScreen();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(written, _textures.Written);
    }

    [Fact]
    public void AnOpeningWindowPaintsItsLettersButAFewTimes()
    {
        var text = new TextBlock("Opening", new TextStyle(30));
        for (int i = 1; i <= 60; i++)
        {
            Begin();
            _painter.Pose = Matrix3x2.CreateScale(i / 60f);
            _painter.Draw(text, new(400, 400));
        }

        // Painting the 7 letters at each of the 60 sizes would take 420 writes; at most 6 for each
        // letter are allowed.
        Assert.InRange(_textures.Written, 7, 7 * 6);
    }

    [Fact]
    public void ASmallCardIsNotPaintedLikeALargeOneThatHasShrunk()
    {
        _painter.Pose = Matrix3x2.CreateScale(0.5f);
        _painter.Draw(Cards.Frame(Rarity.Rare), new(100, 100, 200, 200));
        _painter.Pose = Matrix3x2.Identity;
        _painter.Draw(Cards.Frame(Rarity.Rare), new(100, 100, 100, 100));
        // Both cards cover 100 by 100 pixels, but one is 200 points at half scale. Size in pixels
        // alone must therefore not decide which painting is reused.
        Assert.Equal(2, _textures.Written);
    }

    [Fact]
    public void OfTooManyPaintingsThoseGoThatAreNoLongerShown()
    {
        // Heights from 1080 down to 1061 make each sky a painting of its own.
        for (int i = 0; i < 20; i++) _painter.Draw(Backdrops.Sky, new(0, 0, 1920, 1080 - i));
        int kept = _textures.Kept;
        for (int i = 0; i < 700; i++) DrawScreen();
        int written = _textures.Written;
        DrawScreen();
        Assert.InRange(_textures.Kept, 1, kept / 2);
        // Dropping old paintings must spare those that the screen still shows, or this frame would
        // have to paint again.
        Assert.Equal(written, _textures.Written);
    }

    [Fact]
    public void AWindowThatIsBeingPulledLargerPaintsAgainOnlyAtTheEnd()
    {
        DrawScreen();
        DrawScreen(1.01f);
        int written = _textures.Written;
        // The scale differs in each of these frames, so the old paintings are stretched instead of
        // painted anew.
        for (int i = 1; i <= 30; i++) DrawScreen(1 + i / 60f);
        Assert.Equal(written, _textures.Written);
        // Once the scale holds still the painter catches up, with no more writes than it needed
        // before the pulling.
        for (int i = 0; i < 20; i++) DrawScreen(1.5f);
        Assert.InRange(_textures.Written, written + 1, 2 * written);
    }

    [Fact]
    public void CardsBesideTheScreenAreNotPainted()
    {
        // The screen ends at 1920, so both drawings lie beyond its right edge.
        _painter.Draw(Backgrounds.Paper(), new(2200, 100, 300, 200));
        _painter.Draw(_label, new(2200, 200));
        Assert.Equal(0, _textures.Written);
    }

    [Fact]
    public void AFrameDoesNotWaitForTheModelOfANewPicture()
    {
        using var isMade = new ManualResetEventSlim();
        var model = new ModelPicture(() =>
        {
            // The model cannot be finished before the test allows it. A Draw that waited for it
            // would hang here.
            isMade.Wait();
            return new Node3D();
        });
        var card = Scenery.Of(model, SkyColour.Blue);

        _painter.Begin(new(1920, 1080), 1, mayPutOff: true);
        _painter.Draw(card, new(100, 100, 80, 80));
        // Released before the check, so that a failure does not leave the builder waiting.
        isMade.Set();
        Assert.Equal(0, _textures.Written);

        // MakeAhead is asked again and again until the model is ready; then the same card can be
        // painted.
        Assert.True(SpinWait.SpinUntil(() => model.MakeAhead().IsCompleted, TimeSpan.FromSeconds(30)));
        _painter.Draw(card, new(100, 100, 80, 80));
        Assert.Equal(1, _textures.Written);
    }

    [Fact]
    public void OnlyAModelThatComesIntoViewWaitsForItsPhoto()
    {
        ModelPicture[] models = [new(() => new Node3D()), new(() => new Node3D())];
        MakeModels();

        // Two models are new and one photo is taken in each frame, so the second follows a frame
        // later and the third frame has nothing to do.
        Assert.Equal(1, DrawModels(80));
        Assert.Equal(1, DrawModels(80));
        Assert.Equal(0, DrawModels(80));
        // Both were shown in the last frame, so their larger photos are not put off and come
        // together.
        Assert.Equal(2, DrawModels(160));

        // A frame that draws neither takes both out of view, so afterwards they count as newcomers
        // and again take turns.
        _painter.Begin(new(1920, 1080), 1, mayPutOff: true);
        MakeModels();
        Assert.Equal(1, DrawModels(240));

        void MakeModels() => Assert.True(SpinWait.SpinUntil(() => models.All(model => model.MakeAhead().IsCompleted), TimeSpan.FromSeconds(30)));

        int DrawModels(float size)
        {
            int written = _textures.Written;
            _painter.Begin(new(1920, 1080), 1, mayPutOff: true);
            foreach (var model in models) _painter.Draw(model, new(100, 100, size, size));
            return _textures.Written - written;
        }
    }

    /// <summary>
    /// Kept in a field, so that drawing it again allocates no new text.
    /// </summary>
    readonly TextBlock _label = new("Skylark 20 has landed", new TextStyle(23) { Shadow = Palette.Shade });

    /// <summary>
    /// The last card ends at 39 * 40 + 300 = 1860, so the whole row is on the screen and nothing is
    /// skipped.
    /// </summary>
    void DrawScreen(float pixelsPerPoint = 1)
    {
        _painter.Begin(new(1920, 1080), pixelsPerPoint, mayPutOff: true);
        for (int i = 0; i < 40; i++)
        {
            _painter.Draw(Backgrounds.Paper(), new(i * 40, 100, 300, 200));
            _painter.Draw(ButtonFaces.Of((ButtonColour)(i % 6)).Normal, new(i * 40, 120, 200, 58));
            _painter.Draw(_label, new(i * 40, 200));
        }
    }

    /// <summary>
    /// Without mayPutOff, unlike DrawScreen.
    /// </summary>
    void Begin() => _painter.Begin(new(1920, 1080), 1);

    static Vector2 Least(QuadVertex[] corners, Func<QuadVertex, Vector2> of) => corners.Select(of).Aggregate(Vector2.Min);
    static Vector2 Most(QuadVertex[] corners, Func<QuadVertex, Vector2> of) => corners.Select(of).Aggregate(Vector2.Max);

    /// <summary>
    /// Stands in for the graphics card and ignores the pixels. Kept rises with Create and falls
    /// with Drop, while Written only grows; handles start at 1.
    /// </summary>
    sealed class Textures : ITextures
    {
        public int Written { get; private set; }
        public int Kept { get; private set; }

        int _last;

        public int Create(int width, int height)
        {
            Kept++;
            return ++_last;
        }

        public void Write(int texture, int x, int y, SKBitmap pixels) => Written++;
        public void Drop(int texture) => Kept--;
    }
}
