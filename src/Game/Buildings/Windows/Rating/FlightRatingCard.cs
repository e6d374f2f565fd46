namespace Ostrevia.Game;

/// <summary>One ranked player. Rows are made anew when the list changes.</summary>
public sealed record FlightRatingCardModel(int Place, FriendProfileData Player, bool IsOwn)
{
    public required string Level { get; init; }
    public required string RatingPoints { get; init; }

    /// <summary>Only the first row of a range of places shows its prize.</summary>
    public required RatingRewardCardModel? Prize { get; init; }

    public UIViewButtonReceiver PlayerButton { get; } = new();
}

public sealed class FlightRatingCardView : Column
{
    public readonly Button PlayerButton;
    public readonly RatingRewardCard Prize = new();
    readonly Label _place = Labels.Value(align: TextAlign.Centre);
    readonly Image _icon = new() { Size = new(56) };
    readonly Image _rank = new() { Size = new(28) };
    readonly Label _name = new("", new(24, TextWeight.Black) { Wraps = false, ReadsTags = false }) { Narrows = true };
    readonly Label _level = Labels.Small();
    readonly Label _points = Labels.Value();

    public FlightRatingCardView()
    {
        Spacing = 8;
        Stretch = true;
        _place.Width = 40;
        var who = new Column(_name, new Row(_rank, _level) { Spacing = 6 }) { Grow = 1, Stretch = true };
        PlayerButton = new(new Row(_place, _icon, who, _points) { Spacing = 12 }) { Padding = new(10, 8, 18, 8), Stretch = true, PressedScale = 1 };
        Add(Prize, PlayerButton);
    }

    public void Show(FlightRatingCardModel row)
    {
        PlayerButton.Surface = row.IsOwn ? Backgrounds.HoveredRow() : Backgrounds.Row();
        _place.Text = $"{row.Place}";
        _icon.ShowOrHide(Assets.Picture(EntityExtension.GetSpriteResourceNameById(row.Player.IconId)));
        _rank.ShowOrHide(Assets.Picture($"IconsClean/Ico_rank_{row.Player.Status}"));
        _name.Text = row.Player.Name;
        _level.Text = row.Level;
        _points.Text = row.RatingPoints;
        Prize.Active = row.Prize is not null;
    }
}

public sealed class FlightRatingCardViewModel : ZCViewBinder<FlightRatingCardModel, FlightRatingCardView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        var tap = new ButtonBinder(View.PlayerButton, Model.PlayerButton);
        return Model.Prize is null ? [tap] : [tap, new RatingRewardCardViewModel().Setup(Model.Prize, View.Prize)];
    }
}
