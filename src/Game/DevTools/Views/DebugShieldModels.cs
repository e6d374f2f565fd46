using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Shows a line above the ground for each object with a visible plate, with the kinds of its plates. A button hides the layer of the plates, so
/// that only the lines remain.
/// </summary>
public sealed class DebugShieldModels : DebugView
{
    const float LineHeight = 10;

    readonly IShieldSystem _shields;
    readonly Canvas _layer;
    readonly Types _mode;
    bool _disabledLayer;

    public DebugShieldModels(IRaycastSystem raycast, IShieldSystem shields, IOverlayController overlay, Types mode) : base(raycast)
    {
        _shields = shields;
        _layer = overlay.ShieldsParent;
        _mode = mode;
        var button = new TextButton(ButtonColour.White, height: 56) { Text = "TOGGLE SHIELDS LAYER" };
        button.Clicked += ToggleLayer;
        Add(new Veil(Ground) { Inset = 0, AnchorMin = new(0.75f, 0), AnchorMax = new(1, 1 / 6f) }).Add(
            new Column(new Label($"{shields.GetType().Name} Loaded", Text), button) { Inset = 0, Spacing = 12, Align = Corner.Middle });
    }

    public enum Types { Static, Dynamic, All }

    protected override void Sketch()
    {
        foreach (var shield in _shields.GetActiveShields().Where(shield => _mode is Types.All || shield.IsMoving == (_mode is Types.Dynamic)))
        {
            var ground = new Vector3(shield.Position.X, 0, shield.Position.Y);
            DrawLine(ground, ground + LineHeight * Vector3.UnitY, Green);
            DrawText(ground, string.Join('\n', shield.Descriptions.Where(plate => plate.Active).Select(plate => plate.Type)), Green);
        }
    }

    protected override void Destroyed()
    {
        _layer.ShowFor(this);
        base.Destroyed();
    }

    void ToggleLayer()
    {
        _disabledLayer = !_disabledLayer;
        if (_disabledLayer) _layer.HideFor(this);
        else _layer.ShowFor(this);
    }
}
