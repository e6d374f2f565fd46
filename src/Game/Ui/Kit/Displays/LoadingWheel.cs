namespace Ostrevia.Game;

/// <summary>Tells the player to wait: an aircraft circles a ring that looks like a runway.</summary>
public sealed class LoadingWheel : View
{
    const float SecondsOfLap = 1.2f;

    public LoadingWheel(float size = 66)
    {
        Size = new(size);
        var aircraft = new Image(Assets.Picture("thing_aircraft"))
        {
            At = Corner.Top,
            Pivot = Corner.Middle,
            Size = new(size * 0.62f),
            Rotation = -45,
            Position = new(0, -size * 0.06f),
        };
        Add(new Image(Controls.LoadingRing) { Inset = 0 });
        Add(new Spinner { Inset = 0, Speed = -360 / SecondsOfLap }).Add(aircraft);
    }
}
