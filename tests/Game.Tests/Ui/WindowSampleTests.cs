/*
 * Shows the samples of the gallery in a played game and has a LayoutCheck look for faults in them.
 * A reflection test compares the samples with the window classes, so a window that nobody sampled
 * is noticed. The last test feeds the check faulty views on a bare stage, to prove that it does
 * report them.
 */
using Ostrevia.Gallery;

namespace Ostrevia.Game.Tests;

public sealed class WindowSampleTests
{
    /// <summary>A wide and a tall screen, in pixels. All other screens of 16:9 have the layout of the one that the game starts on.</summary>
    static readonly (int Width, int Height)[] OtherScreens = [(2560, 1080), (1024, 768)];

    /// <summary>The names of the samples. The variable SAMPLES narrows them down, as the words of the gallery do.</summary>
    public static TheoryData<string> Names =>
        [.. WindowSample.Matching(Environment.GetEnvironmentVariable("SAMPLES")?.Split(' ') ?? []).Select(sample => sample.Name)];

    [Fact]
    public void EveryWindowHasASample()
    {
        // Abstract bases are left out. Types are matched exactly, so a subclass of a sampled
        // window needs a sample of its own.
        var windows = typeof(WindowView).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(WindowView)) && !type.IsAbstract);
        Assert.Empty(windows.Except(WindowSample.All.Select(sample => sample.Window)));
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void AWindowCanBeReadInAnyLanguageOnAnyScreen(string name)
    {
        using var game = PlayedGame.Start();
        var sample = WindowSample.All.Single(sample => sample.Name == name);
        var check = new LayoutCheck(sample.Show(game), game.Hands);
        // A sample without a window class only has to be shown without an exception.
        if (sample.Window is null) return;

        AssertRight("As it is");
        // Lengthened once, before the loop, so both other screens are checked with the long texts
        // too.
        check.LengthenTexts();
        AssertRight("With long texts");
        foreach (var (width, height) in OtherScreens)
        {
            game.Hands.Resize(width, height);
            game.Settle();
            AssertRight($"With long texts at {width} x {height}");
        }

        void AssertRight(string state)
        {
            if (check.FindFaults() is [_, ..] faults) Assert.Fail($"{state}:\n{string.Join('\n', faults)}");
        }
    }

    [Fact]
    public void TheCheckFindsEachKindOfFault()
    {
        using var windows = new WindowStage();
        var window = windows.Overlay.WindowsParent.Add(new View { Inset = 0 });
        window.Add(
            new Label("btn_lost") { Size = new(200, 40) },
            new Label("Above") { Size = new(200, 40) },
            new Label("Far too long for its room") { Size = new(40, 10), Position = new(0, 200) },
            new Label("Outside") { At = Corner.Left, Size = new(200, 40), Position = new(-100, 0) },
            new Image { Size = new(60), Position = new(0, -200) });
        windows.Hands.Wait(0.1f);
        // Assert.Collection wants exactly five faults in this order, so an extra one fails as
        // well. The first two labels share size and place, which makes one lie over the other.
        Assert.Collection(
            new LayoutCheck(window, windows.Hands).FindFaults(),
            fault => Assert.Contains("is a key", fault),
            fault => Assert.Contains("lies over", fault),
            fault => Assert.Contains("is only", fault),
            fault => Assert.Contains("is cut off", fault),
            fault => Assert.Contains("is empty", fault));
    }
}
