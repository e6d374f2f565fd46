using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Leaves a friend's city for the player's own.</summary>
public sealed record GoBack;

/// <summary>Shows another player's city in place of the own one. A request that comes while the player travels is dropped.</summary>
public interface IVisitService
{
    event Action<ClickTransportData> TransportClicked;
    event Action OnVisitFriend;
    event Action OnReturnHome;

    /// <summary>From the moment at which that player's city is accepted, until the own one is back.</summary>
    FriendInfo? CurrentFriend { get; }

    bool IsVisiting { get; }
    IVisitCountSystem VisitCount { get; }
    IClickTransportSystem ClickTransport { get; }

    /// <summary>A city that cannot be had leaves the player where he is, one that cannot be shown takes him home; a popup tells him.</summary>
    /// <param name="onSuccess">the city is accepted, and the journey begins</param>
    Task GoToPlayer(FriendInfo friendInfo, Action? onSuccess = null, Action? onLoadingComplete = null);

    Task GoBack();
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
        if (!isWhole) messages.SendMessage(new OkPopupKeyMessage("text_coming_soon"));
        OnReturnHome.CallEach();
    }

    async Task<bool> LoadOwn(ILoadingQueue queue)
    {
        bool isWhole = await mapSwitcher.LoadOwn(queue);
        CurrentFriend = null;
        camera.ReturnHome();
        return isWhole;
    }

    /// <summary>The cities are swapped behind the loading screen; should that be in use, in plain view.</summary>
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

/// <summary>Keeps the camera within the city that is shown, and brings it back to where the player has left the own one.</summary>
public sealed class VisitCamera(ICameraSystem camera, CameraBounds bounds, IFocusProvider focus, IMapObjectSystem mapObjects)
{
    /// <summary>From closer by, the player would arrive to a single aircraft and overlook the others.</summary>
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
