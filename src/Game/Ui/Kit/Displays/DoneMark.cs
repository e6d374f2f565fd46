namespace Ostrevia.Game;

/// <summary>Marks something that is finished, or that the player already has, with a tick on a green ground.</summary>
public sealed class DoneMark : Box
{
    public DoneMark() : base(new Image(Assets.Picture("symbol_check")) { Size = new(28) })
    {
        Surface = Marks.GreenBadge;
        Size = new(48);
        TakesTaps = false;
    }
}
