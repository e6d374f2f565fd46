using System.Runtime.InteropServices;

namespace Ostrevia.Game;

/// <summary>Reports each step of the start. Every event is sent at once, since the player may leave at any step.</summary>
public interface IAnalyticProfileLoginTable
{
    void EventInstall() => Report("install");
    void EventShowToS() => Report("show_tos");
    void EventReadToS() => Report("read_tos");
    void EventReadPolicy() => Report("read_policy");
    void EventAcceptToS() => Report("accept_tos");
    void EventLoginStart() => Report("login_start");

    /// <summary>Called at the end of the start, even when the start has failed.</summary>
    void EventLoginFinish() => Report("login_finish");

    /// <summary>Reports pauses. The clock announces them only after the game has loaded.</summary>
    void OnApplicationPauseEvent(bool isPaused) => Report(isPaused ? "fold" : "unfold");

    protected void Report(string action);
}

public sealed class AnalyticProfileLoginTable(IAnalytic analytic, IAnaliticNetworkTube upload, SettingsStore settings, ITimeService time, Stage stage)
    : IAnalyticProfileLoginTable
{
    void IAnalyticProfileLoginTable.Report(string action)
    {
        analytic.Add(
            PortTable.profile_login,
            ("firstLoginTime", settings.GetText(GameConst.FIRST_TIME_KEY, $"{time.NowUtcUnixTime}")),
            ("action", action),
            ("OS", RuntimeInformation.OSDescription),
            ("deviceName", RuntimeInformation.RuntimeIdentifier),
            ("deviceType", "Desktop"),
            ("attribution_id", settings.GetText(ProfileServiceInstaller.PLAYER_PREFS_GUID_KEY)),
            ("gpu", stage.Display.GraphicsCard),
            ("videoSetting", Analytic.QualityText(stage.Display.HasGraphicsCard)));
        upload.SendAll();
    }
}
