using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Lets a counter swell for a moment when a reward reaches it.</summary>
public sealed class HUDPanelPuncher
{
    readonly Dictionary<View, (Vector2 Scale, List<Motion> Pulses)> _panels = [];

    /// <summary>Lets a counter swell. When several pulses overlap, the counter ends at its original size.</summary>
    public void ScaleUp(View panel, float duration)
    {
        if (!_panels.TryGetValue(panel, out var known)) _panels.Add(panel, known = (panel.Scale, []));
        known.Pulses.Add(panel.ScaleTo(panel.Scale * 1.25f, duration).Eased(Eases.Linear).Looped(2, backAndForth: true).OnComplete(() =>
        {
            foreach (var pulse in known.Pulses) pulse.Kill();
            known.Pulses.Clear();
            panel.Scale = known.Scale;
        }));
    }
}
