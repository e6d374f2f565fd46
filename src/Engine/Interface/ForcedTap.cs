using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// Takes every tap on the screen: one button lies on what is to be tapped, wherever that goes, another one covers
/// the rest. Nothing below hears of it.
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

    /// <summary>Asked in each frame, when all has its place, for the point of the screen that the target lies on.</summary>
    public Func<Vector2>? Where { get; set; }

    /// <summary>Lies on another view, as large as that; stays where it was when the view is gone.</summary>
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
