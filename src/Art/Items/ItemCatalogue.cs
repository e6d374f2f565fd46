/*
 * Registers recipes that pair the number of an entity with the method that models it. AddItems
 * walks a table of plain items and then a list of chests, each of which also gets recipes for its
 * bottom and its lid. Every method receives the place on which it builds, and Item wraps it with
 * the settings that all these recipes share.
 */
namespace Ostrevia.Art;

sealed partial class Catalogue
{
    const int TravelTrunk = 1;

    /// <summary>Adds the items whose pictures are taken from models, because the packages of pictures contain nothing like them.</summary>
    void AddItems()
    {
        (int Entity, Action<Clay> Method)[] items =
        [
            (5022, Spares.TruckParts), (5025, Spares.Engine), (5026, Spares.PatchSet), (5028, Spares.Gearbox),
            (5012, Wares.Blankets), (5032, Wares.Flour), (5033, Wares.Planks), (5036, Wares.CoffeeBeans), (5038, Wares.CopperWire),
            (2005, Recyclables.Waste), (2006, Recyclables.Granules), (2032, Recyclables.EcoCoin),
            (7860, Recyclables.FewCoins), (7862, Recyclables.StackOfCoins), (7864, Recyclables.BinOfCoins),
            (943, Wares.Postcard), (5143, Wares.Mittens),
            (7000, Riches.Handful), (7002, Riches.Purse), (7004, Riches.Sack), (7006, Riches.Chest), (7008, Riches.Vault),
            (7323, Riches.Handful), (7325, Riches.Purse), (7327, Riches.Sack), (7329, Riches.Chest), (7331, Riches.Vault),
            (7020, Riches.Note), (7022, Riches.Bundle), (7024, Riches.Stack), (7026, Riches.Case), (7028, Riches.Safe),
            (7300, ThreeTrunks), (7301, ThreeTrunks),
            (7040, ground => Supplies.Can(ground, Paints.Red)), (7042, Supplies.Tank),
            (7044, ground => Supplies.Can(ground, Paints.Navy)), (7046, Supplies.Drums),
        ];
        foreach (var (entity, method) in items) Add(entity, Item(method));

        // The position in this list is the kind of chest that is drawn: 6701 is kind 0 and 7517 is
        // kind 6. A number inserted in the middle would change the look of all chests after it.
        int[] chests = [6701, 6702, 6703, 6704, 6705, 6706, 7517];
        foreach (var (kind, chest) in chests.Index())
        {
            Add(chest, Item(ground => Small.ClosedChest(ground, kind)));
            _recipes.Add($"chest_bottom_{chest}", Item(ground => Small.ChestBottom(ground, kind)));
            _recipes.Add($"chest_top_{chest}", Item(hinge => Small.ChestLid(hinge, kind)));
        }
    }

    static void ThreeTrunks(Clay ground)
    {
        // The place is moved before it is scaled, so .72 is measured in full units and only the
        // trunk shrinks to .66.
        Small.ClosedChest(ground.On(-.72, 0).Scaled(.66), TravelTrunk);
        Small.ClosedChest(ground.On(.72, 0).Scaled(.66), TravelTrunk);
        Small.ClosedChest(ground.At(0, 1, 0, 10).Scaled(.66), TravelTrunk);
    }

    static Recipe Item(Action<Clay> method) => new([method], Plain, 1, .6f);
}
