namespace Ostrevia.Game;

/// <summary>
/// Shows the citizens or the coins that the city has earned while the player was away, with two ways to get more. When the earnings change, a
/// new card replaces this one.
/// </summary>
public sealed class WelcomeBackCardMultiItemsModel
{
    public WelcomeBackCardMultiItemsModel(OfflineOffer offer, VideoButtonModel adButton, ILocalizationService texts, IMessageService messages)
    {
        Caption = texts.Localize(offer.Period.Kind is OfflineKind.Residential ? "text_citizens" : "text_coins");
        MaxTime = texts.LocalizeTimeWithoutZeros(offer.MaxTime);
        Time = texts.LocalizeTimeWithoutZeros(offer.Time);
        IsTooLong = offer.Time > offer.MaxTime;
        AdButton = adButton;

        // The caption also stands over specialists, who are no usual citizens. The names make clear who has come.
        bool hasNames = offer.Items.Exists(item => item.Entity.LocalizeName(texts) != Caption);
        foreach (var item in offer.Items)
        {
            var element = new RewardElementModel().Setup(item.Entity, item.Count, texts, messages);
            if (hasNames) element.Name.Value = item.Entity.LocalizeName(texts);
            Items.Add(element);
        }
    }

    public string Caption { get; }
    public string MaxTime { get; }
    public string Time { get; }

    /// <summary>Whether the player was away for longer than the time that counts.</summary>
    public bool IsTooLong { get; }

    public ObservableCollection<RewardElementModel> Items { get; } = new();
    public VideoButtonModel AdButton { get; }
    public UiViewTextIconTextButtonModel BuyButton { get; } = new();
}

public sealed class WelcomeBackCardMultiItemsView : Column
{
    public readonly RewardRow Items = new(iconSize: 100) { Grow = 1 };
    public readonly VideoButton AdButton = new("btn_get_x1_5", 66, ButtonColour.Orange) { Grow = 1 };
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
        _time.IsShort = card.IsTooLong;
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
