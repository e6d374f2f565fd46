using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Two clouds of dots that drift in from the sides and keep swaying.</summary>
sealed class DotsAnimation : View
{
    const float Outside = 1300, Rest = 760, SecondsIn = 2, Sway = 50, SecondsOfLeg = 1;

    readonly View[] _clouds;

    public DotsAnimation()
    {
        Inset = 0;
        TakesTaps = false;
        _clouds = [Add(MakeCloud()), Add(MakeCloud())];
        _clouds[0].Rotation = 180;
    }

    public void Play()
    {
        Active = true;
        Drift(_clouds[0], new(-1, -260));
        Drift(_clouds[1], new(1, 260));
    }

    /// <param name="place">
    /// the place to which the cloud drifts: x is -1 for the left side of the screen and 1 for the right side, y is in points above the middle
    /// </param>
    static void Drift(View cloud, Vector2 place)
    {
        var rest = place with { X = place.X * Rest };
        cloud.StopMotions();
        cloud.Position = place with { X = place.X * Outside };
        cloud.MoveTo(rest, SecondsIn).OnComplete(() => cloud.SwayAround(rest, new(-Sway, 0), SecondsOfLeg));
    }

    /// <summary>Makes a grid of dots. The dots are smaller towards the edge of the grid.</summary>
    static View MakeCloud()
    {
        const int reach = 4;
        const float step = 52, largest = 26;
        var cloud = new View();
        for (int x = -reach; x <= reach; x++)
        {
            for (int y = -reach; y <= reach; y++)
            {
                float size = MathF.Round(largest * (1 - new Vector2(x, y).Length() / (reach + 1)));
                var place = new Vector2(x + y % 2 * 0.5f, y) * step;
                if (size > 4) cloud.Add(new Image(Marks.Word) { Size = new(size), Position = place, Tint = Colour.White.Fade(0.16f) });
            }
        }

        return cloud;
    }
}

static class SwayingViews
{
    /// <summary>Moves a view to one side and back, to the other side and back, and so on without end.</summary>
    public static void SwayAround(this View view, Vector2 rest, Vector2 reach, float secondsOfLeg) =>
        view.Stage!.Tweens.To(() => 0f, turn => view.Position = rest + reach * MathF.Sin(turn), MathF.Tau, 4 * secondsOfLeg)
            .Eased(Eases.Linear)
            .Looped()
            .On(view);
}
