/*
 * Brings the player into each kind of shortage through the game's own windows, so that an offer
 * can answer it. Prepare must run once before RunInto, because the flights, the truck and the
 * upgrade need the vehicles and the turbine it provides. RunInto picks the way for the given kind.
 * Most ways set the missing item to zero, open a window and press the button that needs it.
 */
using static Ostrevia.Game.TriggerTypes;

namespace Ostrevia.Game.Tests;

/// <summary>Takes something from the player, who then presses a button that needs it.</summary>
static class Shortages
{
    const int OrderForAllKinds = 6100;
    const string Aircraft = "little-sparrow", LargeAircraft = "coast-albatross", Truck = "husky-pup";

    public static void Prepare(PlayedGame game)
    {
        game.GiveVehicle(Aircraft);
        game.GiveVehicle(LargeAircraft);
        game.Build("wind-turbine");

        // The truck is worn, so it asks before it sets off with diesel that was just bought.
        var truck = game.GiveVehicle(Truck);
        game.Do(() => truck.SetHealthPoints(1));
        game.CloseWindows();
    }

    public static void RunInto(PlayedGame game, TriggerTypes kind)
    {
        // Flights serve several other kinds too. Without this stock they would run into a lack of
        // kerosene first and bring the wrong offer.
        game.Hold("kerosene", kind is NotEnoughKerosene ? 0 : 100);
        // A kind without a case does nothing, and the caller then finds no popup. A new trigger
        // therefore needs its own way here.
        switch (kind)
        {
            case NotEnoughKerosene: ChooseFlight(game, Aircraft, "clover-field"); break;
            case NotEnoughDiesel: SendTruck(game); break;
            case NotEnoughCitizens: FindPassengers(game, "citizens", row: 0); break;
            case NotEnoughTourists: FindPassengers(game, "tourists", row: 1); break;
            case NotEnoughEngineers: FindPassengers(game, "engineers", row: 2); break;
            case NotEnoughMedics: FindPassengers(game, "medics", row: 3); break;
            case NotEnoughConstructionItems: UpgradeTurbine(game); break;
            case NotEnoughLandCertificates: UnlockLand(game); break;
            case NotEnoughCoins: Shop(game, "coins", "bookshop"); break;
            case NotEnoughBanknotes: Shop(game, "banknotes", "travel-trunk"); break;
            case NotEnoughFlightItems: FlyWithoutLunch(game); break;
        }

        game.Settle();
    }

    /// <summary>
    /// The aircraft must be in the fleet and the destination must have exactly one card, or the
    /// lookup throws.
    /// </summary>
    static void ChooseFlight(PlayedGame game, Thing model, Thing destination)
    {
        game.Send(new OpenSelectFlightWindowMessage(Vehicle(game, model), destination.Id));
        game.Hands.Tap(game.View<SelectFlightWindow2>().Cards.Cards.Single(card => card.Flight!.FlightEntity.Id == destination.Id).Button);
        game.Settle();
    }

    static void FlyWithoutLunch(PlayedGame game)
    {
        game.Hold("lunch-boxes", 0);
        ChooseFlight(game, LargeAircraft, "snowcap-lodge");
    }

    static void FindPassengers(PlayedGame game, Thing kind, int row)
    {
        // Sets an order for the flight beforehand, so that the popup has a row for each kind. The
        // row passed in must match the kind: 0 citizens, 1 tourists, 2 engineers, 3 medics.
        game.Do(() => game.Get<IFlightService>().SetTutorialOrder(game.Entity("clover-field"), game.Entity(OrderForAllKinds)));
        ChooseFlight(game, Aircraft, "clover-field");

        // This must happen at once, because a bus that brings somebody takes the button away.
        game.Hold(kind, 0);
        game.Do(game.View<OnboardingPassengersPopup>().Passengers.Cards[row].FindButton.Press);
    }

    static void SendTruck(PlayedGame game)
    {
        game.Hold("diesel", 0);
        game.Send(new OpenSelectTruckContractWindowMessage(Vehicle(game, Truck)));
        // Some contracts may be out of reach, so the first one whose button can be tapped is
        // taken.
        game.Hands.Tap(game.View<SelectTenderWindow>().Cards.Cards.First(card => game.Hands.CanTap(card.RunButton)).RunButton);
    }

    static void UpgradeTurbine(PlayedGame game)
    {
        game.Hold("steel-bolts", 0);
        game.Tap("wind-turbine");
        game.Settle();
        game.Press("btn_upgrade");
        game.Settle();
        // Opening the upgrade is not enough: the shortage arises when this button is pressed with
        // no steel bolts in stock.
        game.Hands.Tap(game.View<BuildingInfoWindow>().ActionButton);
    }

    static void UnlockLand(PlayedGame game)
    {
        game.Hold("land-certificate", 0);
        game.Send(new BuyExpansionMessage(game.Get<IExpansionsSystem>().GetPurchasableExpansions()[0].Min));
        game.Settle();
        // Taps the certificates shown in the land window, which is where their lack is answered.
        game.Hands.Tap(game.View<ExpansionWindow>().Item);
    }

    static void Shop(PlayedGame game, Thing currency, Thing goods)
    {
        game.Hold(currency, 0);
        // The currency is emptied before the shop opens, so the price is out of reach whatever the
        // goods cost.
        game.PressButtonOf(game.ShowInShop(goods));
    }

    static Transport Vehicle(PlayedGame game, Thing model) => game.Fleet.First(vehicle => vehicle.KeyObject.Entity.Id == model.Id);
}
