namespace Ostrevia.Game;

/// <summary>
/// The state of a level. The player has to collect the levels in their order. So a level that he has reached waits until he has collected the
/// previous level.
/// </summary>
public enum LevelState { BelowPrice, Waiting, Claimable, Collected }

/// <summary>The card of a level. Its owner calls <see cref="Refresh"/> after each change of the pass.</summary>
public sealed class RewardsCardModel
{
    readonly IBattlePass _pass;
    readonly BattlePassRewardGroup? _previous;
    readonly BattlePassRewardGroup? _next;
    readonly PassLayout _layout;

    /// <param name="standsAlone">whether the card stands beside the row of levels; its piece of the line is then not joined to others</param>
    public RewardsCardModel(
        IBattlePass pass,
        BattlePassRewardGroup level,
        PassLayout layout,
        Action collect,
        ILocalizationService texts,
        IMessageService messages,
        bool standsAlone = false)
    {
        _pass = pass;
        _layout = layout;
        StandsAlone = standsAlone;
        _previous = pass.RewardGroups.LastOrDefault(other => other.SortNumber < level.SortNumber);
        _next = pass.RewardGroups.FirstOrDefault(other => other.SortNumber > level.SortNumber);
        Level = level;
        Price = texts.LocalizeCount(level.Price);
        GetButton.Setup(collect);
        foreach (var reward in level.Rewards)
            (reward.Premium ? PremiumRewards : FreeRewards).Add(new ItemModel().Setup(reward.GoodsGameItem, reward.GoodsGameItemCount, texts, messages));
        Refresh();
    }

    public BattlePassRewardGroup Level { get; }
    public string Price { get; }
    public Picture? TokenIcon => _pass.ViewTokenEntity.GetPicture();
    public bool IsMastery => _layout is PassLayout.Mastery;
    public bool IsRace => _layout is PassLayout.Race;
    public bool StandsAlone { get; }

    /// <summary>Whether the premium and the free rewards look special.</summary>
    public (bool Premium, bool Free) IsSpecial
    {
        get
        {
            if (StandsAlone) return (true, true);
            var (premium, free) = (IsUnique(isPremium: true), IsUnique(isPremium: false));
            if (_layout is PassLayout.Race) return (premium, free);
            bool isLevelSpecial = IsMastery ? Level.Rewards[^1].Unique : premium && free;
            return (isLevelSpecial, isLevelSpecial);
        }
    }

    public ObservableCollection<ItemModel> PremiumRewards { get; } = new();
    public ObservableCollection<ItemModel> FreeRewards { get; } = new();
    public ObservableValue<LevelState> State { get; } = new(LevelState.BelowPrice);
    public ObservableValue<ProgressSliderModel> ProgressSlider { get; } = new(default);
    public ObservableBool HavePremium => _pass.HavePremium;

    /// <summary>
    /// Whether the price stands out. In a race, it does so only if the player can collect the level or is on his way to it from the level before.
    /// In other passes, it does so for every level that he has reached.
    /// </summary>
    public ObservableBool IsPriceLit { get; } = new();

    /// <summary>Whether a "show me" has led the player to a reward on this card.</summary>
    public ObservableBool IsPointedAt { get; } = new();

    public UIViewButtonReceiver GetButton { get; } = new();

    public void Refresh()
    {
        int tokens = _pass.TokenCount.Value;
        float reached = tokens >= Level.Price ? 1 : 0;
        ProgressSlider.Value = new(
            IsMastery ? reached : ProgressSliderModel.PartOfWay(tokens, _previous?.Price ?? 0, Level.Price),
            _next is null ? null : IsMastery ? reached : ProgressSliderModel.PartOfWay(tokens, Level.Price, _next.Price),
            BeginsHere: _previous is null || StandsAlone);

        if (_pass.IsRewardsCollected(Level.SortNumber)) State.Value = LevelState.Collected;
        else if (tokens < Level.Price) State.Value = LevelState.BelowPrice;
        else State.Value = _previous is null || _pass.IsRewardsCollected(_previous.SortNumber) ? LevelState.Claimable : LevelState.Waiting;

        bool isNext = State.Value is LevelState.BelowPrice && tokens >= (_previous?.Price ?? 0);
        IsPriceLit.Value = IsRace ? isNext || State.Value is LevelState.Claimable : State.Value is not LevelState.BelowPrice;
    }

    bool IsUnique(bool isPremium) => Level.Rewards.FirstOrDefault(reward => reward.Premium == isPremium) is { Unique: true };
}

/// <summary>Shows the premium and the free rewards of a level. Between them runs a piece of the line through all levels.</summary>
public sealed class RewardsCardView : Column
{
    public const float LineHeight = 76, Gap = 12;

    /// <summary>
    /// The height of the scroll bar below a row of levels, together with the gap above the bar, in points. A card beside the row leaves the
    /// same room free.
    /// </summary>
    public const float BarRoom = 44;

    /// <summary>The smallest height of a track, in points. It is the same for both tracks, so that they grow equally.</summary>
    public const float TrackHeight = 316;

    public readonly TextButton GetButton = Buttons.Blue(GameConst.BTN_CLAIM, height: 62);
    public readonly PoolViewProvider<ItemCell> PremiumRewards;
    public readonly PoolViewProvider<ItemCell> FreeRewards;

