namespace Ostrevia.Game;

/// <summary>
/// Slides the sides of the main screen away while a window is open that needs their room. For a dialog at the bottom of the screen, only the
/// radar and the menu slide away. The level and the counters always stay.
/// </summary>
public sealed class HudAnimationsControllerUIModel
{
    /// <summary>
    /// How long the radar and the menu stay away after a dialog, in seconds. The next dialog of a tutorial appears sooner, so the radar and the
    /// menu do not come back in between.
    /// </summary>
    const float SecondsToNextDialog = 1;

    readonly IMessageService _messages;
    readonly HashSet<IWindowViewData> _hidingWindows = [];
    readonly HashSet<IWindowViewData> _dialogs = [];
    bool _isMenuAllowed = true;

    public HudAnimationsControllerUIModel(IWindowQueueController windows, IMessageService messages, Stage stage)
    {
        _messages = messages;
        windows.OnWindowActivated += window =>
        {
            var model = window.GetModel();
            if (model.HideHUDElements && _hidingWindows.Add(window)) FollowWindows();
            if (model is DialogModel { Content.IsAtTop: false } && _dialogs.Add(window)) ShowFoot();
        };
        windows.OnWindowDeactivated += window =>
        {
            if (_hidingWindows.Remove(window)) FollowWindows();
            if (_dialogs.Remove(window)) stage.Tweens.Call(SecondsToNextDialog, ShowFoot);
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

    void ShowFoot()
    {
        Radar.Value = Elements.Value && _dialogs.Count == 0;
        SettingPanel.Value = Radar.Value && _isMenuAllowed;
    }
}
