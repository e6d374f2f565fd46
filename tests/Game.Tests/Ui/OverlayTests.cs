/*
 * Plays a whole game by hand to check toasts, floating words, dialogs, the screen block, the black
 * fade and the messages that lead to the bank or the shop. A test sends a message or calls a
 * service through Get and Send, lets game time pass with Wait or Settle, and then looks at the
 * screen through Hands or at a list of what it heard. Time moves through the game's own calls, so
 * the waits between steps are part of what is tested. xUnit builds a new instance for each case,
 * so no case sees another's game.
 */
namespace Ostrevia.Game.Tests;

/// <summary>Tests everything that lies over the city without being a window.</summary>
public sealed class OverlayTests : IDisposable
{
    readonly PlayedGame _game = PlayedGame.Start();

    Hands Hands => _game.Hands;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ARunOfWordsStaysReadable()
    {
        var popups = Get<IQueuedTextPopupService>();
        // The five words share one starting point close to the right edge, so they must be both
        // queued and pushed inwards to be readable.
        for (int i = 0; i < 5; i++) popups.LaunchTextPopup(new(1900, 1000), new($"+{i}", "i35"));
        _game.Wait(0.1f);
        // After 0.1 s one word is out and after 0.7 s all five are, so they leave one after
        // another while the first is still there.
        Assert.Single(Words());
        _game.Wait(0.6f);
        Assert.Equal(5, Words().Count);

        // At the upper right corner the hints stay on the screen, and apart from each other.
        _game.Settle();
        // The part that can be seen equals the whole bounds, which means that no edge of the
        // screen cuts a word off.
        Assert.All(Words(), view => Assert.Equal(view.ScreenBounds, Hands.SeenOf(view)));
        // Grow(-4) shrinks one of the two rectangles, so neighbours may share a thin rim without
        // counting as touching.
        Assert.All(
            Words(),
            view => Assert.DoesNotContain(Words(), other => other != view && !other.ScreenBounds.Intersect(view.ScreenBounds.Grow(-4)).IsEmpty));
        _game.Wait(2);
        Assert.Empty(Words());
    }

    [Fact]
    public void ManyNamesAtOnceNeverTouch()
    {
        const int names = 7;
        HashSet<string> read = [];
        // The texts differ, from +0 to +6, so that the set can count which of them have been seen.
        for (int i = 0; i < names; i++) Send(new TextPopupMessage(new($"+{i}", "i35"), new(1200, 100)));
        for (int look = 0; look < 60; look++)
        {
            var words = Words();
            Assert.All(
                words,
                view => Assert.DoesNotContain(words, other => other != view && !other.ScreenBounds.Intersect(view.ScreenBounds.Grow(-4)).IsEmpty));
            // The words need not be there together. The set gathers them over 60 looks, 0.1 s
            // apart, and must hold all seven after these 6 seconds.
            read.UnionWith(words.Select(view => view.Find<Label>()!.Text));
            _game.Wait(0.1f);
        }

        Assert.Equal(names, read.Count);
    }

    [Fact]
    public void FourIconsOfBricksNameThemOnceAndNotAcrossTheMenu()
    {
        _game.Do(() => Get<IDropViewService>().WorldDrop(default, [new DropBlank(_game.Entity("bricks"), 35)]));
        // The word comes some time after the drop, and the looks below need it there from the
        // first one on.
        _game.WaitUntil(() => Words().Count > 0, atMostSeconds: 5);
        for (int look = 0; look < 10; look++)
        {
            // Assert.Single fails on no word as well as on two, so one name must stand clear of
            // the menu through ten looks, about a second.
            Assert.True(Assert.Single(Words()).ScreenBounds.Intersect(_game.View<MenuWidgetView>().ScreenBounds).IsEmpty);
            _game.Wait(0.1f);
        }
    }

    [Fact]
    public void OneToastAtATime()
    {
        Send(new ToastMessage("First"));
        _game.Settle();
        // Sent while the first toast is still up, this one is not seen after the screen has
        // settled. The further Settle below gives the first toast time to go, so that the next one
        // is accepted.
        Send(new ToastMessage("Lost"));
        _game.Settle();
        Assert.True(Hands.Sees("First") && !Hands.Sees("Lost"));
        _game.Settle();
        Send(new ToastMessage("Second"));
        _game.Settle();
        Assert.True(Hands.Sees("Second"));
        _game.Wait(4);
        Assert.False(Hands.Sees("Second"));
    }

    [Fact]
    public void ALessonLeavesOneThingToTap()
    {
        int target = 0, missed = 0;
        var blocker = Get<IScreenBlockSystem>();
        var button = Get<IOverlayController>().HUDParent.Add(
            new TextButton(ButtonColour.Green) { Text = "Here", Action = () => Assert.Fail("It lies below.") });
        // The first callback counts taps on the button and the second counts taps elsewhere. One
        // tap of each kind gives (1, 1).
        blocker.SetupBlockScreen(button, () => target++, () => missed++);
        _game.Wait(0.1f);
        Hands.Tap(button.ScreenBounds.Centre);
        Hands.Tap(new System.Numerics.Vector2(100, 100));
        Assert.Equal((1, 1), (target, missed));

        blocker.UnblockScreen();
        // A block without a target swallows both taps: the counts stay at (1, 1), and the button's
        // failing action is not reached either.
        blocker.BlockScreen();
        _game.Wait(0.1f);
        Hands.Tap(button.ScreenBounds.Centre);
        Hands.Tap(new System.Numerics.Vector2(100, 100));
        Assert.Equal((1, 1), (target, missed));
    }