    readonly Track _premium = new();
    readonly Track _free = new();
    readonly Image _lock = new(Assets.Picture("thing_lock")) { At = Corner.TopRight, Position = new(-6, -6), Size = new(52), TakesTaps = false };
    readonly ProgressSliderView _line = new() { Inset = new(-8, 0) };
    readonly Image _tokenIcon = new() { Size = new(40) };
    readonly Label _tokenCount = new("", new(28, TextWeight.Black) { Colour = Colour.White, Wraps = false });
    readonly Row _price;

    public RewardsCardView()
    {
        Spacing = Gap;
        Padding = new(8, 0);
        Stretch = true;
        PremiumRewards = _premium.Cells;
        FreeRewards = _free.Cells;
        CardShine = new(_free);
        CardAnimation = new(this);
        _premium.Add(_lock);
        _free.Add(GetButton);
        _price = new Row(_tokenIcon, _tokenCount) { Height = 56, Padding = new(12, 0, 20, 0), Spacing = 6 };
        _line.Stop = _price;
        Add(_premium, new Box(_line, _price) { Height = LineHeight }, _free);
    }

    public UIAnimationShine CardShine { get; }

    /// <summary>A shine around the whole level.</summary>
    public UIAnimationShine CardAnimation { get; }

    /// <summary>Creates an empty row for the cards of levels.</summary>
    public static CardRow MakeRow()
    {
        var row = new CardRow(new Row { Align = Corner.TopLeft, Stretch = true });
        // Left of the row, this leaves room for the shine around a card, but hides the previous card.
        row.Scroll.Overhang = row.Scroll.Overhang with { Left = 7 };
        return row;
    }

    public void Show(RewardsCardModel card)
    {
        var state = card.State.Value;
        var isSpecial = card.IsSpecial;
        float doneOpacity = card.IsMastery ? 0.7f : 0.6f;
        Reversed = card.IsRace;
        _premium.Surface = isSpecial.Premium ? Festive.Card(FestiveColour.Magenta) : Backgrounds.Amber(30);
        _free.Surface = isSpecial.Free ? Festive.Card(FestiveColour.Blue) : Backgrounds.Paper(30);
        _premium.ShowDone(state is LevelState.Collected && card.HavePremium.Value, doneOpacity);
        _free.ShowDone(state is LevelState.Collected, doneOpacity);
        _lock.Active = !card.HavePremium.Value;
        foreach (var cell in PremiumRewards.Cards) cell.NameTint = card.IsMastery && !card.HavePremium.Value ? GameConst.MainGreyColor : null;
        _line.Progress = card.ProgressSlider.Value;
        _line.Ground = card.IsMastery ? GameConst.ProgressGreyColor : ProgressSliderView.UsualGround;
        _price.Surface = !card.IsPriceLit.Value ? Backgrounds.Plate(Backgrounds.Pill)
            : card.IsRace || card.IsMastery ? Backgrounds.Paper(Backgrounds.Pill)
            : Backgrounds.Amber(Backgrounds.Pill);
        _tokenIcon.Picture = card.TokenIcon;
        _tokenCount.Text = card.Price;
        _tokenCount.Tint = card.IsPriceLit.Value ? GameConst.MainDarkColor : GameConst.MainWhiteColor;
        GetButton.Active = state is LevelState.Claimable;
    }

    sealed class Track : Column
    {
        readonly Row _row = new() { Spacing = 12 };
        readonly View _done = new DoneMark();

        public Track()
        {
            Grow = 1;
            MinSize = new(220, TrackHeight);
            Padding = new(20, 0);
            Spacing = 10;
            Align = Corner.Middle;
            Cells = new(_row, () => new(zoom: 1.3f));
            _done.At = Corner.TopRight;
            _done.Position = new(-8, -8);
            Add(_row, _done);
        }

        public PoolViewProvider<ItemCell> Cells { get; }

        public void ShowDone(bool isDone, float opacity)
        {
            _done.Active = isDone;
            _row.Opacity = isDone ? opacity : 1;
        }
    }
}

public sealed class RewardsCardViewModel : ZCViewBinder<RewardsCardModel, RewardsCardView>
{
    readonly ObservableBool _isShining = new();

    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ObservableBinder<bool>(Model.HavePremium, _ => Show()),
        new ObservableBinder<ProgressSliderModel>(Model.ProgressSlider, _ => Show()),
        new AnimatedWhileBinder(_isShining, View.CardShine),
        new AnimatedWhileBinder(Model.IsPointedAt, View.CardAnimation),
        new ViewBinder<ItemModel, ItemCell, ItemBinder>(Model.PremiumRewards, View.PremiumRewards),
        new ViewBinder<ItemModel, ItemCell, ItemBinder>(Model.FreeRewards, View.FreeRewards),
        new ValueBinder<LevelState>(Model.State, _ => Show()),
        new ObservableBinder<bool>(Model.IsPriceLit, _ => Show()),
        new ButtonBinder(View.GetButton, Model.GetButton),
    ];

    void Show()
    {
        View.Show(Model);
        _isShining.Value = Model.State.Value is LevelState.Claimable;
    }
}
