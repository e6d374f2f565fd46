namespace Ostrevia.Game;

/// <summary>
/// Creates the counters of friends, and of the visits and gifts that are left today. The friends window shows all three. While the player is in
/// another player's city, he sees only those of visits and gifts.
/// </summary>
public sealed class FriendsResourcePanelBuilder(IFriendsSystem friends)
{
    public CurrencyPanelModel Friends() =>
        new Panel(friends, "IconsClean/Ico_Friends22", () => friends.FriendsData.Friends.Count, FriendsConst.MAX_FRIEND_AMOUNT);

    public CurrencyPanelModel Visits() =>
        new Panel(friends, "IconsClean/Ico_Visit2", () => friends.FriendsData.FreeVisitsAmount, FriendsConst.MAX_VISITS_AMOUNT);

    public CurrencyPanelModel Gifts() =>
        new Panel(friends, "IconsClean/Ico_Present2", () => friends.GiftsData.FreeGiftsAmount, FriendsConst.MAX_GIFTS_AMOUNT);

    sealed class Panel(IFriendsSystem friends, string icon, Func<int> count, int limit) : CurrencyPanelModel
    {
        public override void Subscribe()
        {
            Icon.Value = Assets.Picture(icon);
            Limit.Value = $"/{limit}";
            friends.OnFriendsDataChanged += Show;
            friends.FriendsData.OnFreeVisitsAmountChanged += Show;
            friends.GiftsData.OnFreeGiftsAmountChanged += Show;
            Show();
        }

        public override void Unsubscribe()
        {
            friends.OnFriendsDataChanged -= Show;
            friends.FriendsData.OnFreeVisitsAmountChanged -= Show;
            friends.GiftsData.OnFreeGiftsAmountChanged -= Show;
        }

        void Show() => Text.Value = $"{count()}";
    }
}
