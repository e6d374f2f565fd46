/*
 * Asks for one to five stars and reacts to the answer. The view builds a question page and an
 * apology page, the view model binds them to the model, and the model stores the rating. A tap on
 * a star calls SetRate, which updates Rate and so the visible buttons; the confirm button then
 * calls AfterRate, which either switches to the apology or closes the window and opens the rating
 * page.
 */
namespace Ostrevia.Game;

public sealed class RateUsWindowModel(
    RateUsStorageV1 storage,
    ILocalizationService texts,
    IMessageService messages,
    IEnvironmentSystem environment,
    WebPages pages) : WindowModel, IAnalyticRateGameWindowProvider
{
    public const int MAX_RATE = 5;
    /// <summary>
    /// The highest rating that still leads to the apology.
    /// </summary>
    const int BAD_RATE = 3;

    /// <summary>The number of stars. 0 until the player has tapped a star.</summary>
    public ObservableInt Rate { get; } = new();

    public ObservableBool IsSorry { get; } = new();
    public UiViewTextButtonModel NormalButton { get; } = new();

    /// <summary>
    /// The rating is stored at the tap, not at the confirmation, so one tap is enough to stop later
    /// questions. Another tap overwrites it: 2 and then 5 leaves 5. The button gets its text and
    /// action before Rate changes, because that change makes it visible.
    /// </summary>
    public void SetRate(int stars)
    {
        storage.Rate = stars;
        storage.Rated = true;
        storage.SetDirty();
        NormalButton.Setup(texts.Localize(stars switch { 4 => GameConst.BTN_OK, 5 => "btn_great", _ => "btn_confirm" }), AfterRate);
        Rate.Value = stars;
    }

    /// <summary>
    /// With 3 stars the window stays open and shows the apology; with 4 it closes, thanks the
    /// player and opens the page named in the environment description.
    /// </summary>
    void AfterRate()
    {
        if (Rate.Value <= BAD_RATE)
        {
            IsSorry.Value = true;
            return;
        }

        CloseWindow();
        messages.SendMessage(new ToastMessage(texts.Localize("text_rate_thanks")));
        pages.OpenAddress(environment.GetDescription().GetString("rate_page"));
    }
}

/// <summary>Shows five stars, and an apology if the player gives only a few.</summary>
public sealed class RateUsWindow : WindowView
{
    const float StarSize = 104;

    public readonly Stars Stars = new(StarSize, RateUsWindowModel.MAX_RATE);
    public readonly List<Button> RateButtons = [];
    public readonly TextButton NotNowButton = Buttons.White("btn_close");
    public readonly TextButton NormalButton = Buttons.Blue();
    public readonly TextButton SorryButton = Buttons.Blue("btn_confirm");
    public readonly Box Pages;

    public RateUsWindow() : base(Frames.Popup("text_title_rate_the_game"))
    {
        // The buttons are added in the order of the stars, and the binders derive the rating from
        // this order.
        foreach (var star in Stars.Children)
            RateButtons.Add(star.Add(new Button { Inset = 0 }));
        var question = Page(
            Labels.Heading("text_desc1_rate_the_game", TextAlign.Centre),
            Labels.Second("text_desc2_rate_the_game", TextAlign.Centre),
            new Box(Stars) { Surface = Backgrounds.Well(24), Padding = 20 },
            NotNowButton,
            NormalButton);
        var apology = Page(Labels.Heading("text_desc_neg_rate_the_game", TextAlign.Centre), SorryButton);
        // The question has index 0 and the apology index 1, which the IsSorry binder relies on.
        Pages = Body.Add(new Box(question, apology) { Stretch = true });
    }

    static Column Page(params ReadOnlySpan<View> parts) => new(parts) { Spacing = 20, Stretch = true };
}

public sealed class RateUsWindowViewModel : ZCViewBinder<RateUsWindowModel, RateUsWindow>
{
    /// <summary>
    /// Star buttons count from 0 and ratings from 1, so the button at index 4 sets a rating of 5.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new IntBinder(Model.Rate, ShowRate),
        new ValueBinder<bool>(Model.IsSorry, isSorry => View.Pages.ShowOnly(isSorry ? 1 : 0)),
        new UiViewButtonBinder().Setup(Model.NormalButton, View.NormalButton),
        new ButtonBinder(View.NotNowButton, Model.CloseReceiver),
        new ButtonBinder(View.SorryButton, Model.CloseReceiver),
        .. View.RateButtons.Select((star, i) => new ButtonBinder(star, new Receiver<Button>(_ => Model.SetRate(i + 1)))),
    ];

    /// <summary>
    /// Before a rating the player can decline or close; afterwards both ways out disappear and the
    /// confirm button takes their place.
    /// </summary>
    void ShowRate(int stars)
    {
        View.Stars.Count = stars;
        View.NormalButton.Active = stars > 0;
        View.NotNowButton.Active = stars == 0;
        View.CloseButton.Active = stars == 0;
    }
}
