/*
 * Puts one ranked player on screen as a row that can be tapped, with the prize of his range above
 * it when the row carries one. The model holds finished texts, so the view model copies them into
 * the view once through Show and binds just the tap and the prize. A change in the ranking
 * therefore needs a new model.
 */
namespace Ostrevia.Game;

/// <summary>A player in a rating. Rows are created anew when the list changes.</summary>
public sealed record FlightRatingCardModel(int Place, FriendProfileData Player, bool IsOwn, RatingLayout Layout)
{
    public required string Level { get; init; }
    public required string RatingPoints { get; init; }

    /// <summary>The prize for the player's place. When several places win the same prize, only the first of their rows shows it.</summary>
    public required RatingRewardCardModel? Prize { get; init; }

    /// <summary>
    /// Gets a handler only for other players; the player's own row stays without one.
    /// </summary>
    public UIViewButtonReceiver PlayerButton { get; } = new();
}

public sealed class FlightRatingCardView : Column
{
    public readonly Button PlayerButton;
    public readonly RatingRewardCard Prize = new();
    readonly Label _place = Labels.Value(align: TextAlign.Centre);
    readonly RankedPlayerView _who = new(portraitSize: 56, nameSize: 24);
    readonly Label _points = Labels.Value();

    public FlightRatingCardView()
    {
        Spacing = 8;
        Stretch = true;
        _place.Width = 40;
        PlayerButton = new(new Row(_place, _who, _points) { Spacing = 12 }) { Padding = new(10, 8, 18, 8), Stretch = true, PressedScale = 1 };
        Add(Prize, PlayerButton);
    }

    public void Show(FlightRatingCardModel row)
    {
        PlayerButton.Surface = !row.IsOwn ? Backgrounds.Row() : row.Layout is RatingLayout.Flight ? Backgrounds.OwnRow : Backgrounds.HoveredRow();
        _place.Text = $"{row.Place}";
        _who.Show(row.Player, row.Level);
        _points.Text = row.RatingPoints;
        // Set in both directions, so a view shown again for a row without a prize hides the old
        // card.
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
