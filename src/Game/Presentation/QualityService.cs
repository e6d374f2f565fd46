namespace Ostrevia.Game;

/// <summary>The settings that decide how much the computer has to draw. They are saved with the city, and take effect at once.</summary>
public interface IQualityService
{
    bool IsHD { get; }
    bool Is60FPS { get; }

    /// <summary>Whether rewards and chests are celebrated with long scenes.</summary>
    bool IsAdvancedAnimations { get; }

    Task SetLowResAsync();
    Task SetHighResAsync();

    /// <summary>Chooses 60 frames a second, or half as many to spare the battery.</summary>
    void Set60FPS(bool is60FPS);

    void SetAdvancedAnimations(bool isAdvancedAnimations);
}

public sealed class QualityService(Display display, SettingsStorageV1 storage) : IQualityService
{
    public bool IsHD => storage.HdEnabled;
    public bool Is60FPS => !storage.FPS60Disabled;
    public bool IsAdvancedAnimations => !storage.AdvancedAnimationsDisabled;

    public Task SetLowResAsync() => SetResolution(false);
    public Task SetHighResAsync() => SetResolution(true);

    public void Set60FPS(bool is60FPS)
    {
        storage.FPS60Disabled = !is60FPS;
        storage.SetDirty();
        display.FrameRate = is60FPS ? 60 : 30;
    }

    public void SetAdvancedAnimations(bool isAdvancedAnimations)
    {
        storage.AdvancedAnimationsDisabled = !isAdvancedAnimations;
        storage.SetDirty();
    }

    Task SetResolution(bool isHD)
    {
        storage.HdEnabled = isHD;
        storage.SetDirty();
        display.Quality = isHD ? Quality.High : Quality.Low;
        return Task.CompletedTask;
    }
}

/// <summary>Chooses the quality at the start of the game, while the loading screen still covers the city.</summary>
public interface IDefaultQualityResolutionResolver
{
    /// <summary>The quality that was chosen for this computer, "high" or "low". Empty when the saved quality was kept.</summary>
    string AnalyticAnalyzeResult { get; }

    Task Resolve();
}

/// <summary>
/// Measures how fast the computer draws, and sets the quality accordingly. A computer without a graphics card gets low quality without being
/// measured. The quality is chosen anew at each start until the first tutorial is over. After that, the saved quality is kept.
/// </summary>
public sealed class DefaultQualityResolutionResolver(Stage stage, IQualityService quality, ProfileIdV1 profile) : IDefaultQualityResolutionResolver
{
    const int SKIP_FRAME_COUNT = 8, ANALYZE_FRAME_COUNT = 15;
    const float HIGH_RES_AVERAGE_FPS = 40;

    public string AnalyticAnalyzeResult { get; private set; } = "";

    public async Task Resolve()
    {
        bool isHigh = quality.IsHD;
        if (profile.FirstTime)
        {
            isHigh = stage.Display.HasGraphicsCard && await IsFast();
            AnalyticAnalyzeResult = isHigh ? "high" : "low";
            quality.SetAdvancedAnimations(isHigh);
            quality.Set60FPS(true);
        }

        await (isHigh ? quality.SetHighResAsync() : quality.SetLowResAsync());
        quality.Set60FPS(quality.Is60FPS);
    }

    /// <summary>
    /// Adds up the frame rates of 16 frames, and divides by 15. So a computer with an even 37.5 frames a second just reaches the limit of 40.
    /// </summary>
    async Task<bool> IsFast()
    {
        for (int i = 0; i < SKIP_FRAME_COUNT; i++) await stage.Tasks.NextFrame();
        float sum = 1 / stage.RealFrameSeconds;
        for (int i = 0; i < ANALYZE_FRAME_COUNT; i++)
        {
            await stage.Tasks.NextFrame();
            sum += 1 / stage.RealFrameSeconds;
        }

        return sum / ANALYZE_FRAME_COUNT >= HIGH_RES_AVERAGE_FPS;
    }
}

public static class QualityInstaller
{
    public static void AddQualityService(this ServicesSystem services) => services.Add<IQualityService>(
        new QualityService(services.Get<Stage>().Display, services.Get<IProfileService>().GetProfile().GetContainer<SettingsStorageV1>()));

    public static void AddDefaultQualityResolutionResolver(
        this ServicesSystem services) => services.Add<IDefaultQualityResolutionResolver, DefaultQualityResolutionResolver>();
}
