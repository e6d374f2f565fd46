namespace Ostrevia.Game;

/// <summary>A line of text that comes and goes by itself, for what is not worth a popup.</summary>
public sealed record ToastMessage(string Text);

/// <summary>
/// Shows one line at a time. A new line replaces the old one. But for two seconds after a line has appeared, further lines are dropped.
/// </summary>
public sealed class ToastService
{
    const float Cooldown = 2, Seconds = 3.5f, SlideSeconds = 0.3f, Rest = 150;

    readonly Stage _stage;
    readonly Toast _toast;
    double _nextAt;

    public ToastService(Stage stage, IOverlayController overlay, IMessageService messages)
    {
        _stage = stage;
        _toast = overlay.NotificationParent.Add(new Toast());
        messages.AddListener<ToastMessage>(message => Show(message.Text));
    }

    void Show(string text)
    {
        if (_stage.Now < _nextAt) return;
        _nextAt = _stage.Now + Cooldown;
        _toast.StopMotions();
        _toast.Text.Text = text;
        _toast.Active = true;
        _toast.Opacity = 0;
        _toast.Position = new(0, Rest - 40);
        _toast.FadeTo(1, SlideSeconds);
        _toast.MoveTo(new(0, Rest), SlideSeconds);
        _toast.FadeTo(0, SlideSeconds).After(Seconds).OnComplete(() => _toast.Active = false);
    }

    sealed class Toast : Row
    {
        public readonly Label Text = new("", new(26, TextWeight.Black) { Colour = Colour.White, Wraps = false });

        public Toast()
        {
            At = Corner.Bottom;
            Active = false;
            TakesTaps = false;
            Surface = Backgrounds.Plate(Backgrounds.Pill);
            Height = 70;
            Padding = new(44, 0, 44, 4);
            Add(Text);
        }
    }
}

public static class ToastServiceRegister
{
    public static void AddToastService(this ServicesSystem services) =>
        services.Add(services.New<ToastService>());
}
