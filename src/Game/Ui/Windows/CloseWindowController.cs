namespace Ostrevia.Game;

/// <summary>
/// Handles the back key. Each press closes the window on top, or ends a scene that still plays in this window. Without a window, the press
/// closes a panel of the main screen, or ends a mode such as a visit. When there is nothing to close or to end, the game asks whether the
/// player wants to leave.
/// </summary>
public interface ICloseWindowController
{
    /// <summary>
    /// Adds a panel or a mode that the back key closes although it is no window. The panel that was added last is asked first.
    /// </summary>
    /// <param name="tryClose">closes the panel or ends the mode; returns false when there was nothing to close</param>
    void Add(Func<bool> tryClose);
}

public sealed class CloseWindowController : ICloseWindowController
{
    readonly IWindowQueueController _queue;
    readonly IMessageService _messages;
    readonly ILocalizationService _texts;
    readonly Stage _stage;
    readonly Stack<Func<bool>> _others = [];
    bool _inputIsBlocked;
    bool _isWaiting;

    public CloseWindowController(Stage stage, IMainScene scene, IPlayerControl control, IOverlayController overlay, IWindowServicesContainer services)
    {
        _stage = stage;
        _queue = services.WindowQueueController;
        _messages = services.MessageService;
        _texts = services.LocalizationService;
        overlay.OnInputBlocked += isBlocked => _inputIsBlocked = isBlocked;
        _messages.AddListener<WaitScreenBlockMessages>(message => _isWaiting = message.WaitScreenIsActive);
        control.OnCancel += () =>
        {
            if (!_inputIsBlocked && !scene.GameLoader.IsShown && !IsBehindWaitScreen) CloseTop();
        };
    }

    bool IsBehindWaitScreen => _isWaiting && _queue.TopWindow?.GetView() is not { Order: > LayerOrder.Tutorial };

    public void Add(Func<bool> tryClose) => _others.Push(tryClose);

    void CloseTop()
    {
        if (_queue.TopWindow is { } top)
        {
            if (!top.GetModel().IsBlockWindow && top.GetView()?.TrySkip() is not true) _queue.CloseTopWindow();
            return;
        }

        foreach (var tryClose in _others)
            if (tryClose()) return;
        _messages.SendMessage(new TwoButtonsAttentionPopupMessage(
            _texts.Localize("text_exit_game_inquiry"),
            new(_texts.Localize(GameConst.BTN_CANCEL)),
            new(_texts.Localize("btn_quit"), _stage.AskToQuit),
            "quit"));
    }
}

public static class CloseWindowControllerRegister
{
    public static void AddCloseWindowController(this ServicesSystem services) => services.Add<ICloseWindowController, CloseWindowController>();
}
