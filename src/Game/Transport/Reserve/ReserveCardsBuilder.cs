/*
 * Turns the places of one reserve into cards whose buttons carry the actions. MakeCards reads the
 * player's places and the offers from the reserve system, and the card methods bind each button to
 * a closure over its slot or offer. No cards are kept here: taking out a vehicle or buying a place
 * changes the reserve system, whose SlotUpdated event makes the window ask for a new list.
 */
namespace Ostrevia.Game;

/// <summary>Creates the cards of the reserve window, and does what their buttons say.</summary>
public sealed class ReserveCardsBuilder(
    Action closeWindow,
    ITransportReserveSystem reserve,
    IParkingPopupSystem standPopups,
    Till till,
    ILocalizationService texts,
    IMessageService messages)
{
    /// <summary>
    /// Creates the cards in this order: vehicles, empty places, places for sale, and places that later levels of the building will bring.
    /// </summary>
    public List<ReserveCardModel> MakeCards(TransportType type)
    {
        var slots = reserve.GetPlayerSlots(type);
        var offers = reserve.GetDbSlots(type);

        // The save only says how many places were bought. So the cheapest places count as bought.
        var forSale = offers.Where(offer => offer.Currency is not null).TakeLast(offers.Count - slots.Count);
        // Offers are sorted by cost, so owned places are skipped from the cheap end. With costs 0,
        // 0, 10, 20 and three owned places, TakeLast(1) leaves only the one for 20. More places
        // than offers give a negative count, which yields no card for sale.
        List<ReserveCardModel> cards =
        [
            .. slots.Where(slot => slot.Transport is not null).Select(VehicleCard),
            .. slots.Where(slot => slot.Transport is null).Select(_ => VacantCard(type)),
            .. forSale.Select((offer, place) => ForSaleCard(offer, type, isNext: place == 0)),
        ];
        // Before the building exists there are no offers, so a player without places sees only
        // placeholders.
        while (cards.Count < reserve.GetMaximumDbSlots(type))
            cards.Add(new(ReserveCardKind.Placeholder) { Description = texts.Localize("text_reserve_later_place") });
        return cards;
    }

    ReserveCardModel VehicleCard(ReserveSlot slot)
    {
        var transport = slot.Transport!;
        var button = MakeButton("btn_reserve_to_stand", "IconsClean/Ico_Unboxing", ButtonColour.Blue, () => TakeOut(slot));
        var values = TransportValues.Of(transport, texts);
        return new(ReserveCardKind.Vehicle) { Transport = transport, Values = values, Title = values.Name, Button = button };
    }

    ReserveCardModel VacantCard(TransportType type) => new(ReserveCardKind.Vacant)
    {
        Title = texts.Localize("text_reserve_vacant"),
        Description = texts.Localize("text_reserve_vacant_desc"),
        Button = MakeButton(type is TransportType.Aircraft ? "btn_from_hangar" : "btn_from_garage", "IconsClean/Ico_Inboxing", ButtonColour.Orange, () =>
        {
            closeWindow();
            if (type is TransportType.Aircraft) messages.SendMessage(new OpenFlightWindowMessage());
            else messages.SendMessage(new OpenTruckContractWindowMessage());
        }),
    };

    /// <summary>
    /// TryBuySlot adds a place without noting which offer paid for it, so only the cheapest
    /// remaining offer gets a working button. The others show their price through LaterOffer.
    /// </summary>
    ReserveCardModel ForSaleCard(ReserveSlotDb offer, TransportType type, bool isNext)
    {
        var button = new UiViewIconTextButtonModel();
        button.Setup(() => Buy(offer, type));
        button.SetPrice(offer.Currency!, offer.Cost, texts);
        return new(ReserveCardKind.ForSale)
        {
            Title = texts.Localize("text_reserve_stand_for_sale"),
            Description = texts.Localize(isNext ? "text_reserve_stand_for_sale_desc" : "text_reserve_sold_in_order"),
            LaterOffer = isNext ? null : offer,
            Button = isNext ? button : null,
        };
    }

    UiViewIconTextButtonModel MakeButton(string key, string icon, ButtonColour colour, Action action)
    {
        var button = new UiViewIconTextButtonModel { Background = { Value = colour }, Icon = { Value = Assets.Picture(icon) } };
        button.Setup(texts.Localize(key), action);
        return button;
    }

    void TakeOut(ReserveSlot slot)
    {
        // The vehicle is held in a local, since a successful TryTakeFromReserve sets
        // slot.Transport to null while the message at the end still needs it.
        if (slot.Transport is not { } transport) return;
        // Asked beforehand, because TryTakeFromReserve logs a refusal as an error.
        if (!reserve.CanTakeFromReserve(transport))
        {
            standPopups.ShowPopupNoFreeStand(transport.TransportType, closeWindow);
            return;
        }

        if (!reserve.TryTakeFromReserve(slot)) return;
        closeWindow();
        if (transport.TransportType is TransportType.Aircraft) messages.SendMessage(new OpenFlightWindowOnAircraftMessage(transport.KeyObject));
        else messages.SendMessage(new OpenTruckContractWindowOnTransportMessage(transport.KeyObject));
    }

    void Buy(ReserveSlotDb offer, TransportType type)
    {
        var currency = offer.Currency!;
        // The price is taken in TryBuySlot, which runs only as the callback of the confirmation.
        if (till.Check(currency, offer.Cost)) messages.ConfirmSpending(currency, offer.Cost, () => reserve.TryBuySlot(offer, type));
    }
}
