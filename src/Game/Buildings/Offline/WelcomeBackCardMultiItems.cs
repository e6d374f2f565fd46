namespace Ostrevia.Game;

/// <summary>
/// Shows the citizens or the coins that the city has earned while the player was away, with up to two ways to get more. When the earnings
/// change, a new card replaces this one.
/// </summary>
public sealed class WelcomeBackCardMultiItemsModel
{
    public WelcomeBackCardMultiItemsModel(OfflineOffer offer, VideoButtonModel adButton, ILocalizationService texts, IMessageService messages)
    {
        Caption = offer switch
        {
            { Period.Kind: not OfflineKind.Residential } => texts.Localize("text_coins"),
            { Items: [] or [{ Entity.Id: GameConst.PASSENGERS_ID }] } => texts.Localize("text_citizens"),
            { Items: [var specialists] } => specialists.Entity.LocalizeName(texts),
            _ => texts.Localize("text_offline_passengers"),
        };
        MaxTime = texts.LocalizeTimeWithoutZeros(offer.MaxTime);
        Time = texts.LocalizeTimeWithoutZeros(offer.Time);
        AdButton = adButton;
        foreach (var item in offer.Items) Items.Add(new RewardElementModel().Setup(item.Entity, item.Count, texts, messages));
    }

    public string Caption { get; }
    public string MaxTime { get; }
    public string Time { get; }
    public ObservableCollection<RewardElementModel> Items { get; } = new();
    public VideoButtonModel AdButton { get; }

    /// <summary>
    /// Whether the card offers to double the earnings. It does so only when the earnings are worth at least as much as the doubling costs.
    /// </summary>
    public bool IsWorthDoubling { get; set; }

    public UiViewTextIconTextButtonModel BuyButton { get; } = new();
}

public sealed class WelcomeBackCardMultiItemsView : Column
{
    public readonly RewardRow Items = new(iconSize: 100);
    public readonly VideoButton AdButton = new("btn_get_x1_5", 66) { Grow = 1 };
    public readonly TextButton BuyButton = Buttons.Green("btn_get_x2", 66);

    readonly Label _caption = Labels.Heading(align: TextAlign.Centre);
    readonly Fact _time = new("thing_time", "text_offline_for");
    readonly Fact _maxTime = new("thing_lock", "text_maximum_offline_time");

    public WelcomeBackCardMultiItemsView()
    {
        Surface = Backgrounds.Row(26);
        Width = 558;
        Padding = 24;
        Spacing = 14;
        Stretch = true;
        BuyButton.Grow = 1;
        Add(_caption, Items, _time, _maxTime, Labels.Second("text_get_more", TextAlign.Centre), new Row(AdButton, BuyButton) { Spacing = 16 });
    }

    public void Show(WelcomeBackCardMultiItemsModel card)
    {
        _caption.Text = card.Caption;
        _time.Value.Text = card.Time;
        BuyButton.Active = card.IsWorthDoubling;
        _maxTime.Value.Text = card.MaxTime;
    }
}

public sealed class WelcomeBackCardMultiItemsViewModel : ZCViewBinder<WelcomeBackCardMultiItemsModel, WelcomeBackCardMultiItemsView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return
        [
            View.Items.BinderOf(Model.Items),
            new VideoButtonViewModel().Setup(Model.AdButton, View.AdButton),
            new UiViewButtonBinder().Setup(Model.BuyButton, View.BuyButton),
        ];
    }
}
