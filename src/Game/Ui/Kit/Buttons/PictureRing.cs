namespace Ostrevia.Game;

/// <summary>Shows a picture of what is being made, on a tinted disc. The ring around the picture fills as the work goes on.</summary>
public sealed class PictureRing : Button
{
    public readonly Image Disc = new(WorkRings.Disc) { Inset = 0, TakesTaps = false, Tint = WorkRings.Working };
    public readonly Image Ring = new(WorkRings.Progress) { Inset = 0, TakesTaps = false, Fill = Fill.Ring(0) };
    public readonly Image Icon;

    public PictureRing(float size = 200)
    {
        Size = new(size);
        Icon = new Image { At = Corner.Middle, Size = new(MathF.Round(size * 0.56f)), TakesTaps = false };
        Add(new Image(WorkRings.Track) { Inset = 0, TakesTaps = false }, Disc, Ring, Icon);
    }
}
