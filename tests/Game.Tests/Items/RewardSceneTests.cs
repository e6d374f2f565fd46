/*
 * Plays the reward scene in a running game and checks when its animation ends, which taps and keys
 * skip or close it, and when claimed coins show. A test sends a message that opens the scene, and
 * Scene then reads the top window afresh, failing if that is no RewardSceneWindow. Settle lets the
 * animation run out, after which the window can be closed. The messages only show items, so a test
 * that needs them in the inventory gives them itself.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

public sealed class RewardSceneTests : IDisposable
{
    readonly PlayedGame _game = PlayedGame.Start();

    RewardSceneWindow Scene => Assert.IsAssignableFrom<RewardSceneWindow>(_game.TopWindow);

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// More rewards take longer to cross, and a level takes longer than a plain reward. The last
    /// case turns the advanced animations off and expects the same 6.1 seconds.
    /// </summary>
    [Theory]
    [InlineData(false, 3, 5.6f)]
    [InlineData(false, 0, 2.2f)]
    [InlineData(true, 3, 6.1f)]
    [InlineData(true, 3, 6.1f, false)]
    public void TheClaimButtonComesAfterAllRewardsHaveCrossed(bool isLevel, int rewards, float seconds, bool isRich = true)
    {
        _game.Get<IQualityService>().SetAdvancedAnimations(isRich);
        double start = _game.Stage.Now;
        var completions = new List<double>();
        if (isLevel) _game.Send(new LevelUpWindowMessage(2, Bricks(rewards)));
        else _game.Send(new RewardMessage(Bricks(rewards)));
        // The window exists only after the message is sent, so the handler comes late, while the
        // start time was taken before.
        Scene.OnAnimationCompleted += () => completions.Add(_game.Stage.Now - start);

        _game.Settle();
        // Assert.Single also makes sure that the event is raised just once.
        Assert.Equal(seconds, Assert.Single(completions), tolerance: 0.4);
    }

    [Fact]
    public void OnlyTheSkipButtonShortensASceneAndOnlyTheClaimButtonEndsIt()
    {
        _game.Send(new RewardMessage(Bricks(3)));
        _game.Wait(1);
        TapBeside();
        Assert.False(Scene.IsSlideAnimationEnded);
        _game.Press("btn_skip");
        _game.Settle();
        Assert.True(Scene.IsAnimationCompleted);

        // Even when complete, a plain reward stays open after a tap beside it and five more
        // seconds; a level would close at the tap.
        TapBeside();
        _game.Wait(5);
        _game.Press("btn_claim");
        Assert.Null(_game.TopWindow);
    }

    [Fact]
    public void TheBackKeySkipsFirstAndClosesThen()
    {
        _game.Send(new LevelUpWindowMessage(12, Bricks(5)));
        _game.Hands.PressKey(Key.Escape);
        _game.Settle();
        Assert.True(Scene.IsAnimationCompleted);
        Assert.True(_game.Hands.Sees("12"));

        _game.Hands.PressKey(Key.Escape);
        Assert.Null(_game.TopWindow);
        // The scene shows five bricks but pays none of them.
        Assert.Equal(0, _game.Count("bricks"));
    }

    [Fact]
    public void AtLowQualityTheResultIsThereAtOnce()
    {
        _game.Get<IQualityService>().SetLowResAsync();
        _game.Send(new LevelUpWindowMessage(2, Bricks(5)));
        // Nothing waits or settles after the message, so the scene must be complete as soon as it
        // opens.
        Assert.True(Scene.IsAnimationCompleted);

        _game.Hands.PressKey(Key.Escape);
        Assert.Null(_game.TopWindow);
    }

    [Fact]
    public void ATapBesideTheRewardsClaimsALevel()
    {
        _game.Send(new LevelUpWindowMessage(2, Bricks(1)));
        _game.Settle();
        TapBeside();
        Assert.Null(_game.TopWindow);
    }

    [Fact]
    public void ACoveredSceneWaitsForItsTurnAndAHintRestartsNothing()
    {
        _game.Send(new LevelUpWindowMessage(2, Bricks(2)));
        _game.Send(new RewardMessage(Bricks(1)));
        _game.Settle();
        _game.Press("btn_claim");
        // The window that is now on top has not finished its slide, so it did not play on while it
        // was covered.
        Assert.False(Scene.IsSlideAnimationEnded);

        _game.Settle();
        _game.Send(new ItemHintPopupMessage(_game.Entity("bricks"), default));
        // The key closes the hint. The scene below must be on top again and still complete, not
        // playing from the start.
        _game.Hands.PressKey(Key.Escape);
        Assert.True(Scene.IsAnimationCompleted);
    }

    [Fact]
    public void AChestThatIsClosedWhileItFallsLeavesNothingRunning()
    {
        _game.Give("wooden-crate");
        _game.Send(new ChestOpenWindow(_game.Entity("wooden-crate"), 1));
        // Keeps the window itself, because Scene would fail once it is closed.
        var scene = Scene;
        scene.OnAnimationCompleted += () => Assert.Fail("The closed window went on.");
        _game.CloseWindows();
        // Gives an animation that was left running the time to end, which would raise the event
        // and fail the test.
        _game.Wait(12);
        Assert.False(scene.IsAnimationCompleted);
    }

    [Theory]
    [InlineData("land-certificate", "btn_to_warehouse", typeof(ShopWindow))]
    [InlineData("wooden-crate", "text_cat_my", typeof(ChestHudWindow))]
    public void AButtonLeadsToWhereTheRewardIsStored(string reward, string button, Type window)
    {
        _game.Give(reward);
        _game.Send(new RewardMessage([.. Bricks(1), new() { GameItem = _game.Entity(reward), Count = 1 }]));
        _game.Settle();
        _game.Press(button);
        _game.Settle();
        Assert.IsType(window, _game.TopWindow);
    }

    [Fact]
    public void CoinsCountOnlyWhenTheyAreClaimed()
    {
        var coins = _game.Get<CurrencyPanels>().AnimatedSoft();
        coins.Subscribe();
        // Read before the coins are given. The inventory holds them from the next line on, but the
        // panel has to keep the old number until the claim.
        string? before = coins.Text.Value;
        _game.Give(GameConst.SOFT_ID, 120);
        _game.Send(new RewardMessage([new() { GameItem = _game.Entity(GameConst.SOFT_ID), Count = 120 }]));
        _game.Wait(15);
        Assert.Equal(before, coins.Text.Value);

        _game.Press("btn_claim");
        _game.Settle();
        Assert.Equal(_game.Get<ILocalizationService>().LocalizeCount(_game.Count(GameConst.SOFT_ID)), coins.Text.Value);
    }

    /// <summary>
    /// Aims well off the centre, so that the tap meets neither a reward nor a button.
    /// </summary>
    void TapBeside() => _game.Hands.Tap(Scene.ScreenBounds.Centre - new Vector2(500, 300));

    /// <summary>
    /// Line n holds n bricks: 3 gives counts of 1, 2 and 3, and 0 gives an empty list.
    /// </summary>
    List<DropItem> Bricks(int lines) => [.. Enumerable.Range(1, lines).Select(count => new DropItem { GameItem = _game.Entity("bricks"), Count = count })];
}
