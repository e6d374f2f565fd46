using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// Takes every tap on the screen. One button follows the target that the player shall tap, wherever it goes; another one covers the rest of the
/// screen.
/// </summary>
public class ForcedTap : Canvas
{
    public static readonly Vector2 UsualSize = new(600);

    RootCanvas? _watched;

    public ForcedTap()
    {
        Inset = 0;
        Miss = Add(new Button { Inset = 0, PressedScale = 1, HasSound = false });
        Target = Add(new Button { Size = UsualSize, PressedScale = 1 });
    }

    public Button Target { get; }
    public Button Miss { get; }

    /// <summary>Finds the point of the screen at which the target lies. Called in each frame, after all views have been laid out.</summary>
    public Func<Vector2>? Where { get; set; }

    /// <summary>
    /// Keeps <see cref="Target"/> over a view, even while the view moves. When the view is gone, the button stays where it is.
    /// </summary>
    public void Follow(View view) => Where = () =>
    {
        if (!view.Exists) return Target.ScreenBounds.Centre;
        Target.Size = view.ScreenBounds.Size;
        return view.ScreenBounds.Centre;
    };

    protected override void SwitchedOn()
    {
        base.SwitchedOn();
        _watched = Root;
        if (_watched is not null) _watched.Settled += PlaceTarget;
    }

    protected override void SwitchedOff()
    {
        if (_watched is not null) _watched.Settled -= PlaceTarget;
        base.SwitchedOff();
    }

    void PlaceTarget()
    {
        if (Where is not null) Target.ScreenPosition = Where();
    }
}
