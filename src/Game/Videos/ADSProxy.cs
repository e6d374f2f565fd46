namespace Ostrevia.Game;

/// <summary>A source of videos. It loads one video at a time.</summary>
public interface IAdsProvider
{
    /// <summary>Raised once, when the source is ready. Its first video may still have to be loaded.</summary>
    event Action AdsReadyEvent;

    string NetworkName { get; }

    bool IsInitialized();
    bool IsLoaded();

    /// <summary>Loads a video. Nothing happens while a video is loading or ready.</summary>
    void Load();

    /// <summary>Shows the video, and then calls exactly one of the two callbacks. The callback for a failure gets the reason.</summary>
    void Show(Action onSuccess, Action<string> onFailure);
}

/// <summary>Uses the first source that has a video ready.</summary>
public sealed class ADSProxy
{
    readonly IAdsProvider[] _providers;

    public ADSProxy(params IAdsProvider[] providers)
    {
        _providers = providers;
        foreach (var provider in providers)
        {
            provider.AdsReadyEvent += () =>
            {
                TryToSwitchCurrentAdsProvider();
                AdsReadyEvent.CallEach(provider.NetworkName);
            };
        }
    }

    public event Action<string>? AdsReadyEvent;

    public IAdsProvider? CurrentAdsProvider { get; private set; }

    public string GetNetworkName() => CurrentAdsProvider?.NetworkName ?? "none";

    /// <summary>Whether a source of videos is ready. Its next video may still be loading.</summary>
    public bool IsReady() => Array.Exists(_providers, provider => provider.IsInitialized());

    public bool IsLoaded()
    {
        TryToSwitchCurrentAdsProvider();
        return CurrentAdsProvider is not null;
    }

    public void ShowVideo(Action onSuccess, Action<string> onFailure)
    {
        if (IsLoaded()) CurrentAdsProvider!.Show(onSuccess, onFailure);
        else onFailure(IsReady() ? "Ads isn't loaded." : "Ads isn't ready.");
    }

    void TryToSwitchCurrentAdsProvider() => CurrentAdsProvider = Array.Find(_providers, CheckLoadedAdsProvider);

    static bool CheckLoadedAdsProvider(IAdsProvider provider)
    {
        if (!provider.IsInitialized()) return false;
        provider.Load();
        return provider.IsLoaded();
    }
}
