namespace Ostrevia.Game;

/// <summary>
/// Slides the sides of the main screen away while any window is open that asks for it. Radar and menu also give way to a dialog at the
/// foot of the screen. Level and counters stay.
/// </summary>
public sealed class HudAnimationsControllerUIModel
{
    /// <summary>The next dialog of a tutorial comes sooner than this. Without the wait, radar and menu would come and go between the two.</summary>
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

    /// <summary>Offers, events, quests, collections, boosts and the mute button.</summary>
    public ObservableBool Elements { get; } = new(true);

    public ObservableBool Radar { get; } = new(true);

    /// <summary>The menu.</summary>
    public ObservableBool SettingPanel { get; } = new(true);

    /// <summary>For lessons: a menu that they have hidden stays away, whatever windows come and go.</summary>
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
