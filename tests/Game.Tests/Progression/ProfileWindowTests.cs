/*
 * Checks the profile window together with the data behind it: the ranks of the roadmap, the
 * player's name, the avatar and the friend code. CompleteTasks fulfils the tasks of the current
 * rank directly, so that the tests deal with claiming and not with playing. What has to last is
 * checked in a second game, started after a crash.
 */
namespace Ostrevia.Game.Tests;

public sealed class ProfileWindowTests
{
    [Fact]
    public void ARankIsClaimedOnceAndTheTrackMovesOn()
    {
        using var game = PlayedGame.Start();
        game.Send(new ProfileWindowMessage());
        Assert.False(game.Sees("btn_collect"));
        int banknotes = game.Count("banknotes");
        int kerosene = game.Count("kerosene");
        CompleteTasks(game);
        game.Press("btn_collect");

        // The tank of a new city is full, but a rank is paid in full.
        Assert.Equal(kerosene + 40, game.Count("kerosene"));
        // The claim button is pressed only once the animation is over.
        game.WaitUntil(() => game.TopWindow is AnimatedRewardWindow { IsAnimationCompleted: true });
        game.Press("btn_claim");
        game.Settle();

        Assert.Equal(1, game.View<ProfileManualScrollView>().Scroll.Page);
        Assert.True(game.Sees("text_roadmap_current"));
        Assert.Equal("Courier", game.View<ProfileBlockView>().PlayerTitle.Text);
        using var later = game.RestartAfterCrash();
        // Five banknotes, one title and status 1 after loading: the rank was paid a single time
        // and its claim was saved with it.
        Assert.Equal((banknotes + 5, 1, 1), (later.Count("banknotes"), later.Count("courier-title"), later.Get<IPlayerData>().UserStatus));
    }

    [Fact]
    public void ProgressAloneIsSaved()
    {
        using var game = PlayedGame.Start();
        // Gets earlier changes saved first, so that the progress made below must cause a save by
        // itself to survive the crash.
        game.WaitForAutosave();
        var task = game.Get<IRoadmapService>().TargetAchievement!.RoadmapTasks[1];
        game.Do(() => task.TryAddProgress(task.Tasks[0].Id, 2));
        using var later = game.RestartAfterCrash();
        Assert.Equal(2, later.Get<IRoadmapService>().TargetAchievement!.RoadmapTasks[1].Tasks[0].CurrentProgress);
    }

    [Fact]
    public void AFinishedCareerLoadsAndShowsItsLastRank()
    {
        using var game = PlayedGame.Start();
        // Goes on until no rank is left to aim for. It ends only because each claim moves the
        // target on.
        while (game.Get<IRoadmapService>() is { TargetAchievement: not null } roadmap)
        {
            CompleteTasks(game);
            game.Do(roadmap.ClaimTargetAchievement);
            // Rewards open windows, and these would otherwise pile up from rank to rank.
            game.CloseWindows();
        }

        using var later = game.RestartAfterCrash();
        later.Send(new ProfileWindowMessage());
        Assert.Equal(9, later.View<ProfileManualScrollView>().Scroll.Page);
        Assert.True(later.Sees("text_roadmap_done"));
    }

    /// <summary>
    /// A null stands for the name staying as it was. A space and a letter such as ë are refused
    /// with a message, whereas an empty input is dropped silently. The word check depends on
    /// capitals: Bigbastard is refused, but BigBastard passes.
    /// </summary>
    [Theory]
    [InlineData("Ada_7", "Ada_7", false)]
    [InlineData("Ada Seven", null, true)]
    [InlineData("Zoë", null, true)]
    [InlineData("Bigbastard", null, true)]
    [InlineData("BigBastard", "BigBastard", false)]
    [InlineData("", null, false)]
    public void ANameIsCheckedOnlyWhenItChanges(string typed, string? expected, bool isRefused)
    {
        using var game = PlayedGame.Start();
        string before = game.Get<IPlayerData>().UserName;
        game.Send(new ProfileWindowMessage());
        var field = game.View<ProfileBlockView>().NameInputField;
        game.Do(field.Activate);
        // The expected name is the typed text alone, so typing into the activated field has to
        // replace the old name and not add to it.
        game.Hands.Type(typed);
        game.Hands.PressKey(Key.Enter);
        game.Settle();
        Assert.Equal(isRefused, game.Sees("text_profanity_player_name"));
        Assert.Equal(expected ?? before, game.Get<IPlayerData>().UserName);
        // After a refusal the field must show the old name again, not the text that was turned
        // down.
        Assert.Equal(expected ?? before, field.Text);
    }

    [Fact]
    public void TheAvatarIsChosenAndTheFriendCodeCopied()
    {
        using var game = PlayedGame.Start();
        game.Send(new ProfileWindowMessage());
        var window = game.View<ProfileWindow>();
        game.Hands.Tap(window.ProfileBlock.Portrait);
        game.Hands.Tap(window.AvatarPanel.Avatars.Cards[1]);
        game.Hands.Tap(window.CopyButton);
        Assert.Equal(GameConst.AVATAR_FEMALE, game.Get<IPlayerData>().UserIconId);
        Assert.Equal($"Friend code {game.Get<IPlayerData>().UserId}", game.Stage.Clipboard.Text);
    }

    /// <summary>
    /// Needs a current target, so it can't be used once the last rank is claimed. The short wait
    /// gives an open window frames in which to show the button.
    /// </summary>
    static void CompleteTasks(PlayedGame game)
    {
        foreach (var task in game.Get<IRoadmapService>().TargetAchievement!.RoadmapTasks) game.Do(task.Complete);
        game.Wait(0.1f);
    }
}
