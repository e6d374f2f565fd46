using static Ostrevia.Game.FriendsHelper;

namespace Ostrevia.Game;

public sealed partial class FriendsSystem
{
    const float SecondsBetweenRefreshes = 5;
    const int ProfilesPerRequest = 100;

    bool _isRefreshing;
    float _earliestRefresh;

    void RefreshWhenDue()
    {
        if (_time.NowUtcUnixTime >= FriendsData.NextFriendListUpdateTime) StartRefresh();
    }

    void StartRefresh()
    {
        if (!_isRefreshing && _time.GameTime >= _earliestRefresh) Refresh().Forget();
    }

    async Task Refresh()
    {
        _isRefreshing = true;
        _earliestRefresh = _time.GameTime + SecondsBetweenRefreshes;
        try
        {
            await Fetch(CmdFriendList.Command, TakeContacts, "Can't receive gift data.");
            await Fetch(CmdRandomFriendList.Command, TakeSuggestions, failure: null);
            await Fetch(CmdListGift.Command, TakeGifts, "Can't receive gift data.");
            var uids = FriendsData.Everybody.Where(person => !IsDefaultFriend(person)).Select(person => person.Uid).Distinct();
            await Task.WhenAll(uids.Chunk(ProfilesPerRequest).Select(GetAllProfileInfo));
        }
        finally
        {
            FriendsData.NextFriendListUpdateTime = _time.NowUtcUnixTime + FriendsConst.FRIEND_LIST_UPDATE_TIME;
            _isRefreshing = false;
            OnFriendsDataChanged.CallEach();
        }
    }

    void TakeSuggestions(Dictionary<string, object?>? reply) => FriendsData.RandomPeople.Merge(ParseRandomFriends(reply));

    Task GetAllProfileInfo(int[] uids) => Fetch(handler => CmdGetAllProfileInfo.Command(handler, [.. uids]), TakeProfiles, "Can't get profile info.");

    /// <summary>
    /// Does one step of the refresh: sends a request and uses its answer. Neither a failure nor a wrong answer stops the next step.
    /// </summary>
    async Task Fetch(Func<IResultHandler, INetCommand> command, Action<Dictionary<string, object?>?> take, string? failure)
    {
        var ended = new TaskCompletionSource();
        _network.Schedule(command(new NetResultHandler(Succeeded, Failed)));
        await ended.Task;

        // The answer is used at once, within this method. Otherwise a newer answer could arrive meanwhile, and this older one would overwrite
        // it.
        void Succeeded(Dictionary<string, object?>? reply)
        {
            take.CallEach(reply);
            ended.SetResult();
        }

        void Failed(string? error)
        {
            if (failure is not null && error?.Contains("TOKEN_REQUIRED") is true) Log.Warning($"{failure} ERROR CODE: {error}");
            else if (failure is not null) Log.Error($"{failure} ERROR CODE: {error}");
            ended.SetResult();
        }
    }

    /// <summary>
    /// Adds new friends and new requests. Those that the server no longer lists stay until the game ends, so that a wrong answer removes nobody.
    /// </summary>
    void TakeContacts(Dictionary<string, object?>? reply)
    {
        FriendsData.UnionFriends(GetRequestsFromServer(reply, RequestsType.Approved));
        FriendsData.FriendsRequestsToMe.Merge(GetRequestsFromServer(reply, RequestsType.ToMe));
        FriendsData.FriendsRequestsMy.Merge(GetRequestsFromServer(reply, RequestsType.My));
    }

    void TakeGifts(Dictionary<string, object?>? reply)
    {
        GiftsData.MergeGifts(ParseGifts(reply));
        ClearGifts();
        OnGiftsDataChanged.CallEach();
    }

    void TakeProfiles(Dictionary<string, object?>? reply) =>
        UpdateProfileData([.. FriendsData.Everybody, .. GiftsData.Gifts], ParseAllProfileDataSuccessHandler(reply));

    /// <summary>
    /// Lets the server delete gifts that are too old. The player did not ask for this, so no popup tells him of a failure. The next refresh
    /// tries again.
    /// </summary>
    void ClearGifts()
    {
        var spoiled = GiftsData.Gifts.FindAll(GiftsData.IsSpoiledGift);
        if (spoiled.Count == 0) return;
        var handler = new NetResultHandler(_ => GiftsData.Gifts.RemoveAll(spoiled.Contains), error => Log.Warning($"GIFT ACCEPT ERROR: {error}"));
        _network.Schedule(CmdAcceptAllGift.Command(handler, [.. spoiled.Select(gift => gift.Id)]));
    }
}
