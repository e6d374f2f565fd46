namespace Ostrevia.Game;

public enum ADSButtonState { NotAvailable = 0, Loading = 1, Available = 2, OnCooldown = 3, LimitOver = 5 }

/// <summary>Tells the button of a video what to show.</summary>
public interface IADSButtonProvider
{
    ADSButtonState GetState(AdvPlace place);

    /// <summary>Returns the unix time at which this place offers a video again.</summary>
    long GetCooldownTime(AdvPlace place);

    /// <summary>Returns the unix time at which the game begins to count the videos of a new day.</summary>
    long GetLimitOverTime();

    void TryShowVideo(VideoRequest content, Action? onSuccess, Action? onFail);
}

public sealed class ADSButtonProvider(IADService videos, ADSProxy proxy, ADSCooldownController cooldowns, ADSLimitController limits) : IADSButtonProvider
{
    public ADSButtonState GetState(AdvPlace place)
    {
        if (!videos.IsAvailable()) return ADSButtonState.NotAvailable;
        if (cooldowns.IsOnCooldown(place)) return ADSButtonState.OnCooldown;
        return proxy.IsLoaded() ? ADSButtonState.Available : ADSButtonState.Loading;
    }

    public long GetCooldownTime(AdvPlace place) => cooldowns.GetCooldownTime(place);

    public long GetLimitOverTime() => limits.NextResetTime;

    public void TryShowVideo(VideoRequest content, Action? onSuccess, Action? onFail) => videos.TryShowVideo(content, onSuccess, onFail);
}
