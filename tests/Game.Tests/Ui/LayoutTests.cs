/*
 * Opens a series of popups, dialogs and a shop window at several screen sizes, with all texts made
 * longer, and lets LayoutCheck judge each of them. Check handles one window at a time: open, wait,
 * judge, close, wait. The windows share one game within a case, so each has to be gone before the
 * next is opened.
 */
namespace Ostrevia.Game.Tests;

public sealed class LayoutTests : IDisposable
{
    /// <summary>
    /// The field is set before the constructor body runs, so the texts can be lengthened there.
    /// xUnit makes a new instance for each case, which gives every screen size its own game.
    /// </summary>
    readonly PlayedGame _game = PlayedGame.StartNew().Result;

    public LayoutTests() => ((LocalizationService2)Get<ILocalizationService>()).Lengthen(0.4f);

    public static TheoryData<int, int> Screens => LayoutCheck.Screens;

    public void Dispose() => _game.Dispose();

    [Theory]
    [MemberData(nameof(Screens))]
    public void EveryWindowHasRoomForLongTexts(int width, int height)
    {
        _game.Hands.Resize(width, height);
        var messages = Get<IMessageService>();
        Check(() => messages.SendMessage(new OkPopupKeyMessage("text_logout_apple_confirmation")));
        Check(() => messages.SendMessage(new TwoButtonsAttentionPopupMessage(
            _game.Text("text_exit_game_inquiry"), new(_game.Text("btn_continue_anyway")), new(_game.Text("btn_delete_account")))));
        Check(() => messages.SendMessage(new BuyAttentionPopupMessage(
            _game.Text("text_not_enough_electricity"),
            _game.Text("btn_buy"),
            GameConst.HARD_ID,
            "1 200",
            null,
            _game.Text("btn_cancel"),
            null,
            _game.Text("text_time_left"),
            long.MaxValue,
            "")));
        // Goes through the values of the enum itself, so a position added later is checked without
        // a change here.
        foreach (var position in Enum.GetValues<DialogService.DialogCharacterPosition>())
        {
            Check(() => Get<IDialogService>().ShowDialog(new()
            {
                Position = position, Type = DialogService.DialogType.MessageOverlayAndUnderline,
                MessageLocalizationKey = "3_6_orlena_about_expand", UnderlineMessageLocalizationKey = "text_tap_to_continue",
            }));
        }

        Check(() => Get<IWindowQueueController>()
            .ShowWindow(new WindowViewData<SampleShopWindow, SampleShopModel, SampleShopViewModel>(new SampleShopModel(messages))));
    }

    /// <summary>
    /// The window is judged after a second, when it has had time to open. If the action opens
    /// nothing, reading the top window's view throws and the test fails.
    /// </summary>
    void Check(Action open)
    {
        open();
        _game.Hands.Wait(1);
        var queue = Get<IWindowQueueController>();
        LayoutCheck.AssertRight(queue.TopWindow!.GetView()!, _game.Hands);
        queue.CloseTopWindow();
        _game.Hands.Wait(1);
    }

    T Get<T>() where T : class => _game.Services.Get<T>();
}
