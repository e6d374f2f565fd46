using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Takes the player back from another player's city to his own.</summary>
public sealed record GoBack;

/// <summary>Shows another player's city in the place of the player's own. Requests while the player is travelling are dropped.</summary>
public interface IVisitService
{
    event Action<ClickTransportData> TransportClicked;
    event Action OnVisitFriend;
    event Action OnReturnHome;

    /// <summary>
    /// The person whose city is shown. The value is set when the data of that city has been loaded, and becomes null when the player's own city
    /// is back.
    /// </summary>
    FriendInfo? CurrentFriend { get; }

    bool IsVisiting { get; }

    /// <summary>
    /// Takes the player to a city. If the city cannot be loaded, he stays where he is. If it cannot be shown, he comes home. In both cases a
    /// popup says so.
    /// </summary>
    /// <param name="onSuccess">is called when the data of the city has been loaded and the journey begins</param>
    Task GoToPlayer(FriendInfo friendInfo, Action? onSuccess = null, Action? onLoadingComplete = null);

    Task GoBack();

    // Nothing in the game uses the members below.
    IVisitCountSystem VisitCount { get; }
    IClickTransportSystem ClickTransport { get; }
}

public sealed class VisitService(
    FriendCities cities,
    ILoadingService loadingService,
    IMainScene mainScene,
    ITimeService time,
    IVisitMapSwitcher mapSwitcher,
    IMessageService messages,
    IClickTransportSystem clickTransport,
    IVisitCountSystem visitCount,
    VisitCamera camera) : IVisitService
{
    bool _inProgress;

    public event Action<ClickTransportData>? TransportClicked;
    public event Action? OnVisitFriend;
    public event Action? OnReturnHome;

    public FriendInfo? CurrentFriend { get; private set; }
    public bool IsVisiting => CurrentFriend is not null;
    public IVisitCountSystem VisitCount => visitCount;
    public IClickTransportSystem ClickTransport => clickTransport;

    public void Listen()
    {
        messages.AddListener<GoBack>(async _ => await GoBack());
        messages.AddListener<GoToFriend>(async message => await GoToPlayer(message.Info, message.OnSuccess, message.OnLoadingComplete));
        clickTransport.TransportClicked += click => TransportClicked.CallEach(new ClickTransportData(CurrentFriend!, click.GuestID));
        time.OnChangeDay += _ => visitCount.Reset();
        time.OnFirstSecondEvent += visitCount.Reset;
    }

    public async Task GoToPlayer(FriendInfo friendInfo, Action? onSuccess = null, Action? onLoadingComplete = null)
    {
        if (_inProgress) return;
        _inProgress = true;
        if (await cities.Fetch(friendInfo) is not { } city)
        {
            _inProgress = false;
            return;
        }

        if (!IsVisiting) camera.RememberHome();
        CurrentFriend = friendInfo;
        onSuccess.CallEach();
        await Travel(async queue =>
        {
            if (await mapSwitcher.LoadMap(city, queue)) camera.EnterCity(city);
            else await LoadOwn(queue);
        });

        _inProgress = false;
        if (IsVisiting)
        {
            onLoadingComplete.CallEach();
            OnVisitFriend.CallEach();
        }
        else
        {
            messages.SendMessage(FriendCities.VisitFailed);
            OnReturnHome.CallEach();
        }
    }

    public async Task GoBack()
    {
        if (_inProgress || !IsVisiting) return;
        _inProgress = true;
        bool isWhole = false;
        await Travel(async queue => isWhole = await LoadOwn(queue));
        _inProgress = false;
        if (!isWhole) messages.SendMessage(new OkPopupKeyMessage(GameConst.KEY_COMING_SOON));
        OnReturnHome.CallEach();
    }

    async Task<bool> LoadOwn(ILoadingQueue queue)
    {
        bool isWhole = await mapSwitcher.LoadOwn(queue);
        CurrentFriend = null;
        camera.ReturnHome();
        return isWhole;
    }

    /// <summary>
    /// Replaces the city behind the loading screen. If the loading screen is just fading in for something else, it cannot be used, and the
    /// player sees how the city changes.
    /// </summary>
    async Task Travel(Func<ILoadingQueue, Task> swap)
    {
        var queue = new LoadingQueue(time);
        queue.Enqueue(this);
        bool isCovered = TryBlock(queue);
        if (isCovered) await loadingService.Blocked();
        await swap(queue);
        queue.Dequeue(this);
        if (!isCovered) return;

        await loadingService.BlockLoading();
        loadingService.LoadingComplete();
    }

    bool TryBlock(LoadingQueue queue)
    {
        try
        {
            loadingService.Block(new GameLoading(time, queue), mainScene.GameLoader);
            return true;
        }
        catch (InvalidOperationException refusal)
        {
            Log.Warning(refusal.Message);
            return false;
        }
    }
}

/// <summary>
/// Keeps the camera within the city that is shown. After the visit, the camera returns to the place that the player saw last in his own city.
/// </summary>
public sealed class VisitCamera(ICameraSystem camera, CameraBounds bounds, IFocusProvider focus, IMapObjectSystem mapObjects)
{
    /// <summary>
    /// The smallest distance of the camera when the player arrives, in units. From a shorter distance he would see a single aircraft and
    /// overlook the others.
    /// </summary>
    const float LeastArrivalDistance = 140;

    (Vector3 Pivot, float Distance, float Heading, float Tilt) _home;

    public void RememberHome() => _home = (camera.Camera.Pivot, camera.Camera.Distance, camera.Camera.Heading, camera.Camera.Tilt);

    public void EnterCity(PlayerMapData city)
    {
        bounds.RecalculateBounds(city.Map.Buildings.Select(building => building.Position.ToVector3()));
        camera.Camera.Distance = Math.Max(camera.Camera.Distance, LeastArrivalDistance);
        LookAt(GameConst.GuestCameraPosition);
    }

    public void ReturnHome()
    {
        bounds.RecalculateBounds(mapObjects.Buildings.Select(building => building.MapObject).OfType<MapObject>());
        camera.Camera.Distance = _home.Distance;
        camera.Camera.Heading = _home.Heading;
        camera.Camera.Tilt = _home.Tilt;
        LookAt(_home.Pivot);
    }

    void LookAt(Vector3 place)
    {
        focus.ClearTarget();
        camera.Focus(place);
    }
}
