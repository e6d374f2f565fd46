/*
 * Draws one level of a mastery pass as a card with its premium rewards, its price on the progress
 * line, its free rewards and a claim button. The card does not work out its own state: the owner
 * of the model sets State and HavePremium, and supplies the action behind the button. A change of
 * either value makes the view model redraw the card from the model and decide again whether it
 * shines.
 */
namespace Ostrevia.Game;

/// <summary>Levels are claimed in order: one that is reached waits until the one before it is collected.</summary>
public enum LevelState { BelowPrice, Waiting, Claimable, Collected }

/// <summary>One level of a mastery pass.</summary>
public sealed class RewardsCardModel
{
    public RewardsCardModel(BattlePassRewardGroup level, Picture? tokenIcon, Action collect, ILocalizationService texts, IMessageService messages)
    {
        Level = level;
        TokenIcon = tokenIcon;
        GetButton.Setup(collect);
        foreach (var reward in level.Rewards)
            (reward.Premium ? PremiumRewards : FreeRewards).Add(new ItemModel().Setup(reward.GoodsGameItem, reward.GoodsGameItemCount, texts, messages));
    }

    public BattlePassRewardGroup Level { get; }
    public Picture? TokenIcon { get; }
    /// <summary>
    /// The last reward alone decides the look of the whole card, so a level needs at least one
    /// reward; indexing an empty list from its end throws.
    /// </summary>
    public bool IsSpecial => Level.Rewards[^1].Unique;
    public ObservableCollection<ItemModel> PremiumRewards { get; } = new();
    public ObservableCollection<ItemModel> FreeRewards { get; } = new();
    public ObservableValue<LevelState> State { get; } = new(LevelState.BelowPrice);
    public ObservableBool HavePremium { get; } = new();
    public UIViewButtonReceiver GetButton { get; } = new();
}

/// <summary>Premium rewards above, free ones below, and between them a piece of the line that runs through all levels.</summary>
public sealed class RewardsCardView : Column
{
    /// <summary>
    /// The pass window builds its left column from the same constants, so a change here keeps both
    /// sides aligned.
    /// </summary>
    public const float TrackHeight = 340, LineHeight = 76, Gap = 14;

    public readonly TextButton GetButton = Buttons.Blue("btn_claim");
    public readonly PoolViewProvider<ItemCell> PremiumRewards;
    public readonly PoolViewProvider<ItemCell> FreeRewards;

    readonly Track _premium = new();
    readonly Track _free = new();
    readonly Image _lock = new(Assets.Picture("thing_lock")) { At = Corner.TopRight, Position = new(-8, -6), Size = new(52), TakesTaps = false };
    readonly Image _line = new(Marks.Word) { KeepsProportions = false, Inset = new(-16, 30), TakesTaps = false };
    readonly Image _tokenIcon = new() { Size = new(38) };
    readonly Label _tokenCount = new("", new(32, TextWeight.Black) { Colour = Colour.White, Wraps = false });
    readonly Row _price;

    public RewardsCardView()
    {
        Spacing = Gap;
        Padding = new(8, 0);
        Stretch = true;
        PremiumRewards = _premium.Cells;
        FreeRewards = _free.Cells;
        CardShine = new(_free);
        _premium.Add(_lock);
        _price = new Row(_tokenIcon, _tokenCount) { Height = 60, Padding = new(18, 0, 24, 0), Spacing = 8 };
        Add(_premium, new Box(_line, _price) { Height = LineHeight }, _free, GetButton);
    }

    public UIAnimationShine CardShine { get; }

    /// <summary>
    /// Creates a new view on each call, because both tracks of a card and the window's ownership
    /// row need a mark of their own.
    /// </summary>
    public static View DoneMark() =>
        new Box(new Image(Assets.Picture("symbol_check")) { Size = new(28) }) { Surface = Marks.GreenBadge, Size = new(48), TakesTaps = false };

    /// <summary>
    /// Sets every property that depends on the level in both directions, so a view that showed
    /// another state or level before keeps nothing of it.
    /// </summary>
    public void Show(RewardsCardModel card)
    {
        var state = card.State.Value;
        // A Waiting level counts as reached, so the coloured line shows how far the tokens go, not
        // how far the player has claimed.
        bool isReached = state is not LevelState.BelowPrice;
        _premium.Surface = card.IsSpecial ? Festive.Card(FestiveColour.Magenta) : Backgrounds.Amber(30);
        _free.Surface = card.IsSpecial ? Festive.Card(FestiveColour.Blue) : Backgrounds.Paper(30);
        // A level can be collected without premium. Then only the free track is marked as done,
        // and the premium track keeps its lock.
        _premium.IsDone = state is LevelState.Collected && card.HavePremium.Value;
        _free.IsDone = state is LevelState.Collected;
        // The lock shares its corner with the done mark, but the two never show together: the mark
        // needs premium, the lock its absence.
        _lock.Active = !card.HavePremium.Value;
        _line.Tint = isReached ? GameConst.MainOrangeColor : GameConst.ProgressGreyColor;
        _price.Surface = isReached ? Backgrounds.Amber(Backgrounds.Pill) : Backgrounds.Plate(Backgrounds.Pill);
        _tokenIcon.Picture = card.TokenIcon;
        _tokenCount.Text = $"{card.Level.Price}";
        _tokenCount.Tint = isReached ? GameConst.MainDarkColor : GameConst.MainWhiteColor;
        // The button is removed rather than greyed out in the other three states.
        GetButton.Active = state is LevelState.Claimable;
    }

    sealed class Track : Box
    {
        const float DoneOpacity = 0.7f;

        readonly Row _row = new() { Spacing = 12 };
        readonly View _done = DoneMark();

        public Track()
        {
            Height = TrackHeight;
            // The width is only a minimum, so a track with many rewards can grow, while the height
            // stays fixed to match the window's column.
            MinSize = new(232, TrackHeight);
            Padding = new(22, 0);
            Cells = new(_row, () => new(zoom: 1.4f));
            _done.At = Corner.TopRight;
            _done.Position = new(-10, -10);
            Add(_row, _done);
        }

        public PoolViewProvider<ItemCell> Cells { get; }

        public bool IsDone
        {
            set
            {
                _done.Active = value;
                // Only the rewards fade; the mark is a sibling of the row and keeps its full
                // strength.
                _row.Opacity = value ? DoneOpacity : 1;
            }
        }
    }
}

public sealed class RewardsCardViewModel : ZCViewBinder<RewardsCardModel, RewardsCardView>
{
    /// <summary>
    /// Turns the level's state into the yes or no that the shine's binder watches; Show keeps it up
    /// to date.
    /// </summary>
    readonly ObservableBool _isShining = new();

    /// <summary>
    /// State and HavePremium both lead to a full redraw, because the premium track's mark depends
    /// on the two together.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ValueBinder<LevelState>(Model.State, _ => Show()),
        new ObservableBinder<bool>(Model.HavePremium, _ => Show()),
        new AnimatedWhileBinder(_isShining, View.CardShine),
        new ViewBinder<ItemModel, ItemCell, ItemBinder>(Model.PremiumRewards, View.PremiumRewards),
        new ViewBinder<ItemModel, ItemCell, ItemBinder>(Model.FreeRewards, View.FreeRewards),
        new ButtonBinder(View.GetButton, Model.GetButton),
    ];

    void Show()
    {
        View.Show(Model);
        _isShining.Value = Model.State.Value is LevelState.Claimable;
    }
}
