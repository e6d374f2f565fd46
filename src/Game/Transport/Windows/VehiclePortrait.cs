namespace Ostrevia.Game;

/// <summary>A vehicle on the colour of its rarity, above its stars: those of its upgrades are lit.</summary>
public sealed class VehiclePortrait : View
{
    const float StarSize = 34;

    readonly Image _back = new() { KeepsProportions = false, Inset = 0 };
    readonly Image _picture = new() { Inset = new(12, 6, 12, StarSize) };
    readonly Stars _stars = new(StarSize) { At = Corner.Bottom, Position = new(0, 8) };

    public VehiclePortrait() => Add(_back, _picture, _stars);

    public void Show(Transport transport)
    {
        var model = transport.KeyObject.Entity;
        _back.Picture = Cards.Back((Rarity)model.GetRarity());
        _picture.Picture = model.GetPicture();
        _stars.ShowFirst(transport.Stars);
        _stars.Count = transport.TransportUpgrades.UpgradesAmount;
    }
}
