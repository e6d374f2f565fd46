namespace Ostrevia.Game;

/// <summary>
/// Slides the sides of the main screen away while a window is open that needs their room. For a dialog at the bottom of the screen, only the
/// radar and the menu slide away, and so they do for every window of a lesson, since a dialog often follows it. The level and the counters
/// always stay.
/// </summary>
public sealed class HudAnimationsControllerUIModel
{
    /// <summary>
    /// How long the radar and the menu stay away after a dialog, in seconds. They also wait until the player is back in his city. The next dialog
    /// of a tutorial appears sooner, so the radar and the menu do not come back in between.
    /// </summary>
    const float SecondsToNextDialog = 1;

    readonly IWindowQueueController _windows;
    readonly ICityEditorController _editor;
    readonly IMessageService _messages;
    readonly Stage _stage;
    readonly HashSet<IWindowViewData> _hidingWindows = [];
    readonly HashSet<IWindowViewData> _windowsOverFoot = [];
    Motion? _untilNextDialog;
    bool _isMenuAllowed = true;

    public HudAnimationsControllerUIModel(
        IWindowQueueController windows, ICityEditorController editor, IMessageService messages, GameState state, Stage stage)
    {
        _windows = windows;
        _editor = editor;
        _messages = messages;
        _stage = stage;
        windows.OnWindowActivated += window =>
        {
            var model = window.GetModel();
            if (model.HideHUDElements && _hidingWindows.Add(window)) FollowWindows();
            bool hidesFoot = model is DialogModel dialog ? !dialog.Content.IsAtTop : state.TutorialLeads;
            if (hidesFoot && _windowsOverFoot.Add(window)) ShowFoot();
        };
        windows.OnWindowDeactivated += window =>
        {
            if (_hidingWindows.Remove(window)) FollowWindows();
            if (_windowsOverFoot.Remove(window) || _untilNextDialog is not null) WaitForNextDialog();
        };
    }

    /// <summary>Whether no window needs the room of the offers, events, quests, collections, boosts and the mute button.</summary>
    public ObservableBool Elements { get; } = new(true);

    public ObservableBool Radar { get; } = new(true);

    /// <summary>Whether the menu is shown.</summary>
    public ObservableBool SettingPanel { get; } = new(true);

    /// <summary>Lets a lesson show or hide the menu. A menu that a lesson has hidden stays away, whatever windows open and close.</summary>
    public void ShowSettingPanel(bool isShown)
    {
        _isMenuAllowed = isShown;
        ShowFoot();
    }

    void FollowWindows()
    {
        bool isShown = _hidingWindows.Count == 0;
        if (isShown == Elements.Value) return;
        Elements.Value = isShown;
        ShowFoot();
        _messages.SendMessage(new ActivateDeactivateShieldsMessage(isShown));
    }

    void WaitForNextDialog()
    {
        _untilNextDialog?.Kill();
        _untilNextDialog = _stage.Tweens.Call(SecondsToNextDialog, () =>
        {
            if (_windows.HasWindowsInQueue || _editor.IsActive)
            {
                WaitForNextDialog();
                return;
            }

            _untilNextDialog = null;
            ShowFoot();
        });
    }

    void ShowFoot()
    {
        Radar.Value = Elements.Value && _windowsOverFoot.Count == 0 && _untilNextDialog is null;
        SettingPanel.Value = Radar.Value && _isMenuAllowed;
    }
}
