using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The base of all plates on the screen. It lets them appear, disappear and lean aside. Derived classes draw the contents of the plates.
/// </summary>
public abstract class BaseShieldView : MapButton
{
    const float ShowSeconds = 0.25f, HideSeconds = 0.15f, TurnSeconds = 0.15f;
    const float TurnAngle = 30, ShiftAmount = 13, HoveredScale = 1.08f;

    ShieldDescriptionData? _drawn;

    /// <summary>How much of the plate has appeared, from 0 to 1.</summary>
    float _shown;

    float _turn;

    /// <summary>The number by which plates are sorted: the square of the distance from the camera, or 0 for finished work.</summary>
    public float Distance { get; set; }

    public bool HasShrunkAway => _shown <= 0 && !TakesTaps;

    /// <summary>Prepares the view for another plate.</summary>
    public void Setup(ShieldDescription description)
    {
        _drawn = null;
        _shown = 1;
        _turn = description.TurnPosition;
        Active = true;
    }

    public virtual void Refresh(ShieldDescription description, Vector2 screenPosition, float scale, float seconds)
    {
        if (description.Data != _drawn)
        {
            _drawn = description.Data;
            Action = description.Data.Handler;
            Draw(description.Data);
        }

        if (description is { Active: true, LastSeen: false })
        {
            description.LastSeen = true;
            _shown = 0;
        }

        _shown = Approach(_shown, description.Active ? 1 : 0, seconds / (description.Active ? ShowSeconds : HideSeconds));
        if (description.Active) _turn = Approach(_turn, description.TurnPosition, seconds / TurnSeconds);

        TakesTaps = description.Active;
        Position = screenPosition - new Vector2(_turn * ShiftAmount * scale, 0);
        Rotation = _turn * TurnAngle;
        Scale = new(scale * Eases.OutBack(_shown) * (State is ControlState.Hovered ? HoveredScale : 1));
    }

    protected abstract void Draw(ShieldDescriptionData data);

    static float Approach(float value, float target, float step) => value + Math.Clamp(target - value, -step, step);
}
