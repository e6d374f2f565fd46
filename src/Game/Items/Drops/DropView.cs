using System.Numerics;

namespace Ostrevia.Game;

/// <summary>One flying icon of a reward. When a reward has several icons, each stands for a share of the amount.</summary>
public sealed class DropView : View
{
    const float Rise = 200, RiseSeconds = 0.3f, FallSeconds = 0.7f, FlightSeconds = 0.7f, CurveSeconds = 0.5f;

    readonly Spinner _sparkle = new(Lights.Glory) { Inset = -40, Speed = 90 };
    readonly Image _icon = new() { Inset = 0 };
    readonly Label _count = new("", Bars.Text(32)) { At = Corner.BottomRight, Position = new(14, -8) };

    public DropView()
    {
        Size = new(84);
        TakesTaps = false;
        Add(_sparkle, _icon, _count);
    }

    public void Setup(Picture? icon, int count, Vector2 from)
    {
        _icon.Picture = icon;
        _count.Text = count > 1 ? count.Grouped() : "";
        Active = true;
        Scale = Vector2.One;
        ScreenPosition = from;
        _sparkle.Active = false;
    }

    /// <summary>Lets the icon hop, fall and shrink to nothing.</summary>
    public Motion DropBounceWindow() => Hop().Insert(RiseSeconds, Shrink(FallSeconds));

    /// <summary>Lets the icon hop, fall and then fly to its place.</summary>
    public Motion DropBounce(Vector2 destination)
    {
        float landed = RiseSeconds + FallSeconds;
        return Hop().Insert(landed, this.MoveToScreen(destination, FlightSeconds)).Insert(landed + 0.2f, Shrink(FlightSeconds - 0.2f));
    }

    /// <summary>Lets the icon hop, fall and fly to its place, with a turning light behind it.</summary>
    public Motion DropBounceCollection(Vector2 destination)
    {
        _sparkle.Active = true;
        return DropBounce(destination);
    }

    /// <summary>Lets the icon hop up and fly along a curve to its place.</summary>
    public Motion Drop(Vector2 destination)
    {
        var top = ScreenPosition + new Vector2(0, Rise);
        var middle = (top + destination) / 2 + new Vector2(0, destination.Y < top.Y ? 50 : -50);
        var curve = Stage!.Tweens.Path(
            () => new(ScreenPosition, 0),
            place => ScreenPosition = new(place.X, place.Y),
            [new(middle, 0), new(destination, 0)],
            CurveSeconds);
        return Stage.Tweens.Sequence()
            .Append(this.MoveToScreen(top, RiseSeconds).Eased(Eases.OutCirc))
            .Append(curve)
            .Join(this.ScaleTo(0.8f, 0.4f));
    }

    Motion Shrink(float seconds) => this.ScaleTo(0, seconds).Eased(Eases.InQuad);

    /// <summary>Lets the icon jump up and come down with a bounce, a little to one side.</summary>
    Sequence Hop()
    {
        var start = Position;
        var random = Stage!.Random;
        return Stage.Tweens.Sequence()
            .Insert(0, Slide(start.X + random.Next(-200, 201), RiseSeconds + FallSeconds))
            .Insert(0, Lift(start.Y + Rise, RiseSeconds))
            .Insert(RiseSeconds, Lift(start.Y - random.Next(101), FallSeconds).Eased(Eases.OutBounce));
    }

    Motion Slide(float to, float seconds) => Stage!.Tweens.To(() => Position.X, x => Position = Position with { X = x }, to, seconds);

    Motion Lift(float to, float seconds) => Stage!.Tweens.To(() => Position.Y, y => Position = Position with { Y = y }, to, seconds);
}
