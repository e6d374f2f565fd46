namespace Ostrevia.Game;

/// <summary>Shows the player's level in a ring. The ring fills as he comes nearer to the next level.</summary>
public sealed class LevelDial : Button
{
    readonly Image _ring = new(Instruments.DialRing) { Inset = 0, Fill = Fill.Ring(0) };
    readonly Label _level = new("", Bars.Text(46)) { At = Corner.Middle };

    public LevelDial()
    {
        Size = new(124);
        Add(new Image(Instruments.Dial) { Inset = 0 }, _ring, _level);
    }

    public int Level { set => _level.Text = $"{value}"; }

    public void ShowExperience(int received, int target) => _ring.Fill = Fill.Ring(Math.Clamp((float)received / Math.Max(1, target), 0, 1));
}
