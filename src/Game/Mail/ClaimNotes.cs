namespace Ostrevia.Game;

/// <summary>
/// Saves a note about each claim before the server hears of it. The note is removed in the same save that contains the payment. So if the game
/// ends in between, its next start pays the claim, and pays it only once. Only one claim runs at a time, even if the player closes and opens
/// the window: a second claim for the same gifts would pay twice.
/// </summary>
public sealed class ClaimNotes
{
    /// <summary>The part of an error by which the game sees that the server has accepted the claim before.</summary>
    const string IsGone = "\"code\":404";

    readonly IDropSystem _drops;
    readonly INetworkSystem _network;
    readonly IDb _db;
    readonly ISaveService _saves;
    readonly FriendsStorageV1 _storage;
    bool _isBusy;

    public ClaimNotes(IDropSystem drops, INetworkSystem network, IDb db, ISaveService saves, ITimeService time, FriendsStorageV1 storage)
    {
        _drops = drops;
        _network = network;
        _db = db;
        _saves = saves;
        _storage = storage;
        time.OnFirstSecondEvent += () => _storage.MailClaims.ToList().ForEach(ClaimAgain);
    }

    /// <param name="claim">null for a claim that no server has to accept</param>
    public void Run(ObservableBool isWaiting, MailClaimData? claim, Action<Action<bool>> accept, Action pay)
    {
        if (_isBusy) return;
        _isBusy = true;
        isWaiting.Value = true;
        SaveAndAccept().Forget();

        async Task SaveAndAccept()
        {
            if (claim is not null)
            {
                // An older claim for the same things was never accepted, since the player can claim them again. So its note is removed.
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

    /// <summary>
    /// Repeats a claim, because the last session has ended before the payment was saved. The server may have accepted the claim at that time;
    /// if not, it can do so now.
    /// </summary>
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
            _drops.Celebrate(new([.. items]), claim.Letter > 0 ? new ClaimTechnicalMessageContent() : new ClaimGiftFromFriendContent());
        });
    }

    void Settle(MailClaimData? claim, Action pay)
    {
        if (claim is not null && _storage.MailClaims.Remove(claim)) _storage.SetDirty();
        pay();
        _saves.SaveForServer().Forget();
    }
}
