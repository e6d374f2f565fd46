namespace Ostrevia.Game;

/// <summary>Creates the buttons that sell the premium track of a pass.</summary>
public static class PremiumButton
{
    /// <summary>
    /// Creates the button of a pass. The button opens the window with the offer. If the pass has no such window, the button buys the premium
    /// track at once.
    /// </summary>
    public static UiViewTextButtonModel Of(IBattlePass pass, ILocalizationService texts, IMessageService messages)
    {
        if (pass.AdType is BattlePassAdType.None) return WithPrice(pass.BattlePassPrice, pass.BuyBattlePass, texts);
        var button = new UiViewTextButtonModel();
        button.Background.Value = ButtonColour.Blue;
        button.Setup(texts.Localize("btn_get"), () => messages.SendMessage(new OpenBattlePassAdWindow(pass.BattlePassEntity.Id)));
        return button;
    }

    public static UiViewTextButtonModel WithPrice(BankProduct? product, Action buy, ILocalizationService texts)
    {
        var button = new UiViewTextButtonModel();
        if (product is not null) button.SetPrice(product.Currency, product.Price, texts);
        button.Setup(buy);
        return button;
    }
}
