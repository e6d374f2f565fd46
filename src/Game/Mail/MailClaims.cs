using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Accepts what lies in the mail at its source, and pays it. The claim is saved before the server hears of it, and goes from the save
/// together with its pay: whatever ends the game in between, the next start pays it, once. One claim runs at a time, also when the
/// window is closed and opened meanwhile: a second one for the same gifts would pay twice.
/// </summary>
public sealed class MailClaims
{
    /// <summary>In the refusal of what the server has accepted before.</summary>
    const string IsGone = "\"code\":404";

    readonly IFriendsSystem _friends;
    readonly ITechnicalMessagesController _technicalMessages;
    readonly IRatingSystem _ratings;
    readonly IPlayerLoyaltyController _loyalty;
    readonly IDropSystem _drops;
    readonly IDropViewService _dropViews;
    readonly INetworkSystem _network;
    readonly IDb _db;
    readonly ISaveService _saves;
    readonly FriendsStorageV1 _storage;
    bool _isBusy;

    public MailClaims(
        IFriendsSystem friends,
        ITechnicalMessagesController technicalMessages,
        IRatingSystem ratings,
        IPlayerLoyaltyController loyalty,
        IDropSystem drops,
        IDropViewService dropViews,
        INetworkSystem network,
        ITimeService time,
        IDb db,
        ISaveService saves,
        FriendsStorageV1 storage)
    {
        _friends = friends;
        _technicalMessages = technicalMessages;
        _ratings = ratings;
        _loyalty = loyalty;
        _drops = drops;
        _dropViews = dropViews;
        _network = network;
        _db = db;
        _saves = saves;
        _storage = storage;
        time.OnFirstSecondEvent += () => _storage.MailClaims.ToList().ForEach(ClaimAgain);
    }

    public void Claim(GiftInfo gift, ObservableBool isWaiting, Vector2 button)
    {
        var items = RollGifts(1);
        Run(isWaiting, NoteGifts([gift], items), done => _friends.AcceptGift(gift, done), () =>
            _dropViews.WindowDrop(button, _drops.Receive(items.ConvertToListItem(), new ClaimGiftFromFriendContent()).ConvertToListDropInfo()));
    }

    public void Claim(TechnicalMessageInfo message, ObservableBool isWaiting) => Run(
        isWaiting,
        new() { Letter = message.Id, Items = Note(message.Items) },
        done => _technicalMessages.AcceptTechnicalMessage(message, done),
        () => Celebrate(message.Items, new ClaimTechnicalMessageContent()));

    public void Claim(RatingRewardInfo reward, ObservableBool isWaiting) => Run(
        isWaiting, null, done => _ratings.AcceptRatingReward(reward, done), () => Celebrate(reward.Items.ConvertToListDropItem(), new RatingRewardContent()));

    public void ClaimAllGifts(ObservableBool isWaiting)
    {
        var gifts = _friends.GiftsData.GetFilteredGifts();
        var sent = gifts.FindAll(IsOfServer);
        var items = RollGifts(sent.Count);
        var own = RollGifts(gifts.Count - sent.Count);
        Run(isWaiting, NoteGifts(sent, items), done => _friends.AcceptAllGifts(gifts, done), () =>
            Celebrate(items.Concat(own).GetAccumulatedDrop(), new ClaimGiftFromFriendContent()));
    }

    /// <summary>That of a built-in friend is marked as accepted in the same save that pays it.</summary>
    static bool IsOfServer(GiftInfo gift) => gift.Id != 0;

    static MailClaimData? NoteGifts(List<GiftInfo> gifts, List<DropItem> items) =>
        gifts.Exists(IsOfServer) ? new() { Gifts = gifts.ConvertAll(gift => gift.Id), Items = Note(items) } : null;

    static List<InventoryItemData> Note(IEnumerable<DropItem> items) =>
        [.. items.Select(item => new InventoryItemData { ID = item.GameItem.Id, Count = item.Count })];

    /// <param name="claim">null for what no server has to accept</param>
    void Run(ObservableBool isWaiting, MailClaimData? claim, Action<Action<bool>> accept, Action pay)
    {
        if (_isBusy) return;
        _isBusy = true;
        isWaiting.Value = true;
        SaveAndAccept().Forget();

        async Task SaveAndAccept()
        {
            if (claim is not null)
            {
                // An older claim that could not reach the server: what can be claimed again was never accepted.
                _storage.MailClaims.RemoveAll(older => older.Letter == claim.Letter && (claim.Letter > 0 || older.Gifts.Intersect(claim.Gifts).Any()));
                _storage.MailClaims.Add(claim);
                _storage.SetDirty();
                await _saves.SaveForServer();
            }

            accept(isAccepted =>
            {
                _isBusy = false;
                isWaiting.Value = false;
                Settle(claim, isAccepted ? pay : () => { });
            });
        }
    }

    /// <summary>The last session ended before the pay was saved. The server may have accepted the claim then, or does so now.</summary>
    void ClaimAgain(MailClaimData claim)
    {
        var handler = new NetResultHandler(_ => Pay(), error =>
        {
            if (error?.Contains(IsGone) is true) Pay();
            else Log.Warning($"A claim waits for the next start: {error}");
        });
        _network.Schedule(claim.Letter > 0 ? CmdAcceptServerMessage.Command(handler, claim.Letter) : CmdAcceptAllGift.Command(handler, [.. claim.Gifts]));

        void Pay() => Settle(claim, () =>
        {
            var items = from saved in claim.Items
                        where saved.Count > 0 && _db.GetEntitiesById(saved.ID) is not null
                        select new DropItem { GameItem = _db.GetEntitiesById(saved.ID)!, Count = saved.Count };
            Celebrate([.. items], claim.Letter > 0 ? new ClaimTechnicalMessageContent() : new ClaimGiftFromFriendContent());
        });
    }

    void Settle(MailClaimData? claim, Action pay)
    {
        if (claim is not null && _storage.MailClaims.Remove(claim)) _storage.SetDirty();
        pay();
        _saves.SaveForServer().Forget();
    }

    /// <summary>What a gift holds depends on the loyalty of its receiver, not on its sender.</summary>
    List<DropItem> RollGifts(int count) =>
        Enumerable.Range(0, count).Select(_ => _loyalty.GetDropByLoyaltyLevel(_loyalty.CurrentLoyaltyLevel)).OfType<DropItem>().GetAccumulatedDrop();

    void Celebrate(IReadOnlyList<DropItem> items, IFlowContext context) => _drops.Celebrate(new(items), context);
}
