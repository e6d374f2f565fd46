namespace Ostrevia.Game;

/// <summary>
/// Lets the player pay fuel to end a trip at once. For a flight, the price also rises from the pointer. If the player lacks fuel, he sees an
/// offer with fuel. If there is no such offer, he is asked whether he wants to buy fuel.
/// </summary>
public sealed class TripAcceleration
{
    readonly TripChecks _checks;
    readonly FleetQuestions _questions;
    readonly Till _till;
    readonly IOfferTriggerService _offers;
    readonly IWindowQueueController _queue;
    readonly IMessageService _messages;

    /// <summary>
    /// The vehicle for which the player was asked to buy fuel, and the window with this question. The player may already have closed the
    /// window.
    /// </summary>
    (Transport Transport, IWindowViewData? Window)? _fuelQuestion;

    public TripAcceleration(
        TripChecks checks,
        FleetQuestions questions,
        Till till,
        IContractService contracts,
        IOfferTriggerService offers,
        IWindowQueueController queue,
        IMessageService messages)
    {
        _checks = checks;
        _questions = questions;
        _till = till;
        _offers = offers;
        _queue = queue;
        _messages = messages;
        contracts.OnContractFinish += (vehicle, _) => WithdrawFuelQuestion(vehicle);
    }

    /// <param name="complete">ends the trip; called as soon as the player has paid</param>
    public void Accelerate(Transport transport, Action<Transport> complete)
    {
        if (transport.Contract.Value is not { } contract || contract.IsCompleted()) return;
        if (contract.GetContractComponent<IAccelerateContractComponent>() is not { } acceleration) return;
        if (!acceleration.ExistBeh() || acceleration.AccelerationItem() is not { } fuel)
        {
            _messages.SendMessage(new OkPopupKeyMessage("text_cannot_complete_action", "cannot_complete_action"));
            return;
        }

        int price = acceleration.GetCurrentCost();
        if (!acceleration.CanAccelerate()) AskForFuel(transport, new InventoryItem(fuel, price), () => Accelerate(transport, complete));
        else if (!_checks.RefuseWithoutStand(transport))
        {
            acceleration.Accelerate(() =>
            {
                complete(transport);
                if (transport.TransportType is TransportType.Aircraft) _till.ShowSpent(fuel, price);
            });
        }
    }

    void AskForFuel(Transport transport, IInventoryItem fuel, Action whenBought)
    {
        if (_offers.ItemShortageTrigger(fuel.Entity)) return;
        _questions.Ask("text_not_enough_fuel", "not_enough_fuel", _questions.ShowMe(() =>
        {
            if (_checks.RefuseWithoutItems(transport, [fuel], whenBought)) _fuelQuestion = (transport, _queue.FirstWindow);
            else whenBought();
        }));
        _fuelQuestion = (transport, _queue.FirstWindow);
    }

    /// <summary>Closes the question about fuel, since the trip has ended while the question was open.</summary>
    void WithdrawFuelQuestion(KeyObject arrived)
    {
        if (_fuelQuestion is not ({ } transport, { } window) || transport.KeyObject != arrived) return;
        _fuelQuestion = null;
        _queue.CloseWindow(window);
    }
}
