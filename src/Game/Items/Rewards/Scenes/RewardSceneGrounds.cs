namespace Ostrevia.Game;

/// <summary>Creates the backgrounds of the reward scenes.</summary>
static class RewardSceneGrounds
{
    /// <summary>Creates a dark blue veil. With a darkness below 1, the city or the window behind the veil is still visible.</summary>
    public static View Night(float darkness)
    {
        var night = Frames.Dusk();
        night.Add(new Veil(new Colour("12236B").Fade(darkness)) { Inset = 0 }, Glow(new("3F80FF")));
        return night;
    }

    public static View EveningSky()
    {
        var sky = new View { Inset = 0, Surface = Backdrops.EveningSky };
        sky.Add(new Veil(new Colour("2A1F9C").Fade(0.72f)) { Inset = 0 }, Glow(new("5AA8FF")));
        return sky;
    }

    /// <summary>Creates a light that shines from the middle of the screen.</summary>
    static Image Glow(Colour colour) => new(Lights.Glow) { Size = new(512), Scale = new(5, 3.4f), Tint = colour, TakesTaps = false };
}
