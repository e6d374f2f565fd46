/*
 * Runs the README's first program in a real window and compares its lines with this source. Both
 * texts are read as resources of the test assembly. Tests of the "window" collection do not run
 * beside each other.
 */
using SkiaSharp;

namespace Ostrevia.Engine.Tests;

/// <summary>The engine's README begins with a program. Its lines stand here too, so that they are compiled and run.</summary>
[Collection("window")]
public sealed class ReadmeTests
{
    [Fact]
    public void TheFirstProgramOpensAWindowWithAWord()
    {
        Assert.SkipWhen(OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")), "There is no screen.");
        using var stage = new Stage();
        using var window = new GameWindow(stage, "My first window");
        var screen = stage.Root.Add(new RootCanvas());
        using var overlay = new InterfaceOverlay(window, screen);
        window.Overlay = overlay;
        screen.Add(new Label("Hello", new TextStyle(96) { Colour = Colour.White }));
        // Not part of the README: it ends the program after a moment, so that Run returns and the
        // picture can be taken.
        stage.Tweens.Call(0.1f, () => stage.Quit());
        window.Run();

        string file = Path.GetTempFileName();
        window.SavePicture(file);
        using var picture = SKBitmap.Decode(file);
        Assert.Contains(SKColors.White, picture.Pixels);
    }

    [Fact]
    public void TheReadmeShowsTheseLines()
    {
        string[] program = [.. Read("README.md").SkipWhile(line => line != "```csharp").Skip(1).TakeWhile(line => line != "```")];
        string[] test = [.. Read("ReadmeTests.cs").Select(line => line.Trim())];
        Assert.Equal(7, program.Length);
        // Keeps the lines of this source that also occur in the program. Each must stand here
        // exactly once, in the same order and apart from indentation letter for letter, so a
        // repeated line breaks the test.
        Assert.Equal(program, test.Where(program.Contains));
    }

    static IEnumerable<string> Read(string file)
    {
        using var text = new StreamReader(typeof(ReadmeTests).Assembly.GetManifestResourceStream(file)!);
        return text.ReadToEnd().ReplaceLineEndings("\n").Split('\n');
    }
}
