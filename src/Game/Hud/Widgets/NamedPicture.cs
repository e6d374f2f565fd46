using System.Numerics;

namespace Ostrevia.Game;

/// <summary>A picture on the main screen. Its name appears beside it while the pointer is over it.</summary>
public abstract class NamedPicture : View, IHovered
{
    /// <summary>The distance between a picture and its name, in points, when nothing stands between them.</summary>
    public const float UsualNameGap = 14;

    public readonly Label Caption = new("", HudLook.Text(22));

    readonly Vector2 _nameSide;
    readonly Box _captionPlate;

    /// <param name="nameSide">the side on which the name appears: left or right</param>
    protected NamedPicture(Vector2 nameSide)
    {
        _nameSide = nameSide;
        _captionPlate = Add(Plate(Caption, nameSide, Vector2.One - nameSide, Vector2.Zero));
        _captionPlate.Active = false;
        _captionPlate.TakesTaps = false;
        NameGap = UsualNameGap;
    }

    /// <summary>The distance between the picture and its name, in points.</summary>
    public float NameGap
    {
        get;
        set
        {
            field = value;
            _captionPlate.Position = (_nameSide - Corner.Middle) * 2 * value;
        }
    }

    public void PointerEntered(Pointer pointer) => _captionPlate.Active = true;

    public void PointerLeft(Pointer pointer) => _captionPlate.Active = false;

    protected static Box Plate(Label text, Vector2 at, Vector2 pivot, Vector2 position) =>
        new(text) { Surface = Backgrounds.Plate(Backgrounds.Pill), Padding = new(12, 2), At = at, Pivot = pivot, Position = position };
}
