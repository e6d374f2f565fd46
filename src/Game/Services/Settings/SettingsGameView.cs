/*
 * Shows four on/off settings: reminders, HD graphics, 60 frames per second and reward animations.
 * The model wraps each one in a ToggleButtonTextModel that reads its present state from a service
 * and writes a change back there, so the model stores no setting itself. The view makes one row
 * per setting, and the view model pairs each row with its toggle model.
 */
namespace Ostrevia.Game;

public sealed class SettingsGameModel
{
    readonly INotificationsSettingsService _notifications;
    readonly IMessageService _messages;
    readonly ILocalizationService _texts;

    public SettingsGameModel(IQualityService quality, INotificationsSettingsService notifications, IMessageService messages, ILocalizationService texts)
    {
        _notifications = notifications;
        _messages = messages;
        _texts = texts;
        // The row shows the combined state of player and device, which a click cannot set as a
        // whole, so the handler drops the requested value and decides for itself.
        NotificationsModel = ToggleButtonTextModel.Of(() => notifications.IsNotificationsEnabled, _ => OnNotificationButtonClick());
        // These setters return tasks: until one ends, the toggle model ignores further clicks.
        HdGraphicModel = new(() => quality.IsHD, isOn => isOn ? quality.SetHighResAsync() : quality.SetLowResAsync());
        FPS = ToggleButtonTextModel.Of(() => quality.Is60FPS, quality.Set60FPS);
        Animations = ToggleButtonTextModel.Of(() => quality.IsAdvancedAnimations, quality.SetAdvancedAnimations);
    }

    public ToggleButtonTextModel NotificationsModel { get; }
    public ToggleButtonTextModel HdGraphicModel { get; }
    public ToggleButtonTextModel FPS { get; }
    public ToggleButtonTextModel Animations { get; }

    /// <summary>
    /// Example: the player wants reminders but the device forbids them. The row shows off, and a
    /// click leads to the popup, while the stored wish stays on.
    /// </summary>
    void OnNotificationButtonClick()
    {
        if (_notifications.IsNotificationsInSettingsEnabled) _notifications.SetNotificationsEnabled(!_notifications.IsNotificationsInGameEnabled);
        else _messages.SendMessage(new OkPopupMessage(_texts.Localize("text_push_notifications_enable"), "settings_push_notifications"));
    }
}

public sealed class SettingsGameView : SettingsSection
{
    public readonly ToggleButtonText Notifications = Line("text_notifications");
    public readonly ToggleButtonText HdGraphic = Line("text_graphics_lvl");
    public readonly ToggleButtonText FPS = Line("text_settings_60_fps");
    public readonly ToggleButtonText Animations = Line("text_settings_reward_animation");

    public SettingsGameView() : base("text_settings_game_tab", "symbol_settings") => Add(Notifications, HdGraphic, FPS, Animations);

    static ToggleButtonText Line(string key) => new(key) { Surface = Backgrounds.Well(20), Grow = 1 };
}

public sealed class SettingsGameViewModel : ZCViewBinder<SettingsGameModel, SettingsGameView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ToggleButtonTextViewModel().Setup(Model.NotificationsModel, View.Notifications),
        new ToggleButtonTextViewModel().Setup(Model.HdGraphicModel, View.HdGraphic),
        new ToggleButtonTextViewModel().Setup(Model.FPS, View.FPS),
        new ToggleButtonTextViewModel().Setup(Model.Animations, View.Animations),
    ];
}
