/*
 * Checks which drawing quality a player gets at the start. Resolve runs the resolver on a Stage
 * whose frames last as long as a computer of the given speed would need, so no real speed is
 * measured.
 */
namespace Ostrevia.Game.Tests;

public class QualityTests
{
    readonly Stage _stage = new();
    readonly SettingsStorageV1 _settings = new() { HdEnabled = true };

    /// <summary>
    /// The two close rows put the limit between 37.4 and 37.6 frames per second. Low quality also
    /// turns off the advanced animations, but the frame rate stays at 60.
    /// </summary>
    [Theory]
    [InlineData(60, Quality.High)]
    [InlineData(37.6f, Quality.High)]
    [InlineData(37.4f, Quality.Low)]
    public void ANewPlayerGetsWhatTheComputerCanDraw(float framesPerSecond, Quality expected)
    {
        var resolver = Resolve(firstTime: true, framesPerSecond);
        Assert.Equal(expected, _stage.Display.Quality);
        Assert.Equal(
            (expected is Quality.High, expected is not Quality.High, false),
            (_settings.HdEnabled, _settings.AdvancedAnimationsDisabled, _settings.FPS60Disabled));
        Assert.Equal(expected.ToString().ToLowerInvariant(), resolver.AnalyticAnalyzeResult);
        Assert.Equal(60, _stage.Display.FrameRate);
    }

    [Fact]
    public void LaterTheOwnChoiceStands()
    {
        _settings.HdEnabled = false;
        _settings.FPS60Disabled = true;
        // The computer is fast enough for high quality, but past the first start nothing is
        // analysed and the saved settings apply.
        var resolver = Resolve(firstTime: false, 60);
        Assert.Equal((Quality.Low, 30, ""), (_stage.Display.Quality, _stage.Display.FrameRate, resolver.AnalyticAnalyzeResult));
    }

    DefaultQualityResolutionResolver Resolve(bool firstTime, float framesPerSecond)
    {
        var resolver = new DefaultQualityResolutionResolver(_stage, new QualityService(_stage.Display, _settings), new() { FirstTime = firstTime });
        _stage.RunUntilDone(resolver.Resolve, frame: 1 / framesPerSecond);
        return resolver;
    }
}
