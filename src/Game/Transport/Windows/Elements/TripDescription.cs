namespace Ostrevia.Game;

/// <summary>What hangar and garage tell of a flight or a trip, beside its time.</summary>
/// <param name="Name">the destination, or the goods</param>
/// <param name="Picture">fills a card's picture of any size</param>
public sealed record TripDescription(string Name, Picture? Picture, IReadOnlyList<TripReward> Rewards)
{
    /// <summary>Of the destination; null where there is no mastery.</summary>
    public int? Stars { get; init; }

    /// <summary>Of the goods; null for a flight.</summary>
    public RarityType? Rarity { get; init; }
}

/// <param name="IsRaised">a boost or an upgrade has added to the count</param>
public sealed record TripReward(Entity Item, int Count, bool IsRaised);

/// <summary>A reward as a picture with its count below. Those of a row share its width.</summary>
public sealed class TripRewardView : Column
{
    public readonly Image Icon = new() { Height = 52 };
    public readonly Label Count = Labels.Value(align: TextAlign.Centre);

    public TripRewardView()
    {
        Grow = 1;
        Stretch = true;
        Add(Icon, Count);
    }

    public void Show(TripReward reward)
    {
        Icon.Picture = reward.Item.GetPicture();
        Count.Text = $"{reward.Count}";
        Count.Tint = reward.IsRaised ? Palette.Good : null;
    }
}
