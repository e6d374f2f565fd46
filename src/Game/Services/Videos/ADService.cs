namespace Ostrevia.Game;

/// <summary>Shows a video for which the player is rewarded.</summary>
public interface IADService
{
    bool IsAvailable();

    void TryShowVideo(VideoRequest content, Action? onSuccess, Action? onFail);
}

/// <summary>What a video is watched for.</summary>
/// <param name="Entity">the item that it brings</param>
public sealed record VideoRequest(AdvPlace Place, Entity? Entity = null, int Count = 0)
{
    /// <summary>Who shows the video; the service fills it in for the analytics.</summary>
    public string NetworkName { get; set; } = "";
}

/// <summary>There is no video.</summary>
public sealed class StandInVideos : IADService, IADSButtonProvider
{
    public bool IsAvailable() => false;

    public void TryShowVideo(VideoRequest content, Action? onSuccess, Action? onFail) => onFail?.Invoke();

    public ADSButtonState GetState(AdvPlace place) => ADSButtonState.NotAvailable;

    public long GetCooldownTime(AdvPlace place) => 0;

    public long GetLimitOverTime() => 0;
}

public static class ADServiceRegister
{
    public static void AddADService(this ServicesSystem services) => services.Add<IADSButtonProvider>(services.Add<IADService, StandInVideos>());
}
