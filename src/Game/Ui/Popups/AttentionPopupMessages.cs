namespace Ostrevia.Game;

/// <summary>
/// One button of a popup. The text of the button is already translated. In a popup with two buttons, an empty content stands for the usual "OK"
/// or "Cancel".
/// </summary>
public sealed record AttentionPopupButtonContent(string ButtonText = "", Action? OnButtonClicked = null)
{
    public string ButtonText2 { get; init; } = "";
    public string ButtonIcon { get; init; } = "";
    public string IconLeft { get; init; } = "";
    public string IconRight { get; init; } = "";
    public ButtonColour ButtonBackground { get; init; } = ButtonColour.Blue;

    public bool IsEmpty => ButtonText == "" && ButtonText2 == "" && ButtonIcon == "";

    /// <summary>Creates a button that leads the player to what the popup is about.</summary>
    public static AttentionPopupButtonContent ShowMe(ILocalizationService texts, Action showMe) =>
        new(texts.Localize(GameConst.BTN_SHOW_ME), showMe) { IconRight = GameConst.FORWARD_ARROW_ICON };
}

/// <summary>Tells the player something, with an "OK" button.</summary>
public sealed record OkPopupMessage(string Message, string AnalyticWindowName = "", string Icon = NewAttentionPopupModel.AttentionIcon);

/// <summary>Tells the player a text that is given by its key, with an "OK" button.</summary>
public sealed record OkPopupKeyMessage(string MessageKey, string AnalyticWindowName = "", string Icon = NewAttentionPopupModel.AttentionIcon);

/// <summary>Asks the player a question. The second button is usually for "cancel", and stands before the first one in the popup.</summary>
public sealed record TwoButtonsAttentionPopupMessage(
    string Message, AttentionPopupButtonContent Button, AttentionPopupButtonContent Button2,
    string AnalyticWindowName = "", string Icon = NewAttentionPopupModel.AttentionIcon)
{
    public string Title { get; init; } = GameConst.GAME_NAME;
}

/// <summary>Tells the player about something that ends at a certain time.</summary>
public sealed record TimerAttentionPopupMessage(string Message, long FinishTime, AttentionPopupButtonContent Button)
{
    public string Message2 { get; init; } = "";
    public string AnalyticWindowName { get; init; } = "";
    public string Icon { get; init; } = NewAttentionPopupModel.AttentionIcon;
}

public sealed record TimerAttentionPopupKeyMessage(string MessageKey, long FinishTime, string AnalyticWindowName = "");

/// <summary>Offers to end a waiting time at once, for a price.</summary>
/// <param name="PriceItemId">the currency of the price</param>
public sealed record BuyAttentionPopupMessage(
    string Message, string BuyButtonText, int PriceItemId, string BuyButtonText2, Action? OnBuyButtonClick,
    string CancelButtonText, Action? OnCancelButtonClick, string Message2, long FinishTime, string AnalyticWindowName);

/// <summary>Nothing in the game sends or receives this message.</summary>
public sealed record TimerTwoButtonsAttentionPopupMessage;

/// <summary>Sent before the player spends banknotes. The game confirms at once, since the player has already chosen to pay.</summary>
public sealed record SpendConfirmationMessage(string Amount, Action? OnConfirm);

public static class SpendConfirmation
{
    /// <summary>Pays a price in any currency. For banknotes, a <see cref="SpendConfirmationMessage"/> is sent first.</summary>
    public static void ConfirmSpending(this IMessageService messages, Entity? currency, int price, Action pay)
    {
        if (currency.HasTag(GameConst.MONEY_HARD_TAG_ID)) messages.SendMessage(new SpendConfirmationMessage($"{price}", pay));
        else pay();
    }
}
