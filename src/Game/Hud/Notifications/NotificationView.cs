/*
 * Builds the banner hidden, and lets Show fill it with one notification before its visibility
 * animation starts, so the same view can serve one notification after another.
 */
namespace Ostrevia.Game;

/// <summary>A banner at the top of the screen, below the counters: a picture, a short text and the "show" button.</summary>
public sealed class NotificationView : Row
{
    public readonly Image Icon = new() { Size = new(64) };
    public readonly Label Text = new("", new(26, TextWeight.Black)) { MaxSize = new(640, float.PositiveInfinity) };
    public readonly TextButton Button = Buttons.Blue("text_notification_show", 54);
    public readonly AnimatedVisibilityReceiver Visibility;

    public NotificationView()
    {
        At = Corner.Top;
        Position = new(0, -138);
        Active = false;
        Solid = true;
        Surface = Backgrounds.Paper(30);
        MinSize = new(0, 84);
        Padding = new(20, 10, 16, 10);
        Spacing = 18;
        // At its minimum height the banner ends 138 + 84 = 222 below the top, so a slide of 260
        // clears the screen. A banner higher than 122 would stay partly in view.
        Visibility = new(this, new UIAnimationSlide(this, new(0, 260)));
        Add(Icon, Text, Button);
    }

    public void Show(INotificationProvider notification)
    {
        Icon.ShowOrHide(notification.NotificationIcon is "" ? null : Assets.Picture(notification.NotificationIcon));
        Text.Text = notification.NotificationText;
        Visibility.SetContent(true);
        this.TakeTapsWhenNoticed();
    }
}
