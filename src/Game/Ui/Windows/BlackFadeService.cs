namespace Ostrevia.Game;

/// <summary>Fades the whole screen to black between two scenes. A fade that is interrupted by another one does not call its callback.</summary>
public interface IBlackFadeService
{
    void FadeOn(float seconds, Action? onCompleted = null);
    void FadeOff(float seconds, Action? onCompleted = null);
}

public sealed class BlackFadeService : IBlackFadeService
{
    readonly Canvas _canvas;
    readonly Veil _black = new(new("000000")) { Inset = 0, Opacity = 0 };

    public BlackFadeService(RootCanvas root)
    {
        _canvas = root.Add(new Canvas { Inset = 0, Order = LayerOrder.BlackFade, Active = false });
        _canvas.Add(_black);
    }

    public void FadeOn(float seconds, Action? onCompleted = null)
    {
        _canvas.Active = true;
        _black.FadeTo(1, seconds, onCompleted);
    }

    public void FadeOff(float seconds, Action? onCompleted = null) => _black.FadeTo(0, seconds, () =>
    {
        _canvas.Active = false;
        onCompleted?.Invoke();
    });
}

public static class BlackFadeServiceInstaller
{
    public static void AddBlackFadeService(this ServicesSystem services) =>
        services.Add<IBlackFadeService, BlackFadeService>();
}
