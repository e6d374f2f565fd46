namespace Ostrevia.Autoplayer;

/// <summary>Grows the city towards the buildings that sleep in the forest: for certificates at once, for banknotes when it is crowded.</summary>
public sealed class BuyingLand(Player player) : Habit(player)
{
    const int Crowded = 6, SpareBanknotes = 20;

    readonly Land _land = new(player.Game);

    public override bool TryAct()
    {
        var land = Get<ExpansionsSystem>();
        var price = ExpansionPrice.After(land.PurchasedExpansions, Get<IDb>());
        bool hasCertificates = Game.Count(price.Certificates.GameItem) >= price.Certificates.Count;
        if (!hasCertificates && (Banknotes < price.Banknotes.Count + SpareBanknotes || _land.FreeTiles.Count() >= Crowded)) return false;
        if (land.GetPurchasableExpansions().MinBy(block => (!_land.CanLeadRoadInto(block), Remoteness(block))) is not { } block) return false;

        var map = Get<ITileMap<MapObject>>();
        var tile = land.GetTiles(block).First(tile => !map.GetContent(tile, out _));
        Player.Tap(tile, () => Game.TopWindow is ExpansionWindow);
        var window = Player.Window<ExpansionWindow>();
        Player.Press(hasCertificates ? window.FirstButton : window.SecondButton, () => !land.CanPurchaseExpansion(tile));
        return Player.Did("land");
    }

    /// <summary>The distance of a block from the old town and from the next sleeping building.</summary>
    float Remoteness(Expansion block)
    {
        var sleeping = Map.Buildings.Select(building => building.MapObject).Where(place => place is { Enabled: false });
        return block.Centre.Length() + sleeping.Select(place => (place!.GetVisualCenter() - block.Centre).Length()).DefaultIfEmpty().Min();
    }
}