    [Fact]
    public void ADialogStaysUntilItIsHiddenAndAReminderGoesByItself()
    {
        int clicks = 0, closed = 0;
        var dialogs = Get<IDialogService>();
        var dialog = dialogs.ShowDialog(new()
        {
            MessageLocalizationKey = "5_3_orlena_goodbye", Type = DialogService.DialogType.MessageOverlayAndUnderline,
            OnOverlayClick = () => clicks++, OnDialogClose = () => closed++,
        });
        _game.Settle();
        // This tap is counted by OnOverlayClick and leaves the dialog open. Closing it is up to
        // Hide further down.
        Hands.Tap(new System.Numerics.Vector2(960, 900));
        Assert.True(Hands.Sees(_game.Text("5_3_orlena_goodbye")));

        // A person who is speaking already reminds the player herself.
        dialogs.ShowMissClickDialog(new() { MessageLocalizationKey = "text_roadmap_tutorial_stats_desc" });
        // The reminder takes the dialog's place for one Settle, and after the next one the dialog
        // is back without having been shown again.
        _game.Settle();
        Assert.True(Hands.Sees(_game.Text("text_roadmap_tutorial_stats_desc")));
        Assert.False(Hands.Sees(_game.Text("5_3_orlena_goodbye")));
        _game.Settle();
        Assert.True(Hands.Sees(_game.Text("5_3_orlena_goodbye")));

        dialogs.Hide(dialog);
        _game.Settle();
        Assert.Equal((1, 1), (clicks, closed));
        Assert.False(Hands.Sees(_game.Text("5_3_orlena_goodbye")));

        dialogs.ShowMissClickDialog(new() { MessageLocalizationKey = "text_roadmap_tutorial_stats_desc" });
        // The second reminder comes while the first is up and does not replace it. Both are gone
        // from the queue in the end without a call to Hide.
        dialogs.ShowMissClickDialog(new() { MessageLocalizationKey = "5_3_orlena_goodbye" });
        _game.Settle();
        Assert.True(Hands.Sees(_game.Text("text_roadmap_tutorial_stats_desc")));
        _game.Settle();
        Assert.False(Get<IWindowQueueController>().HasWindowsInQueue);
    }

    [Fact]
    public void TheScreenFadesToBlackAndBack()
    {
        var heard = new List<string>();
        var fade = Get<IBlackFadeService>();
        fade.FadeOn(1, () => heard.Add("cut short"));
        _game.Wait(0.3f);
        // This fade starts 0.3 s into one that lasts 1 s. The callback of the earlier one is
        // dropped, so "cut short" must be missing from the list.
        fade.FadeOn(1, () => heard.Add("black"));
        _game.Settle();
        fade.FadeOff(0.5f, () => heard.Add("clear"));
        _game.Settle();
        // With a duration of zero the callback runs inside the call, as no frame passes before the
        // list is compared.
        fade.FadeOn(0, () => heard.Add("at once"));
        Assert.Equal(["black", "clear", "at once"], heard);
    }

    [Theory]
    [InlineData(GameConst.HARD_ID, BankPageType.Banknotes)]
    [InlineData(GameConst.AIRCRAFT_OIL_ID, BankPageType.Resources)]
    [InlineData(GameConst.SOFT_ID, BankPageType.Coins)]
    public void WhatIsMissingLeadsToItsPageOfTheBank(int id, BankPageType page)
    {
        var heard = new List<object>();
        Get<IMessageService>().AddListener<OpenBankWindowMessage>(heard.Add);
        // The callback and the listener write to the same list, which fixes their order: first
        // "closed", then the page of the bank. No frame passes, so both happen within Send.
        Send(new NotEnoughCurrencyMessage(Get<IDb>().GetEntitiesById(id)!, () => heard.Add("closed")));
        Assert.Equal(["closed", new OpenBankWindowMessage(page)], heard);
    }

    [Fact]
    public void ACityWithoutElectricityIsLedToAPowerPlant()
    {
        var heard = new List<object>();
        Get<IMessageService>().AddListener<ShowShopEntityByTagMessage>(heard.Add);
        Send(new LimitedConsumptionMessage(BuildingConsumptionTypes.ElectricityConsumption));
        // The window has to be in place before its button can be pressed, and the shop message is
        // expected after that press.
        _game.Settle();
        _game.Press("btn_show_me");
        Assert.Equal([new ShowShopEntityByTagMessage(GameConst.POWER_PLANTS_TAG_ID)], heard);
    }

    /// <summary>
    /// Collects the text views of the whole stage and keeps those that can be seen, so a view that
    /// is still in the tree but hidden does not count.
    /// </summary>
    List<TextView> Words()
    {
        var words = new List<TextView>();
        _game.Stage.Root.FindAll(words);
        return words.FindAll(Hands.Sees);
    }

    T Get<T>() where T : class => _game.Services.Get<T>();

    void Send<T>(T message) => Get<IMessageService>().SendMessage(message);
}
