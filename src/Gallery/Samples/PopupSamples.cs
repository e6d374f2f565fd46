/*
 * Puts a played game into states that bring up popups, dialogs, toasts and the questions of the
 * loading screen. Most samples send one message and leave the view to the game's own handlers,
 * while the two city questions are asked directly through CityQuestion with invented saves. SaveOf
 * makes those saves and Speak opens both dialogs, so a change to either helper shows in more than
 * one sample.
 */
namespace Ostrevia.Gallery;

static class PopupSamples
{
    [Sample<NewAttentionPopup>]
    static void Notice(PlayedGame game) => game.Send(new OkPopupKeyMessage("text_logout_apple_confirmation"));

    [Sample<NewAttentionPopup>]
    static void Question(PlayedGame game) => game.Send(new TwoButtonsAttentionPopupMessage(
        game.Text("text_exit_game_inquiry"), new(game.Text("btn_continue_anyway")), new(game.Text("btn_delete_account"))));

    /// <summary>
    /// Both click handlers are null, so this sample shows the popup's looks and no purchase.
    /// FinishTime lies 4000 seconds ahead of the game's clock, which gives a countdown from 1 hour,
    /// 6 minutes and 40 seconds.
    /// </summary>
    [Sample<NewAttentionPopup>]
    static void Price(PlayedGame game) => game.Send(new BuyAttentionPopupMessage(
        Message: game.Text("text_not_enough_electricity"),
        BuyButtonText: game.Text("btn_buy"),
        PriceItemId: GameConst.HARD_ID,
        BuyButtonText2: "1 200",
        OnBuyButtonClick: null,
        CancelButtonText: game.Text("btn_cancel"),
        OnCancelButtonClick: null,
        Message2: game.Text("text_time_left"),
        FinishTime: game.Get<ITimeService>().NowUtcUnixTime + 4000,
        AnalyticWindowName: ""));

    /// <summary>Shows the question that comes on the loading screen after several starts that did not reach the city.</summary>
    [Sample]
    static void EarlierSaves(PlayedGame game) => game.Do(() =>
        game.Services.New<CityQuestion>().Ask("text_start_cut_off", SaveOf(game, 0), new[] { 0.2, 5, 26, 50 }.Select(hours => SaveOf(game, hours))).Forget());

    /// <summary>Shows the question on the loading screen when there is a save that earlier starts could not open.</summary>
    [Sample]
    static void RefusedSave(PlayedGame game) => game.Do(() =>
        game.Services.New<CityQuestion>().Ask("text_city_refused", SaveOf(game, 0), [SaveOf(game, 50)]).Forget());

    [Sample<DialogView>]
    static void DialogAtLeft(PlayedGame game) => Speak(game, DialogService.DialogCharacterPosition.Left);

    [Sample<DialogView>]
    static void DialogAtRight(PlayedGame game) => Speak(game, DialogService.DialogCharacterPosition.Right);

    [Sample]
    static void Toast(PlayedGame game) => game.Send(new ToastMessage(game.Text("text_toaster_only_city")));

    [Sample(Seconds = 0)]
    static void RisingWords(PlayedGame game) => game.Send(new TextPopupMessage(new("-50 coins", "Icon_Currency_Soft"), new(700, 500)));

    [Sample]
    static void WaitScreen(PlayedGame game) => game.Send(new WaitScreenBlockMessages(WaitScreenIsActive: true));

    /// <summary>
    /// Makes a save whose city is smaller the older it is, so that the choices differ at a glance:
    /// 0 hours give 12,000 people, 0.2 give 10,000, 5 give 2,000 and 50 give 235. The divisor is 1
    /// + hoursAgo, so zero hours cause no division by zero.
    /// </summary>
    static SavedCopy SaveOf(PlayedGame game, double hoursAgo)
    {
        // The product is cast, not hoursAgo itself; casting first would turn 0.2 hours into 0 and
        // make that save look current.
        long lastPlayed = game.Get<ITimeService>().NowUtcUnixTime - (long)(hoursAgo * ITimeService.HourInSeconds);
        var clock = new TimeStorageV1 { SessionID = lastPlayed, PauseStartTime = lastPlayed };
        var player = new ProfileIdV1 { Population = (int)(12_000 / (1 + hoursAgo)) };
        return new("", CopyState.Whole, Profile: new(new ProfileContainerLookupTable("", null!), [clock, player]));
    }

    static void Speak(PlayedGame game, DialogService.DialogCharacterPosition position) => game.Get<IDialogService>().ShowDialog(new()
    {
        Position = position,
        Type = DialogService.DialogType.MessageOverlayAndUnderline,
        MessageLocalizationKey = "3_6_orlena_about_expand",
        UnderlineMessageLocalizationKey = "text_tap_to_continue",
    });
}
