using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Covers the whole screen while a lesson leads the player, or while a video plays for which he gets a reward. The arrow and the dialogs of a
/// lesson lie above this cover, so the player can still tap them.
/// </summary>
public interface IScreenBlockSystem
{
    /// <summary>Shows or hides the turning wheel. Calls are not counted: the last one decides.</summary>
    void WaitScreen(bool isActive);

    /// <summary>
    /// Stops every tap, until an area is set up that can be tapped. If the screen is already blocked, such an area stays as it is.
    /// </summary>
    void BlockScreen();

    void UnblockScreen();

    // Nothing in the game uses the members below.

    /// <summary>Lets the player tap only the place of a view, even while the view moves.</summary>
    void SetupBlockScreen(View target, Action? onClick, Action? onMissClick);

    /// <summary>Lets the player tap only an area around a point of the screen.</summary>
    void SetupBlockScreen(Vector2 point, Vector2 size, Action? onClick, Action? onMissClick);
}

public sealed class ScreenBlockSystem : IScreenBlockSystem
{
    static readonly Colour Dimming = Palette.Shade.Fade(0.55f);

    readonly ForcedTap _blocker;
    readonly View _waitScreen;

    public ScreenBlockSystem(IOverlayController overlay, IMessageService messages)
    {
        _blocker = overlay.TutorialParent.Add(new ForcedTap { Active = false });
        _waitScreen = overlay.TutorialParent.Add(new Veil(Dimming) { Inset = 0, Active = false });
        _waitScreen.Add(new Box(new LoadingWheel(110)) { Surface = Backgrounds.Paper(), Padding = 40 });
        messages.AddListener<WaitScreenBlockMessages>(message => WaitScreen(message.WaitScreenIsActive));
    }

    public void WaitScreen(bool isActive) => _waitScreen.Active = isActive;

    public void BlockScreen()
    {
        if (_blocker.Active) return;
        _blocker.Active = true;
        _blocker.Target.Active = false;
        _blocker.Miss.Action = null;
    }

    public void UnblockScreen() => _blocker.Active = false;

    public void SetupBlockScreen(View target, Action? onClick, Action? onMissClick)
    {
        _blocker.Follow(target);
        Setup(onClick, onMissClick);
    }

    public void SetupBlockScreen(Vector2 point, Vector2 size, Action? onClick, Action? onMissClick)
    {
        _blocker.Where = () => point;
        _blocker.Target.Size = size;
        Setup(onClick, onMissClick);
    }

    void Setup(Action? onClick, Action? onMissClick)
    {
        BlockScreen();
        _blocker.Target.Active = true;
        _blocker.Target.Action = onClick;
        _blocker.Miss.Action = onMissClick;
    }
}

public static class ScreenBlockSystemRegister
{
    public static void AddScreenBlockSystem(this ServicesSystem services) =>
        services.Add<IScreenBlockSystem, ScreenBlockSystem>();
}
