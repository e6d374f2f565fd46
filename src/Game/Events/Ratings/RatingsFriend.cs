namespace Ostrevia.Game;

/// <summary>One player's row in a rating. All rows are created anew when the list changes.</summary>
public sealed record RatingsFriendModel(int Place, FriendProfileData Player, bool IsOwn)
{
    public required string Level { get; init; }
    public required string Score { get; init; }
    public required Picture? ScoreIcon { get; init; }
    public ObservableCollection<RewardElementModel> Rewards { get; init; } = new();
    public UIViewButtonReceiver PlayerButton { get; } = new();

    /// <summary>Creates the row of a player. A tap on somebody else's row leads to his city.</summary>
    public static RatingsFriendModel Of(int place, RatingInfo info, Picture? scoreIcon, IPlayerData player, IWindowServicesContainer services)
    {
        var texts = services.LocalizationService;
        var row = new RatingsFriendModel(place, info.PlayerData.ProfileData, info.IsOf(player))
        {
            Level = $"{texts.Localize("text_lvl")} {info.PlayerData.ProfileData.Level}",
            Score = texts.LocalizeCount(info.Counter),
            ScoreIcon = scoreIcon,
        };
        if (!row.IsOwn) row.PlayerButton.Setup(() => services.MessageService.GoToFriend(info.PlayerData, services.WindowQueueController));
        return row;
    }
}

/// <summary>
/// The row of a player. In a weekly rating it shows the prize for the place. In the rating of an event, the prizes stand beside the list, and
/// the colour of a row tells the first three places.
/// </summary>
public sealed class RatingsFriendView : Button
{
    const float PlaceWidth = 110, ScoreWidth = 200, RewardsWidth = 340, Gap = 18, Margin = 16;

    static readonly Colour FirstPlaceColor = new("FFCD46"), SecondPlaceColor = new("76BDFF"), ThirdPlaceColor = new("CD7F32");
    static readonly Colour DefaultColor = new("F4F4F4"), DefaultSelectedColor = new("C5D2E7");

    /// <summary>The colours of the rows of an event: for each of the first three places, and for all others.</summary>
    static readonly string[] EventRows = ["B5861C", "6683A6", "9A6037", "3A5680"], OwnEventRows = ["FFE08A", "D3E2F3", "F3CDAA", "FFF3CF"];

    public readonly RewardRow Rewards = new(iconSize: 60, isLine: true) { Width = RewardsWidth };

    readonly bool _isOfEvent;
    readonly Image _medal = new(Marks.Word) { KeepsProportions = false, Size = new(68) };
    readonly Image _cup = new(Assets.Picture("IconsClean/Ico_Rating")) { Size = new(56) };
    readonly Label _place = new("", new(32, TextWeight.Black) { Wraps = false });
    readonly RankedPlayerView _who = new(portraitSize: 80, nameSize: 30);
    readonly Image _scoreIcon = new() { Size = new(40) };
    readonly Label _score = new("", new(32, TextWeight.Black) { Wraps = false });

    public RatingsFriendView(bool isOfEvent)
    {
        _isOfEvent = isOfEvent;
        _medal.Active = !isOfEvent;
        Rewards.Active = !isOfEvent;
        Height = 104;
        Padding = new(Margin, 0);
        Stretch = true;
        PressedScale = 1;
        var score = new Row(_scoreIcon, _score) { Width = ScoreWidth, Spacing = 12, Align = Corner.Middle };
        Add(new Row(new Box(_medal, _cup, _place) { Width = PlaceWidth }, _who, score, Rewards) { Spacing = Gap });
    }

    /// <summary>Creates the headings of the columns.</summary>
    public static View Heads(bool isOfEvent)
    {
        var player = Labels.Second("text_rating_player");
        player.Grow = 1;
        var rewards = Head("text_rating_reward", RewardsWidth);
        rewards.Active = !isOfEvent;
        return new Row(Head("text_rating_place", PlaceWidth), player, Head("text_rating_amount", ScoreWidth), rewards)
        {
            Spacing = Gap, Padding = new(Margin, 0),
        };

        static Box Head(string key, float width) => new(Labels.Second(key)) { Width = width };
    }

    public void Show(RatingsFriendModel row)
    {
        bool isOnPodium = row.Place <= 3;
        Colour? ink = _isOfEvent && !row.IsOwn ? GameConst.MainWhiteColor : null;
        if (_isOfEvent) Skin = new(Backgrounds.ColouredRow((row.IsOwn ? OwnEventRows : EventRows)[isOnPodium ? row.Place - 1 : 3]));
        else Skin = row.IsOwn ? new(Backgrounds.HoveredRow(), Backgrounds.HoveredRow()) : new(Backgrounds.Row(), Backgrounds.Well(20));
        _cup.Active = _isOfEvent && isOnPodium;
        _cup.Tint = ink ?? GameConst.MainDarkColor;
        _place.Active = !_cup.Active;
        _place.Tint = _score.Tint = ink;
        _medal.Tint = row.Place switch
        {
            1 => FirstPlaceColor,
            2 => SecondPlaceColor,
            3 => ThirdPlaceColor,
            _ => row.IsOwn ? DefaultSelectedColor : DefaultColor,
        };
        _place.Text = $"{row.Place}";
        _who.Show(row.Player, row.Level, ink);
        _scoreIcon.Picture = row.ScoreIcon;
        _scoreIcon.Tint = row.ScoreIcon is { IsSymbol: true } ? Palette.BlueInk : Colour.White;
        _score.Text = row.Score;
    }
}

public sealed class RatingsFriendViewModel : ZCViewBinder<RatingsFriendModel, RatingsFriendView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return [new ButtonBinder(View, Model.PlayerButton), View.Rewards.BinderOf(Model.Rewards)];
    }
}
