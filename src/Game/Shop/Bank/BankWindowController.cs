namespace Ostrevia.Game;

/// <summary>Until there is a bank, a popup tells which currency is missing.</summary>
public sealed class StandInBank
{
    public StandInBank(IMessageService messages, ILocalizationService texts) =>
        messages.AddListener<NotEnoughCurrencyMessage>(message => messages.SendMessage(
            new OkPopupMessage(texts.GetNotEnoughCurrencyKey(message.Entity), "not_enough_currency", message.Entity.GetSpriteResourceName())));
}

public static class BankWindowControllerRegister
{
    public static void AddBankWindowController(this ServicesSystem services) => services.New<StandInBank>();
}
