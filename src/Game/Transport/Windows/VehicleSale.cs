/*
 * Refuses a sale while the vehicle is on a trip or the player's level is too low for selling
 * aircraft, and otherwise sells only once the player confirms the refund shown in the question.
 */
namespace Ostrevia.Game;

/// <summary>Asks the player whether he wants to sell a vehicle, and sells it.</summary>
public sealed class VehicleSale(
    ITransportSeller seller, TripChecks checks, IPlayerData player, IMessageService messages, ILocalizationService texts)
{
    const int FirstLevelWithAircraftSales = 3;

    public void Sell(Transport transport)
    {
        if (checks.RefuseUnderWay(transport)) return;
        // At level 2 an aircraft is refused, at level 3 it passes; trucks skip this check.
        if (transport.TransportType is TransportType.Aircraft && player.CurrentLevel < FirstLevelWithAircraftSales)
        {
            messages.SendMessage(new OkPopupKeyMessage("text_sale_available_from"));
            return;
        }

        string question = texts.LocalizeFormat("text_vehicle_sell_confirm", texts.LocalizeCount(transport.CoinRefund).Highlight());
        var sell = new AttentionPopupButtonContent(texts.Localize(GameConst.BTN_SELL), () => seller.TrySell(transport));
        messages.SendMessage(new TwoButtonsAttentionPopupMessage(question, sell, new(), "vehicle_sell_confirm"));
    }
}
