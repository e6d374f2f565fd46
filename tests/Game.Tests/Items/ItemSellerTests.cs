/*
 * Plays through buying and watching videos for missing items, and checks the fuel counter beside
 * them. Each test starts a whole game in which Videos replaces the video provider, so a test
 * decides when a video is available and can tell whether one was requested. Messages open the
 * windows, button presses drive them, and the checks read inventory, banknotes and the window on
 * top.
 */
namespace Ostrevia.Game.Tests;

public sealed class ItemSellerTests : IDisposable
{
    readonly Videos _videos = new();
    readonly PlayedGame _game;

    /// <summary>
    /// The field initializer has created _videos before this body runs, so the game starts with the
    /// substitute in place.
    /// </summary>
    public ItemSellerTests() => _game = PlayedGame.Start(new() { Prepare = services => services.Substitute<IADSButtonProvider>(_videos) });

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheItemWindowSellsOneAndNothingWithoutAPrice()
    {
        int banknotes = _game.Count(GameConst.HARD_ID);
        int price = _game.Get<IDb>().GetStorePageItem(_game.Entity("bricks").Id)!.Count;
        _game.Send(new ItemInfoMessage(_game.Entity("bricks")));
        Assert.False(_game.Sees("btn_watch"));
        _game.Press("btn_buy");
        Assert.Equal((1, banknotes - price), (_game.Count("bricks"), _game.Count(GameConst.HARD_ID)));
        Assert.Null(_game.TopWindow);

        _game.Send(new ItemInfoMessage(_game.Entity(GameConst.EXPERIENCE_ID)));
        Assert.False(_game.Sees("btn_buy"));
    }

    [Fact]
    public void ADoubleClickBuysOneItemAlthoughTheNextMovesUp()
    {
        var cargo = _game.Get<IDb>().GetEntitiesByTagId(GameConst.CARGO_ITEM_TAG_ID).Take(9).ToList();
        _game.Give(GameConst.HARD_ID, 100);
        _game.Send(new ItemShortageMessage([.. cargo.Select(item => new InventoryItem(item, 2))]));
        _game.Settle();
        // The point is kept from before the purchase. Once the first line is bought the next one
        // slides under it, so the second tap hits a different button. The expected sum of 2 is one
        // line's shortage.
        var price = _game.Hands.FreePointOf(_game.View<ShortageWindowElementView>().BuyButton)!.Value;
        _game.Hands.Tap(price);
        _game.Wait(0.15f);
        _game.Hands.Tap(price);

        Assert.Equal(2, cargo.Sum(item => _game.Count(item)));
    }

    [Fact]
    public void VideosFillAShortageWithARestBetweenThem()
    {
        int wentOn = 0;
        _game.Send(new ItemShortageMessage([new InventoryItem(_game.Entity("bricks"), 2)], () => wentOn++));
        // The rest ends 300 seconds from now, and the time that passes while the window settles
        // brings the button below five minutes, hence "4m".
        _videos.RestsUntil = _game.Get<ITimeService>().NowUtcUnixTime + 300;
        _game.Press("btn_watch");
        _game.Settle();
        // One of two bricks has come, so the shortage remains and the continuation must wait for
        // the second video.
        Assert.Equal((1, 0), (_game.Count("bricks"), wentOn));
        Assert.StartsWith("4m", _game.View<VideoButton>().Button.Text);

        _videos.State = ADSButtonState.Available;
        _game.Settle();
        _game.Press("btn_watch");
        Assert.Equal((2, 1), (_game.Count("bricks"), wentOn));
        Assert.Null(_game.TopWindow);
    }

    [Fact]
    public void NoVideoIsSpentOnWhatFindsNoRoom()
    {
        _game.Give("tomatoes", _game.Get<IInventoryService>().GetCargoRoom());
        _game.Send(new ItemShortageMessage([new InventoryItem(_game.Entity("wool"), 1)]));
        _game.Press("btn_watch");
        // Videos leaves Available as soon as a video is requested, so this state proves that the
        // full storage was noticed first.
        Assert.Equal(ADSButtonState.Available, _videos.State);
        Assert.True(_game.Sees("text_cargo_storage_full_no_bldg"));

        _game.Do(() => _game.Get<IInventoryService>().TryTakeItem(_game.Entity("tomatoes"), 1, new CheatContext()));
        _game.Press("btn_watch");
        Assert.Equal(1, _game.Count("wool"));
    }

    [Fact]
    public void TheFuelCounterCountsDownOnlyBelowItsLimit()
    {
        var kerosene = _game.Get<CurrencyPanels>().Kerosene();
        kerosene.Subscribe();
        _game.Hold(GameConst.AIRCRAFT_OIL_ID, 0);
        Assert.Equal(("0", 0f), (kerosene.Text.Value, kerosene.Progress.Value));
        Assert.NotEqual("", kerosene.Timer.Value);

        // Filling up to the limit ends the countdown: the timer goes blank and the progress
        // reaches 1.
        _game.Give(GameConst.AIRCRAFT_OIL_ID, _game.Get<ICityParams>().AircraftFuelLimit);
        Assert.Equal(("", 1f), (kerosene.Timer.Value, kerosene.Progress.Value));
    }

    [Fact]
    public void TheAnimatedFuelCounterWaitsForIconsButNotForTheTanksOwnFuel()
    {
        var inventory = _game.Get<IInventoryService>();
        var fuel = _game.Entity(GameConst.AIRCRAFT_OIL_ID);
        var kerosene = _game.Get<CurrencyPanels>().Kerosene(isAnimated: true);
        kerosene.Subscribe();
        _game.Hold(fuel, 0);
        _game.Give(fuel.Id, 10);
        // The 10 are in the inventory, but the animated counter holds them back until icons
        // arrive.
        Assert.Equal("0", kerosene.Text.Value);

        // Fuel with this context shows at once, and the icon message adds its own 4: 0 + 1 + 4 =
        // 5, although the inventory holds 11.
        _game.Do(() => inventory.AddItem(fuel, 1, new ClaimDropFuelGeneration()));
        _game.Do(() => _game.Get<IMessageService>().SendMessage(new DropAnimationMessage(new DropBlank(fuel, 4))));
        Assert.Equal("5", kerosene.Text.Value);
    }

    sealed class Videos : IADSButtonProvider
    {
        public ADSButtonState State { get; set; } = ADSButtonState.Available;
        public long RestsUntil { get; set; }

        public ADSButtonState GetState(AdvPlace place) => State;
        public long GetCooldownTime(AdvPlace place) => RestsUntil;
        public long GetLimitOverTime() => 0;

        /// <summary>
        /// Succeeds at once. The state changes before the callback, so code that runs inside it
        /// already sees the cooldown.
        /// </summary>
        public void TryShowVideo(VideoRequest content, Action? onSuccess, Action? onFail)
        {
            State = ADSButtonState.OnCooldown;
            onSuccess?.Invoke();
        }
    }
}
