namespace Ostrevia.Game;

/// <summary>Turns what happens in the game into notifications, and takes back those that have lost their point.</summary>
public sealed class NotificationSources(
    ServicesSystem services,
    IInGameNotificationsService notifications,
    IHUDController hud,
    ProfileIdV1 profile,
    ITimeService time,
    GameState state)
{
    /// <summary>The aircraft models and tenders whose trips ended while the player was away, and that have been announced since.</summary>
    readonly HashSet<Entity> _announcedSinceReturn = [];

    long _playerReturnedAt;

    public void Listen()
    {
        ListenToBuildings();
        ListenToVehicles();
        ListenToQuests();
        ListenToRewards();
        ListenToEvents();
    }

    void Add<T>(params object[] extra) where T : INotificationProvider => notifications.AddNotification(services.New<T>(extra));

    /// <summary>For what the player brings about himself. What time brings about, while he is away too, is always news.</summary>
    void AddDeed<T>(params object[] extra) where T : INotificationProvider
    {
        if (!state.IsRestoring) Add<T>(extra);
    }

    void ListenToBuildings()
    {
        services.Get<IConstructionBuildingSystem>().OnConstructionEnd += OnBuilt;
        services.Get<IMapObjectSystem>().OnUpgradeKeyObject += OnBuilt;
        services.Get<IBureauOrderServiceObserver>().OnNotify += slot => Add<BureauOrderNotification>(slot, "text_notification_order_time_is_over");
        services.Get<ITruckTenderService>().OnTenderEnded += (_, _) =>
        {
            if (services.Get<IBureauSystem>().TryGetReadySlot(out var slot)) Add<BureauOrderNotification>(slot, "text_notification_order_complete");
        };

        void OnBuilt(KeyObject building, bool isAccelerated)
        {
            if (!isAccelerated) Add<BuildingNotification>(building);
        }
    }

    void ListenToVehicles()
    {
        var fleet = services.Get<ITransportSystem>();
        services.Get<IFlightService>().OnFlightComplete += flight => Add<AircraftContractNotification>(flight);
        services.Get<ITripAnimationDispatcher>().OnAnimationFinished += vehicle =>
        {
            if (fleet.GetTransport(vehicle) is { } transport) OnReturned(transport);
        };

        time.OnEndPause += _ => OnPlayerReturned();

        // Vehicles that waited on their stands when the game was closed. Those that have yet to come home are announced when they do.
        hud.HudReady += () =>
        {
            OnPlayerReturned();
            var stands = services.Get<IParkingSystem>();
            foreach (var transport in fleet.Transports.CollectionElements)
            {
                if (stands.FindParkingWithTransport(transport.KeyObject) is { Booking: false }) OnReturned(transport);
            }
        };
    }

    /// <summary>A vehicle is also put on its stand when its trip is claimed or cancelled. That is no news.</summary>
    void OnReturned(Transport transport)
    {
        if (!transport.Contract.Value.IsCompleted()) return;
        var vehicle = transport.KeyObject;
        if (vehicle.Entity.HasTag(GameConst.AIRCRAFT_TAG_ID))
        {
            if (IsNews(vehicle.Entity, transport)) Add<AircraftNotification>(vehicle);
        }
        else if (services.Get<ITruckTenderService>().GetTender(vehicle) is { } tender && IsNews(tender.TenderEntity, transport))
        {
            Add<TruckNotification>(vehicle, tender);
        }
    }

    /// <summary>After time away the fleet comes home one by one, for minutes. The first of each name speaks for the others.</summary>
    bool IsNews(Entity named, Transport transport) =>
        (transport.Contract.Value as ITimeContract)?.FinishUtcUnixTime > _playerReturnedAt || _announcedSinceReturn.Add(named);

    void OnPlayerReturned()
    {
        _playerReturnedAt = time.NowUtcUnixTime;
        _announcedSinceReturn.Clear();
    }

    void ListenToQuests()
    {
        var quests = services.Get<IQuestSystem>();
        quests.OnQuestCompleted += quest =>
        {
            if (quest.Entity.HasTag(GameConst.FRIEND_QUEST_TAG_ID)) AddDeed<FriendQuestNotification>(quest);
            else AddDeed<QuestNotification>(quest);
        };
        quests.OnQuestRemoved += gone => notifications.RemoveNotifications(queued => queued is QuestNotification done && done.Quest.Entity == gone.Entity);
        hud.OnQuestShortPanelOpened += () => notifications.RemoveNotifications(queued => queued is QuestNotification);
    }

    void ListenToRewards()
    {
        services.New<BattlePassNotificationSender>().Listen();
        services.Get<IRoadmapService>().OnAchievementCompleted += _ => AddDeed<AchievementNotification>();
        ListenToChains(services.Get<IRewardChainService>());
        services.Get<ICollectionsService>().OnCollectionReadyToClaim += collection =>
        {
            if (profile.CollectionsTutorialFinished) AddDeed<CollectionNotification>(collection);
        };
    }

    /// <summary>A notification that still waits is taken back when its reward has been claimed, or has gone with its chain.</summary>
    void ListenToChains(IRewardChainService chains)
    {
        chains.OnChainChanged += chain =>
        {
            // What was ready before the player left has been announced then.
            if (chain.CurrentRewardTime >= time.PauseStartTime) Add<RewardChainInGameNotification>(chain);
        };
        chains.OnChainAdded += chain => chain.OnCurrentRewardChange += () => TakeBack(chain);
        chains.OnChainRemoved += TakeBack;

        void TakeBack(IRewardChain chain) => notifications.RemoveNotifications(queued => (queued as RewardChainInGameNotification)?.Chain == chain);
    }

    void ListenToEvents()
    {
        var events = services.Get<EventInvocator>();
        events.QuestCompleted += (gameEvent, quest) => AddDeed<EventQuestNotification>(gameEvent, quest);
        events.QuestCompletedWithSpecificDay += (gameEvent, quest, _) => AddDeed<StartEventQuestNotification>(gameEvent, quest);
        events.QuestAdded += (gameEvent, quest, silent) =>
        {
            if (silent) return;

            // An event starts with three new quests: one line says it.
            notifications.RemoveNotifications(queued => queued is EventQuestAddedNotification news && news.Event == gameEvent);
            AddDeed<EventQuestAddedNotification>(gameEvent, quest);
        };
        events.EventRemoved += gone => notifications.RemoveNotifications(queued => (queued as EventNotification)?.Event == gone);
    }
}
