namespace Ostrevia.Game;

/// <summary>Opens the bank above all other windows. If it is on top already, it only shows another page.</summary>
public interface IBankWindowController
{
    /// <param name="offerId">the offer to whose card the page scrolls; 0 for none</param>
    void ShowBank(BankPageType type, int offerId = 0);

    void CloseBank();

    // Nothing in the game uses the member below.

    /// <summary>Opens the bank where the player last left it.</summary>
    void ShowBank();
}

public sealed class BankWindowController(IWindowQueueController windows, Func<BankWindowModel> makeModel) : IBankWindowController
{
    /// <summary>The model from the last time when the bank was open. It remembers the page and the scroll position.</summary>
    BankWindowModel? _last;

    BankWindowModel? OpenBank => windows.GetWindowModel<BankWindowModel>();

    public void ShowBank()
    {
        if (_last is not { } earlier) ShowBank(BankPageType.Coins);
        else if (windows.FirstWindow?.GetModel() is not BankWindowModel) Show(bank => bank.Resume(earlier));
    }

    public void ShowBank(BankPageType type, int offerId = 0)
    {
        if (windows.FirstWindow?.GetModel() is BankWindowModel open) open.OpenPage((int)type, offerId);
        else Show(bank => bank.OpenPage((int)type, offerId));
    }

    public void CloseBank() => OpenBank?.CloseWindow();

    public void UpdateBank() => OpenBank?.Update();

    void Show(Action<BankWindowModel> steer)
    {
        // The window queue drops a request for the bank while the bank is open below another window. So the bank is closed first.
        CloseBank();
        _last = makeModel();
        steer(_last);
        windows.Show<BankWindow, BankWindowModel, BankWindowViewModel>(_last);
    }
}

public static class BankWindowControllerRegister
{
    public static void AddBankWindowController(this ServicesSystem services)
    {
        services.Add(services.New<BankGoodsBuilder>());
        services.Add(services.New<OfferCardBuilder>());
        services.Add(services.New<BankWindowCardBuilder>());
        var bank = services.Add<IBankWindowController, BankWindowController>();
        var messages = services.Get<IMessageService>();
        messages.AddListener<OpenBankWindowMessage>(message => bank.ShowBank(message.BankPage, message.OfferId));
        messages.AddListener<UpdateBankWindowMessage>(_ => bank.UpdateBank());
        messages.AddListener<CloseBankWindowMessage>(_ => bank.CloseBank());
    }
}
