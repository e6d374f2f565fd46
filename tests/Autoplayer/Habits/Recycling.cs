/*
 * Serves the toy factories first, and looks for a camp upgrade only when none of them needs
 * anything. Serve claims finished contracts and adds fuel in one visit to the window. Enlarge buys
 * the cheapest next stage among the tagged buildings, or nothing if that one can't be paid for.
 */
namespace Ostrevia.Autoplayer;

/// <summary>Feeds and empties the toy factories, and spends eco coins on the camp. Its trip and its plant are work like any other.</summary>
public sealed class Recycling(Player player) : Habit(player)
{
    public override bool TryAct() => Components.GetAllComponentsOfType<IdleGenerationComponent>().Any(Serve) || Enlarge();

    bool Serve(IdleGenerationComponent factory)
    {
        var fuel = factory.GetFuelItem();
        // Fuel is worth adding only if the tank has room and the player owns some.
        bool takesFuel = fuel.Count < factory.GetFuelCapacity() && Game.Count(fuel.Entity) > 0;
        if (!factory.Active || (!takesFuel && !factory.HaveCompletedContracts)) return false;

        var window = Player.Open<RecyclingToysFactoryWindow>(factory.KeyObject);
        if (factory.HaveCompletedContracts) Player.Press(window.ClaimButton, () => !factory.HaveCompletedContracts);
        if (takesFuel) Player.Press(window.AddMaxButton, Changes(fuel.Entity));
        return Player.Did("toy factory");
    }

    bool Enlarge()
    {
        // Buildings under construction or without a further upgrade drop out, and the lowest price
        // comes first.
        var steps =
            from building in Map.Buildings
            where building.Entity.HasTag(IDLE_PRODUCTION_TAG_ID) || building.Entity.HasTag(EVENT_SLOT_PRODUCTION_TAG_ID)
            let next = building.Entity.GetUpgrade()
            where next is not null && !Components.IsSite(building)
            let offer = Get<IDb>().GetStorePageItem(next.Id)!
            orderby offer.Count
            select (building, offer);
        // With no candidate, FirstOrDefault yields a pair of nulls, which fails the pattern and
        // ends the method here.
        if (steps.FirstOrDefault() is not ({ } cheapest, { } price) || Game.Count(price.CurrencyGameItem) < price.Count) return false;

        var window = Player.Open<WindowView>(cheapest);
        var button = window is RecyclingWindow factory ? factory.UpgradeButton : Player.Window<BuildingInfoWindow>().ActionButton;
        Player.PressAndConfirm(button, "btn_ok", Changes(price.CurrencyGameItem));
        return Player.Did("camp upgrade", price.GoodsGameItem);
    }
}
