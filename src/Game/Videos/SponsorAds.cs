/*
 * Stands in for a video network with a delay and a window. The first-second event makes the source
 * ready, Load picks a shop after the delay, and Show uses that shop up. A shop in _sponsor is what
 * counts as a loaded video.
 */
namespace Ostrevia.Game;

/// <summary>
/// A source of videos that needs no network. Each video is a window that shows the poster of a shop for a few seconds. The shop is chosen at
/// random.
/// </summary>
public sealed class SponsorAds : IAdsProvider
{
    const float LoadingSeconds = 1.5f;

    readonly Stage _stage;
    readonly IDb _db;
    readonly IWindowQueueController _windows;
    readonly Func<SponsorCard, SponsorWindowModel> _makeModel;
    Entity? _sponsor;
    bool _isInitialized;
    bool _isLoading;

    public SponsorAds(Stage stage, IDb db, ITimeService time, IWindowQueueController windows, Func<SponsorCard, SponsorWindowModel> makeModel)
    {
        _stage = stage;
        _db = db;
        _windows = windows;
        _makeModel = makeModel;
        time.OnFirstSecondEvent += () =>
        {
            // Set before the event, because the handler in ADSProxy asks IsInitialized at once and
            // would pass over this source.
            _isInitialized = true;
            AdsReadyEvent.CallEach();
        };
    }

    public event Action? AdsReadyEvent;

    public string NetworkName => "sponsor";

    public bool IsInitialized() => _isInitialized;

    public bool IsLoaded() => _sponsor is not null;

    public void Load()
    {
        // ADSProxy calls Load at every check, so without this guard the delays would pile up.
        if (_isLoading || IsLoaded()) return;
        _isLoading = true;
        _stage.Tweens.Call(LoadingSeconds, () =>
        {
            _isLoading = false;
            var shops = _db.GetEntitiesByTagId(GameConst.COMMERCIAL_TAG_ID);
            // Without shops this stays null, and a later Load tries again.
            _sponsor = shops.Count > 0 ? shops.Random(_stage.Random) : null;
        });
    }

    public void Show(Action onSuccess, Action<string> onFailure)
    {
        var card = new SponsorCard(_sponsor!, wasWatched =>
        {
            Load();
            if (wasWatched) onSuccess();
            else onFailure("SKIPPED");
        });
        // The card already holds the shop. Clearing the field lets the Load in the callback get
        // past its guard.
        _sponsor = null;
        _windows.Show<SponsorWindow, SponsorWindowModel, SponsorWindowViewModel>(_makeModel(card));
    }
}
