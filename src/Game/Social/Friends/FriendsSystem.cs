/*
 * Carries out the player's wishes about contacts and gifts, and keeps FriendsData, GiftsData and
 * the storage in step with the server's answers. Contact commands go through ChangeContact, which
 * changes the lists only on success. Gifts take another path: SendGift counts first and takes the
 * count back on failure, while AcceptHandler builds the answer that both ways of accepting share.
 * The constructor hooks the clock and the built-in friends, so a new day renews the allowances and
 * adds gifts without a call from outside. Results reach the player as popups or toasts, and other
 * code through the events.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Ostrevia.Game;

/// <summary>Does what the player wants to do with friends. <c>FriendsSystem.Refresh.cs</c> keeps the lists up to date.</summary>
public sealed partial class FriendsSystem : IFriendsSystem
{
    const string AlreadyAsked = "text_friend_same_friend_request";

    readonly ITimeService _time;
    readonly IMessageService _messages;
    readonly ILocalizationService _texts;
    readonly INetworkSystem _network;
    readonly IFriendsAnalyticEventDispatcher _analytics;
    readonly IDefaultFriendsSystem _defaultFriends;
    readonly IPlayerData _player;
    readonly FriendsStorageV1 _storage;

    /// <summary>The ids of people about whom a command to the server is on its way. A second click on a card must not send it again.</summary>
    readonly HashSet<int> _awaited = [];

    public FriendsSystem(
        ITimeService time,
        IMessageService messages,
        ILocalizationService texts,
        INetworkSystem network,
        IFriendsAnalyticEventDispatcher analytics,
        IDefaultFriendsSystem defaultFriends,
        IPlayerData player,
        FriendsStorageV1 storage)
    {
        _time = time;
        _messages = messages;
        _texts = texts;
        _network = network;
        _analytics = analytics;
        _defaultFriends = defaultFriends;
        _player = player;
        _storage = storage;
        GiftsData = new(time, storage, defaultFriends);
        FriendsData = new(storage, analytics, defaultFriends);

        // Needs both data objects, since it writes through their setters. It covers a day that
        // changed while the game was closed, when OnChangeDay could not be heard.
        ResetAllowances();
        // FriendsData has already subscribed to this event in its own constructor. Handlers run in
        // the order of subscription, so the built-in friends are in the list before their gifts
        // are added.
        defaultFriends.OnDataCreated += AddDefaultGifts;
        time.OnChangeDay += _ => AddDefaultGifts();
        time.OnChangeDay += _ => ResetAllowances();
        time.OnEndPause += _ => StartRefresh();
        time.OnPerSecondUpdate += RefreshWhenDue;
    }

    public event Action? OnFriendsDataChanged;
    public event Action? OnGiftsDataChanged;
    public event Action? OnGiftToFriendSent;
    public event Action<FriendInfo>? OnFriendAdded;
    public event Action<FriendInfo>? OnFriendRemoved;

    public PlayerFriendsData FriendsData { get; }
    public PlayerGiftsData GiftsData { get; }

    /// <summary>
    /// The comparison is strict, so a friend whose absence is exactly SLEEPING_TIME is still awake.
    /// </summary>
    public bool IsSleepingFriend(FriendInfo friend) =>
        !IsDefaultFriend(friend) && _time.NowUtcUnixTime - friend.ProfileData.LastTimeInGame > FriendsConst.SLEEPING_TIME;

    public bool IsDefaultFriend(FriendInfo friend) => _defaultFriends.IsDefaultFriend(friend);

    public void InviteFriend(FriendInfo person)
    {
        // The first refusal ends the check, so the player gets one popup at most and no command is
        // sent.
        if (RefuseWhenAsked(person) || RefuseWhenFull()) return;
        ChangeContact(person, CmdRequestContact.Command, _ => ShowMessage("text_friend_request_send_failed"), () =>
        {
            FriendsData.RandomPeople.RemoveUid(person.Uid);
            FriendsData.FriendsRequestsMy.Merge([person]);
            ShowToast("text_toaster_request_sent");
            _analytics.SendRequest(person.UidText);
        });
    }

    public void AcceptFriendRequest(FriendInfo person)
    {
        if (RefuseWhenFull()) return;
        ChangeContact(person, CmdApproveRequestContact.Command, _ => ShowMessage("text_friend_accept_friend_failed"), () =>
        {
            FriendsData.FriendsRequestsToMe.RemoveUid(person.Uid);
            // The person may be among the suggestions as well. Without this he would still be
            // offered there as a stranger.
            FriendsData.RandomPeople.RemoveUid(person.Uid);
            FriendsData.Friends.Merge([person]);
            ShowToast("text_toaster_accept_friend");
            OnFriendAdded.CallEach(person);
            _analytics.AddFriend(person.UidText);
        });
    }

    public void DeclineFriendRequest(FriendInfo person) => ChangeContact(
        person,
        CmdRejectRequestContact.Command,
        _ => ShowMessage("text_friend_request_decline_failed"),
        () => FriendsData.FriendsRequestsToMe.RemoveUid(person.Uid));

    public void CancelMyRequestContact(FriendInfo person) => ChangeContact(
        person,
        CmdCancelRequestContact.Command,
        error => Log.Error($"Can't cancel my request contact. ERROR CODE: {error}"),
        () =>
        {
            FriendsData.FriendsRequestsMy.RemoveUid(person.Uid);

            // The other player may have accepted the request while our player was asked whether to withdraw it.
            if (FriendsData.IsFriend(person.Uid)) DropFriend(person);
        });

    public void RemoveFriend(FriendInfo friend) =>
        ChangeContact(friend, CmdRemoveFriend.Command, _ => ShowMessage("text_friend_remove_friend_failed"), () => DropFriend(friend));

    public void SetFavouriteFriend(FriendInfo friend, bool isFavourite)
    {
        // Favourites are kept in the storage alone, so no answer is awaited and the event is
        // raised at once, even if the mark was already as wanted.
        if (isFavourite) FriendsData.AddFavouriteFriend(friend);
        else FriendsData.RemoveFavouriteFriend(friend);
        OnFriendsDataChanged.CallEach();
    }

    public void FindPersonWithPromocode(string promocode, Action<FriendInfo> onSuccess, Action onFail)
    {
        if (RefusalOfCode(promocode) is { } refusal) ShowMessage(refusal);
        else _network.Schedule(CmdGetInfoProfile.Command(new NetResultHandler(Found, _ => NotFound()), promocode));

        void Found(Dictionary<string, object?>? reply)
        {
            // A reply that holds no readable person ends like an error from the server, with the
            // same popup and callback.
            if (FriendsHelper.ParseFoundPerson(reply) is { } person) onSuccess(person);
            else NotFound();
        }

        void NotFound()
        {
            ShowMessage("text_friend_wrong_friend_code");
            onFail();
        }
    }

    public bool TryFindFriendWithoutGift([NotNullWhen(true)] out FriendInfo? friend)
    {
        // Friends are tried in the order of the list. The number of gifts left is not looked at,
        // so SendGift can still refuse the friend found here.
        friend = FriendsData.GetRealFriends().FirstOrDefault(friend => !GiftsData.HasFriendWithGift(friend));
        return friend is not null;
    }

    public void SendGift(FriendInfo friend, Action? onSuccess = null)
    {
        // With one gift left, a first click lowers the amount to 0 and schedules the command. A
        // click for another friend then stops here, though no answer has come yet.
        if (GiftsData.FreeGiftsAmount <= 0) ShowMessage("text_friend_no_gifts");
        else if (GiftsData.HasFriendWithGift(friend)) ShowMessage("text_friend_friend_gifted");
        else
        {
            // The gift is counted before the server answers. Otherwise quick clicks could send more gifts than are left.
            GiftsData.AddFriendWithGift(friend);
            _network.Schedule(CmdSendGift.Command(new NetResultHandler(_ => Sent(), Failed), friend.Uid));
        }

        void Sent()
        {
            onSuccess.CallEach();
            _analytics.SendGift(friend.UidText);
            OnGiftToFriendSent.CallEach();
        }

        void Failed(string? error)
        {
            // If a new day has begun meanwhile, ResetAllowances has emptied the list of friends
            // with gifts. Adding one then would lift the amount above MAX_GIFTS_AMOUNT, so the
            // method checks that list first.
            GiftsData.RemoveFriendWithGift(friend);
            Log.Error($"GIFT SEND ERROR: {error}");
            ShowMessage("text_friend_gift_send_failed");
        }
    }

    public void AcceptGift(GiftInfo gift, Action<bool> onFinish)
    {
        var handler = AcceptHandler([gift], onFinish);
        // The server is not asked about a built-in friend's gift. A ready success goes through the
        // same handler, so the gift is removed and reported like the others.
        if (_defaultFriends.IsDefaultFriend(gift.Uid)) handler.HandleResult(new(true, null, null));
        else _network.Schedule(CmdAcceptGift.Command(handler, gift.Id));
    }

    public void AcceptAllGifts(List<GiftInfo> gifts, Action<bool> onFinish) =>
        _network.Schedule(CmdAcceptAllGift.Command(AcceptHandler(gifts, onFinish), [.. gifts.Select(gift => gift.Id)]));

    /// <summary>
    /// The list passed in must not be GiftsData.Gifts itself, because ForEach still needs the gifts
    /// after they have been removed there. On success onFinish comes last, when the lists and their
    /// listeners are up to date.
    /// </summary>
    NetResultHandler AcceptHandler(List<GiftInfo> gifts, Action<bool> onFinish) => new(
        _ =>
        {
            GiftsData.Gifts.RemoveAll(gifts.Contains);
            gifts.ForEach(_defaultFriends.CheckDefaultGift);
            OnGiftsDataChanged.CallEach();
            onFinish(true);
        },
        error =>
        {
            Log.Error($"GIFT ACCEPT ERROR: {error}");
            ShowMessage("text_friend_gift_accept_failed");
            onFinish(false);
        });

    /// <summary>
    /// Both callers run inside a success of ChangeContact, which raises OnFriendsDataChanged
    /// afterwards, so it is not raised here.
    /// </summary>
    void DropFriend(FriendInfo friend)
    {
        FriendsData.Friends.RemoveUid(friend.Uid);
        OnFriendRemoved.CallEach(friend);
        _analytics.DeleteFriend(friend.UidText);
    }

    void AddDefaultGifts()
    {
        GiftsData.AddDefaultGifts();
        OnGiftsDataChanged.CallEach();
    }

    void ResetAllowances()
    {
        long now = _time.NowUtcUnixTime;
        // Whole division turns both times into day numbers. With days of 86,400 seconds, 86,399
        // gives day 0 and 86,400 gives day 1, so one second can be enough for a reset, while a
        // second call on the same day does nothing.
        if (now / ITimeService.DayInSeconds == _storage.LastSaveTime / ITimeService.DayInSeconds) return;
        _storage.LastSaveTime = now;
        _storage.FriendsWithGifts.Clear();
        // These setters also mark the storage as dirty, which the direct writes above do not do
        // themselves.
        GiftsData.FreeGiftsAmount = FriendsConst.MAX_GIFTS_AMOUNT;
        FriendsData.FreeVisitsAmount = FriendsConst.MAX_VISITS_AMOUNT;
    }

    /// <summary>
    /// Sends one command about a person and leaves the lists alone until the server confirms it.
    /// The id stays in _awaited until either answer, whatever the command is: while an invitation
    /// to person 7 is on its way, a removal of 7 is dropped without a popup, but a command about 8
    /// goes out.
    /// </summary>
    void ChangeContact(FriendInfo person, Func<IResultHandler, int, INetCommand> command, Action<string?> onFailure, Action onSuccess)
    {
        if (!_awaited.Add(person.Uid)) return;
        _network.Schedule(command(new NetResultHandler(_ => Succeeded(), Failed), person.Uid));

        void Succeeded()
        {
            // The id is freed before the callbacks run, so a listener can start the next command
            // about the same person.
            _awaited.Remove(person.Uid);
            onSuccess();
            OnFriendsDataChanged.CallEach();
        }

        void Failed(string? error)
        {
            // Nothing was changed in advance, so there is nothing to undo and no change to
            // announce.
            _awaited.Remove(person.Uid);
            onFailure(error);
        }
    }

    /// <summary>Finds the reason why a friend code is not searched for, as the key of a text. Null when the code can be searched for.</summary>
    string? RefusalOfCode(string code) =>
        code == _player.UserId ? "text_friend_use_other_code"
        : !int.TryParse(code, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int uid) ? "text_friend_wrong_friend_code"
        : FriendsData.IsAsked(uid) ? AlreadyAsked
        : FriendsData.HasAsked(uid) ? "text_freind_check_mail"
        : FriendsData.IsFriend(uid) ? "text_friend_friend_in_friendlist"
        : null;

    /// <summary>
    /// True tells the caller to stop. The player has then already been told why.
    /// </summary>
    bool RefuseWhenAsked(FriendInfo person)
    {
        if (!FriendsData.IsAsked(person.Uid)) return false;
        ShowMessage(AlreadyAsked);
        return true;
    }

    bool RefuseWhenFull()
    {
        // Built-in friends are in this list too and take up places. If the limit were 50, a count
        // of 49 would pass and 50 would be refused.
        if (FriendsData.Friends.Count < FriendsConst.MAX_FRIEND_AMOUNT) return false;
        ShowMessage("text_friend_limit_reached");
        return true;
    }

    void ShowMessage(string key) => _messages.SendMessage(new OkPopupMessage(_texts.Localize(key)));

    void ShowToast(string key) => _messages.SendMessage(new ToastMessage(_texts.Localize(key)));
}

public static class FriendsSystemRegister
{
    public static void AddFriendsSystem(this ServicesSystem services) => services.Add<IFriendsSystem, FriendsSystem>();
}
