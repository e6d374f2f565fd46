namespace Ostrevia.Game;

/// <summary>All plates over the city go, or come back.</summary>
public sealed record ActivateDeactivateShieldsMessage(bool Activate);

/// <summary>Slides the sides of the main screen away while any window is open that asks for it. Level and counters stay.</summary>
public sealed class HudAnimationsModel
{
    readonly IMessageService _messages;
    readonly HashSet<IWindowViewData> _hidingWindows = [];
    bool _isMenuAllowed = true;

    public HudAnimationsModel(IWindowQueueController windows, IMessageService messages)
    {
        _messages = messages;
        windows.OnWindowActivated += window =>
        {
            if (window.GetModel().HideHUDElements && _hidingWindows.Add(window)) FollowWindows();
        };
        windows.OnWindowDeactivated += window =>
        {
            if (_hidingWindows.Remove(window)) FollowWindows();
        };
    }

    /// <summary>Offers, events, quests, collections, boosts, radar and the mute button.</summary>
    public ObservableBool Elements { get; } = new(true);

    /// <summary>The menu.</summary>
    public ObservableBool SettingPanel { get; } = new(true);

    /// <summary>For lessons: a menu that they have hidden stays away, whatever windows come and go.</summary>
    public void ShowSettingPanel(bool isShown)
    {
        _isMenuAllowed = isShown;
        SettingPanel.Value = isShown && Elements.Value;
    }

    void FollowWindows()
    {
        bool isShown = _hidingWindows.Count == 0;
        if (isShown == Elements.Value) return;
        Elements.Value = isShown;
        SettingPanel.Value = isShown && _isMenuAllowed;
        _messages.SendMessage(new ActivateDeactivateShieldsMessage(isShown));
    }
}
