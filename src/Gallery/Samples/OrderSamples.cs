namespace Ostrevia.Gallery;

static class OrderSamples
{
    [Sample<CommercialBuildingWithOrderWindow>(Seconds = 2)]
    static void Missing(PlayedGame game) => game.Tap(game.AtLevel(6).Build("italian-restaurant"));

    [Sample<CommercialBuildingWithOrderWindow>(Seconds = 2)]
    static void Ready(PlayedGame game)
    {
        var restaurant = game.AtLevel(8).Build("italian-restaurant");
        game.Build("furniture-shop");
        game.Do(() => game.Get<IPointsService>().AddPoints(restaurant, 22));
        game.Get<IBureauSystem>().GetSlot(restaurant)!.Order.RequiredItems.ForEach(item => game.Give(item.Entity, item.Count));
        game.Send(new OpenCommercialContractBuildingWindowMessage(restaurant, UseArrow: true));
    }

    [Sample<CommercialBuildingWithOrderWindow>]
    static void RatingLoading(PlayedGame game) => ShowRating(game, new WeekRating { Loading = true });

    [Sample<CommercialBuildingWithOrderWindow>]
    static void RatingEmpty(PlayedGame game) => ShowRating(game, new WeekRating());

    [Sample<CommercialBuildingWithOrderWindow>]
    static void Rating(PlayedGame game)
    {
        var week = new WeekRating();
        game.Get<IPlayerData>().SetUserId("2");
        string[] names = ["Marlo", "Ines of the Hills", "Mayor", "Tobin", "Wren", "Oskar", "Liv"];
        foreach (var (uid, name) in names.Index())
        {
            var profile = new FriendProfileData { Name = name, IconId = GameConst.AVATAR_MALE, Level = 20 - uid, Status = uid % 4 };
            week.Ratings[$"{uid}"] = new() { PlayerData = new() { Uid = uid, ProfileData = profile }, Counter = 80 - 9 * uid };
        }

        ShowRating(game, week);
    }

    static void ShowRating(PlayedGame game, WeekRating week)
    {
        var building = game.AtLevel(6).Build("italian-restaurant");
        game.Build("furniture-shop");
        int finishTime = (int)game.Get<ITimeService>().NowUtcUnixTime + 200_000;
        var rating = game.Services.New<FlightCardRatingStateModel>("text_top_contract_empty_desc", new OneRating(week, finishTime));
        var model = game.Services.New<CommercialBuildingWithOrderWindowModel>(new OpenCommercialContractBuildingWindowMessage(building), rating);
        game.Do(() => game.Get<IWindowQueueController>()
            .Show<CommercialBuildingWithOrderWindow, CommercialBuildingWithOrderWindowModel, CommercialBuildingWithOrderWindowViewModel>(model));
        game.Wait(1);
        game.Hands.Tap(game.View<CommercialBuildingWithOrderWindow>().RatingButton);
    }

    sealed class OneRating(WeekRating week, int finishTime) : IRatingSystem
    {
        public event Action OnRatingRewardChanged { add { } remove { } }

        public int FinishTime => finishTime;

        public Drop? GetRewardByPlace(int place) => null;

        public List<RatingRewardInfo> GetActiveRewards() => [];

        public void AcceptRatingReward(RatingRewardInfo reward, Action<bool>? onFinish) { }

        public bool RequestUpdateFlightsRating(int flightId) => false;

        public WeekRating GetRatingList(int mode) => week;
    }
}
