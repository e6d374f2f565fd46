/*
 * Keeps a heart, a bar and a points text in step with the player's loyalty. Two events of the
 * controller both lead to Update, which works out all the shown values afresh, and the binder
 * carries them to the view through the observable properties. The values follow the controller
 * only between Subscribe and Unsubscribe.
 */
namespace Ostrevia.Game;

/// <summary>Shows the loyalty level and the progress to the next one, in the friends window.</summary>
public sealed class FriendsLoyaltyBlockModel : ISubscribing
{
    readonly IPlayerLoyaltyController _loyalty;
    readonly ILocalizationService _texts;

    public FriendsLoyaltyBlockModel(IPlayerLoyaltyController loyalty, ILocalizationService texts, IMessageService messages)
    {
        _loyalty = loyalty;
        _texts = texts;
        InfoButton.Setup(() => messages.SendMessage(new OpenLoyaltyWindowMessage()));
    }

    public ObservableString Level { get; } = new();
    public ObservableFloat Progress { get; } = new();
    public ObservableString ProgressPoints { get; } = new();
    public UIViewButtonReceiver InfoButton { get; } = new();

    public void Subscribe()
    {
        _loyalty.OnLoyaltyLevelChanged += OnLevelChanged;
        _loyalty.OnLoyaltyPointsChanged += Update;
        // The events tell only of later changes, so without this first call the block would show
        // nothing until the next one.
        Update();
    }

    public void Unsubscribe()
    {
        _loyalty.OnLoyaltyLevelChanged -= OnLevelChanged;
        _loyalty.OnLoyaltyPointsChanged -= Update;
    }

    /// <summary>
    /// The level passed by the event is not used. Update reads level, points and target from the
    /// controller together, so both events give the same result.
    /// </summary>
    void OnLevelChanged(int level) => Update();

    void Update()
    {
        bool isHighest = _loyalty.CurrentLoyaltyLevel == _loyalty.MaxLoyaltyLevel;
        int received = _loyalty.CurrentLevelReceivedLoyaltyPoints;
        int target = _loyalty.CurrentLevelTargetLoyaltyPoints;
        Level.Value = $"{_loyalty.CurrentLoyaltyLevel}";
        // The cast comes before the division, because whole numbers would give 0 for an unfinished
        // level: 30 of 120 points gives 0.25. The highest level shows a full bar, and so does a
        // target of zero or less, which also avoids dividing by zero.
        Progress.Value = isHighest || target <= 0 ? 1 : (float)received / target;
        ProgressPoints.Value = isHighest ? _texts.Localize("text_max_lvl") : $"{received.Grouped()} / {target.Grouped()}";
    }
}

public sealed class FriendsLoyaltyBlock : Row
{
    public readonly LoyaltyHeart Heart = new();
    public readonly ProgressBar Progress = new(BarColour.Red);
    public readonly Button InfoButton = Buttons.Info();

    public FriendsLoyaltyBlock()
    {
        Surface = Backgrounds.Paper(30);
        Padding = new(24, 22, 28, 22);
        Spacing = 18;
        var name = Labels.Heading("text_friend_loyalty_name");
        name.Grow = 1;
        Add(Heart, new Column(new Row(name, InfoButton), Progress) { Spacing = 10, Stretch = true, Grow = 1 });
    }
}

/// <summary>Shows a heart with a loyalty level on it.</summary>
public sealed class LoyaltyHeart : View
{
    public readonly Label Level = new("", Bars.Text(34)) { Inset = new(0, 0, 0, 8) };

    public LoyaltyHeart()
    {
        Size = new(88);
        Add(new Image(Assets.Picture("IconsClean/Ico_Loyalty")) { Inset = 0 }, Level);
    }
}

public sealed class FriendsLoyaltyBlockViewModel : ZCViewBinder<FriendsLoyaltyBlockModel, FriendsLoyaltyBlock>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new StringBinder(Model.Level, View.Heart.Level),
        new SliderBinder(Model.Progress, View.Progress),
        new StringBinder(Model.ProgressPoints, View.Progress.Text),
        new ButtonBinder(View.InfoButton, Model.InfoButton),
    ];
}
