namespace Ostrevia.Game;

/// <summary>A tick on a green ground. It marks what the player has already.</summary>
public sealed class DoneMark : Box
{
    public DoneMark() : base(new Image(Assets.Picture("symbol_check")) { Size = new(28) })
    {
        Surface = Marks.GreenBadge;
        Size = new(48);
        TakesTaps = false;
    }
}
