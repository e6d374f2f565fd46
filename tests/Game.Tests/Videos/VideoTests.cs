/*
 * Requests reward videos in a played game and checks who gets paid, how the button of the place
 * stands and whether a window is open. xUnit builds the class anew for each test case, so each has
 * its own game and list of answers. The callbacks write into that list, and comparing all of it
 * also reveals a second or unwanted answer.
 */
namespace Ostrevia.Game.Tests;

public sealed class VideoTests : IDisposable
{
    readonly PlayedGame _game = PlayedGame.Start();
    readonly List<string> _answers = [];

    public VideoTests() => _game.Wait(4);

    ADSButtonState State => _game.Get<IADSButtonProvider>().GetState(AdvPlace.ShopBuff);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AWatchedVideoPaysWhoAskedFirstAndItsPlaceRestsAcrossACrash()
    {
        // This save comes before the video, so the cooldown found after the crash has to reach the
        // disk later than it.
        _game.WaitForAutosave();
        Ask("first");
        Ask("second", AdvPlace.BankSoft);
        _game.Wait(6);
        // The second request came while the first was still open, and neither of its callbacks has
        // run.
        Assert.Equal(["first paid"], _answers);
        Assert.Null(_game.TopWindow);

        Ask("third");
        Assert.True(_game.Sees("text_ads_cooldown"));

        using var later = _game.RestartAfterCrash();
        later.Wait(4);
        Assert.Equal(ADSButtonState.OnCooldown, later.Get<IADSButtonProvider>().GetState(AdvPlace.ShopBuff));
        later.Skip(minutes: 5);
        Assert.Equal(ADSButtonState.Available, later.Get<IADSButtonProvider>().GetState(AdvPlace.ShopBuff));
    }

    [Fact]
    public void AVideoWaitsForThePlayerWhileTheGameIsMinimised()
    {
        Ask("first");
        _game.Stage.Device.Minimised = true;
        // Longer than the two minutes after which a silent provider is given up below, so a limit
        // that ran on while minimised would fail the request.
        _game.Wait(minutes: 3);
        _game.Stage.Device.Minimised = false;
        _game.Wait(6);
        Assert.Equal(["first paid"], _answers);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AVideoThatIsGivenUpPaysNothingAndStartsNoCooldown(bool byKey)
    {
        Ask("first");
        if (byKey) _game.Hands.PressKey(Key.Escape);
        else _game.Press("btn_cancel");
        Assert.Equal(ADSButtonState.Loading, State);

        _game.Wait(10);
        Assert.Equal(["first failed"], _answers);
        Assert.Equal(ADSButtonState.Available, State);
        Assert.Null(_game.TopWindow);
    }

    [Fact]
    public void AVideoBringsTheMissingItemAndTheActionGoesOn()
    {
        _game.Send(new ItemShortageMessage([new InventoryItem(_game.Entity("bricks"), 1)], () => _answers.Add("went on")));
        _game.Settle();
        _game.Hands.Tap(_game.View<ShortageWindowElementView>().ADButton);
        _game.Wait(7);
        Assert.Equal(["went on"], _answers);
        // The action only notes that it went on and uses nothing up, so the one brick is still
        // there.
        Assert.Equal(1, _game.Count("bricks"));
        Assert.IsNotType<ItemShortageWindow>(_game.TopWindow);
    }

    [Fact]
    public void AProviderThatNeverAnswersHoldsTheGameForAWhileOnly()
    {
        var proxy = new ADSProxy(new SilentProvider());
        var videos = _game.Services.New<ADService>(proxy, _game.Services.New<ADSCooldownController>(), _game.Services.New<ADSLimitController>());
        _game.Do(() => videos.TryShowVideo(new(AdvPlace.ShopBuff), null, () => _answers.Add("failed")));
        // The same key is pressed twice: it opens no window while the video is awaited, and opens
        // one after the request has failed.
        _game.Hands.PressKey(Key.Escape);
        Assert.Null(_game.TopWindow);

        _game.Wait(minutes: 2);
        Assert.Equal(["failed"], _answers);
        _game.Hands.PressKey(Key.Escape);
        Assert.NotNull(_game.TopWindow);
    }

    void Ask(string who, AdvPlace place = AdvPlace.ShopBuff)
    {
        _game.Do(() => _game.Get<IADService>().TryShowVideo(new(place), () => _answers.Add($"{who} paid"), () => _answers.Add($"{who} failed")));
        _game.Settle();
    }

    sealed class SilentProvider : IAdsProvider
    {
        public event Action AdsReadyEvent { add { } remove { } }

        public string NetworkName => "silent";

        public bool IsInitialized() => true;
        public bool IsLoaded() => true;
        public void Load() { }
        /// <summary>
        /// Drops both callbacks, so an answer can only come from the code that waits for this
        /// provider.
        /// </summary>
        public void Show(Action onSuccess, Action<string> onFailure) { }
    }
}
