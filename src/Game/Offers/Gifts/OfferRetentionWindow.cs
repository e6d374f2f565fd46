/*
 * Shows a popup with an offer's gift, a countdown, and a claim button that replaces the countdown
 * at zero. The message brings the offer, the observable seconds and the callback for the claim.
 * The model turns the seconds into a text and a ready flag, the view binder passes both on, and
 * the view switches its parts by the flag. The model does not count down itself: it follows the
 * message's timer between Subscribe and Unsubscribe.
 */
namespace Ostrevia.Game;

/// <param name="Timer">how many seconds are left until the gift can be claimed</param>
public sealed record OfferRetentionWindowMessage(Offer Offer, ObservableInt Timer, Action OnClaimButtonClick);

/// <summary>
/// Shows a gift and the time until the player can claim it. After that, a button takes the place of the time. The window closes when the offer
/// ends.
/// </summary>
public sealed class OfferRetentionWindowModel : WindowModel, ISubscribing, IAnalyticOfferWindowProvider
{
    readonly OfferRetentionWindowMessage _request;
    readonly ILocalizationService _texts;
    /// <summary>
    /// Both are created in the constructor but bound in Subscribe, so a model that is not
    /// subscribed reacts neither to the timer nor to the end of the offer.
    /// </summary>
    readonly IZCBinder _timer, _offerEnd;

    public OfferRetentionWindowModel(OfferRetentionWindowMessage request, ILocalizationService texts, IMessageService messages)
    {
        _request = request;
        _texts = texts;
        _timer = new IntBinder(request.Timer, ShowTimeLeft);
        _offerEnd = request.Offer.LeftTime.WhenOver(CloseWindow);

        // The entity must have an OfferDelayedRewardMetaBeh: the ! only quiets the compiler, and a
        // missing one throws on the next line. A missing Drop is allowed and leaves Rewards empty.
        var entity = request.Offer.OfferEntity;
        TitleText = texts.Localize(entity.Get<OfferDelayedRewardMetaBeh>()!.Title);
        Icon = entity.GetBigPicture();
        foreach (var item in entity.Get<Drop>()?.Items ?? []) Rewards.Add(new ItemModel().SetupPrize(item.GameItem, item.Count, _texts, messages));
        ClaimButton.Setup(Claim);
    }

    public string TitleText { get; }
    public Picture? Icon { get; }
    public ObservableCollection<ItemModel> Rewards { get; } = new();
    public ObservableBool IsReadyToClaim { get; } = new();
    public ObservableString TimerText { get; } = new();
    public UIViewButtonReceiver ClaimButton { get; } = new();

    public int OfferId => _request.Offer.OfferEntity.Id;
    public bool GetReward => IsReadyToClaim.Value;

    public void Subscribe()
    {
        _timer.Bind();
        _offerEnd.Bind();
    }

    public void Unsubscribe()
    {
        _timer.Unbind();
        _offerEnd.Unbind();
    }

    void ShowTimeLeft(int seconds)
    {
        TimerText.Value = _texts.LocalizeTime(seconds).Trim();
        // The gift is ready at exactly 0: with 1 the player still sees the time, with 0 the
        // button.
        IsReadyToClaim.Value = seconds == 0;
    }

    void Claim()
    {
        // The time is not checked here, because the view keeps the button hidden until
        // IsReadyToClaim is true. The window is told to close before the callback runs.
        CloseWindow();
        _request.OnClaimButtonClick();
    }
}

public sealed class OfferRetentionWindow : WindowView
{
    public readonly Image Art = new() { Inset = 24 };
    public readonly PoolViewProvider<ItemCell> Rewards;
    public readonly Label Timer = Labels.Heading();
    public readonly TextButton ClaimButton = Buttons.Orange(GameConst.BTN_CLAIM, 84);

    readonly Label _description = Labels.Body("text_offer_ret_desc", TextAlign.Centre);
    readonly Label _ready = Labels.Heading("text_offer_ret_ready", TextAlign.Centre);
    readonly Row _wait;

    public OfferRetentionWindow() : base(Frames.Popup("", 960))
    {
        var cells = new Row { Spacing = 16, Align = Corner.Middle };
        Rewards = new(cells, () => new ItemCell());

        var stage = new View { Height = 340, Surface = Festive.Card(FestiveColour.Violet) };
        stage.Add(Art);

        var clock = new Image(Assets.Picture("thing_time")) { Size = new(52) };
        _wait = new Row(clock, Labels.Second("text_offer_ret_time_left"), Timer)
        {
            Surface = Backgrounds.Well(),
            Height = 84,
            Padding = new(32, 0),
            Spacing = 16,
        };
        _ready.Tint = Palette.Good;
        ClaimButton.MinSize = new(360, 84);
        // The clock row and the button share one Box and are both 84 high, so the popup keeps its
        // height when one replaces the other.
        Body.Add(stage, _description, _ready, cells, new Box(_wait, ClaimButton));
    }

    public bool IsReadyToClaim
    {
        set
        {
            _ready.Active = value;
            ClaimButton.Active = value;
            _description.Active = !value;
            _wait.Active = !value;
        }
    }
}

public sealed class OfferRetentionWindowViewModel : ZCViewBinder<OfferRetentionWindowModel, OfferRetentionWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // The title and the picture cannot change in the model, so they are copied once. What
        // changes later goes through the binders below.
        View.Title.Text = Model.TitleText;
        View.Art.Picture = Model.Icon;
        return
        [
            new ValueBinder<bool>(Model.IsReadyToClaim, isReady => View.IsReadyToClaim = isReady),
            new StringBinder(Model.TimerText, View.Timer),
            new ViewBinder<ItemModel, ItemCell, ItemBinder>(Model.Rewards, View.Rewards),
            new ButtonBinder(View.ClaimButton, Model.ClaimButton),
        ];
    }
}

public static class OfferRetentionWindowControllerRegister
{
    public static void AddOfferRetentionWindowController(this ServicesSystem services) =>
        services.AddWindow<OfferRetentionWindowMessage, OfferRetentionWindow, OfferRetentionWindowModel, OfferRetentionWindowViewModel>(WindowPlace.InTurn);
}
