namespace Ostrevia.Game;

/// <summary>
/// Shows a vehicle in front of a sky. If the vehicle is rarer than usual, the background has the colour of its rarity instead. The stars stand
/// below the vehicle. A new vehicle has one golden star, and each upgrade makes another star golden.
/// </summary>
public sealed class VehiclePortrait : View
{
    const float StarSize = 28;

    readonly Image _back = new() { KeepsProportions = false, Inset = 0 };
    readonly Image _picture = new() { Inset = new(12, 0, 12, StarSize) };
    readonly Stars _stars = new(StarSize);

    public VehiclePortrait() =>
        Add(_back, _picture, new Box(_stars) { Surface = Marks.Count, At = Corner.Bottom, Position = new(0, 6), Padding = new(10, 3) });

    public void Show(TransportValues vehicle)
    {
        var rarity = (Rarity)vehicle.Entity.GetRarity();
        _back.Picture = rarity is Rarity.Usual ? Scenery.Of(Backgrounds.Nothing, SkyColour.Blue) : Cards.Back(rarity);
        _picture.Picture = vehicle.Entity.GetPicture();
        vehicle.ShowStars(_stars);
    }
}
