/*
 * Subscribes to the popup messages in its constructor, which is the sole public member, so nothing
 * is shown until an instance exists. Messages that carry a text key are first rewritten as their
 * plain-text counterparts and then take the same path. Each Show overload for a message builds a
 * model and its buttons, and the last overload adds the buttons and hands the model to the window
 * queue.
 */
namespace Ostrevia.Game;

/// <summary>
/// Turns messages into popups. A popup opens at once, even above another popup. A popup that would repeat an open one is dropped.
/// </summary>
public sealed class PopupService
{
    readonly IWindowQueueController _queue;
    readonly ILocalizationService _texts;
    readonly ITimeService _timeService;
    readonly IDb _db;

    public PopupService(IWindowServicesContainer services, IDb db)
    {
        _queue = services.WindowQueueController;
        _texts = services.LocalizationService;
        _timeService = services.TimeService;
        _db = db;
        var messages = services.MessageService;
        messages.AddListener<OkPopupMessage>(Show);
        // The key is looked up when the message arrives, not when the listener is added.
        messages.AddListener<OkPopupKeyMessage>(message =>
            Show(new OkPopupMessage(_texts.Localize(message.MessageKey), message.AnalyticWindowName, message.Icon)));
        messages.AddListener<TwoButtonsAttentionPopupMessage>(Show);
        messages.AddListener<TimerAttentionPopupMessage>(Show);
        messages.AddListener<TimerAttentionPopupKeyMessage>(message => Show(
            new TimerAttentionPopupMessage(_texts.Localize(message.MessageKey), message.FinishTime, new(_texts.Localize(GameConst.BTN_OK)))
            {
                AnalyticWindowName = message.AnalyticWindowName,
            }));
        messages.AddListener<BuyAttentionPopupMessage>(Show);
        // Spending is confirmed at once, without a popup: OnConfirm runs inside the message
        // handler, and a null callback is skipped.
        messages.AddListener<SpendConfirmationMessage>(message => message.OnConfirm?.Invoke());
    }

    void Show(OkPopupMessage message) =>
        Show(new(message.Message, message.Icon, message.AnalyticWindowName), new AttentionPopupButtonContent(_texts.Localize(GameConst.BTN_OK)));

    void Show(TwoButtonsAttentionPopupMessage message)
    {
        // The names tell only the position. The question about leaving the game, for example,
        // passes its cancel text as Button and "btn_quit" as Button2, so quitting ends up in the
        // variable cancel.
        var (ok, cancel) = (message.Button, message.Button2);
        // An empty button gets a default text, and the with expression keeps its other values,
        // such as a click handler.
        if (cancel.IsEmpty) cancel = cancel with { ButtonText = _texts.Localize(GameConst.BTN_CANCEL), IconLeft = "" };
        if (ok.IsEmpty) ok = ok with { ButtonText = _texts.Localize(GameConst.BTN_OK) };
        // The second button of the message is added first.
        Show(new(message.Message, message.Icon, message.AnalyticWindowName) { Title = message.Title }, cancel, ok);
    }

    void Show(TimerAttentionPopupMessage message)
    {
        var model = new NewAttentionPopupModel(message.Message, message.Icon, message.AnalyticWindowName);
        model.SetupTimer(new(_timeService, _texts), message.FinishTime, message.Message2);
        Show(model, message.Button);
    }

    void Show(BuyAttentionPopupMessage message)
    {
        var price = _db.GetEntitiesById(message.PriceItemId);
        var model = new NewAttentionPopupModel(message.Message, NewAttentionPopupModel.AttentionIcon, message.AnalyticWindowName);
        model.SetupTimer(new(_timeService, _texts), message.FinishTime, message.Message2);
        var cancel = new AttentionPopupButtonContent(message.CancelButtonText, message.OnCancelButtonClick);
        var buy = new AttentionPopupButtonContent(message.BuyButtonText, message.OnBuyButtonClick)
        {
            ButtonText2 = message.BuyButtonText2,
            ButtonIcon = price?.GetSpriteResourceName() ?? "",
            ButtonBackground = price.GetPriceColour(),
        };
        Show(model, cancel, buy);
    }

    /// <summary>
    /// The uid comes from the text alone, so two popups with equal text but different buttons or
    /// icons share it. String hashes differ between runs of the program, so the uid must not be
    /// saved.
    /// </summary>
    void Show(NewAttentionPopupModel model, params ReadOnlySpan<AttentionPopupButtonContent> buttons)
    {
        foreach (var button in buttons) model.AddButton(button);
        _queue.Show<NewAttentionPopup, NewAttentionPopupModel, NewAttentionPopupViewModel>(model, uid: model.Message.GetHashCode());
    }
}

public static class PopupServiceRegister
{
    public static void AddPopupService(this ServicesSystem services) =>
        services.Add(services.New<PopupService>());
}
