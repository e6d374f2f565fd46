/*
 * Turns the table of weekly prizes into ranges of places and shows a range with its cup, caption
 * and items. ReadBrackets makes bare ranges, which serve to look up the prize of a place. Describe
 * then makes a copy with texts and reward elements, and that copy is what the view model shows. A
 * bare range has empty texts and no items, so call Describe before binding one.
 */
namespace Ostrevia.Game;

/// <summary>The prize for a range of places.</summary>
public sealed record RatingRewardCardModel(int MinPlace, int MaxPlace, Drop? Drop)
{
    string Places => MinPlace == MaxPlace ? $"{MinPlace}" : $"{MinPlace}-{MaxPlace}";

    public string RatingPlace { get; private init; } = "";
    public string RatingPlaceText { get; private init; } = "";
    public ObservableCollection<RewardElementModel> Items { get; private init; } = new();

    /// <summary>Reads the prizes of the weekly ratings.</summary>
    public static List<RatingRewardCardModel> ReadBrackets(IDb db) => ReadBrackets(db.GetWeeklyPrizes());

    /// <summary>Reads a table of prizes. Each range begins after the one before it.</summary>
    public static List<RatingRewardCardModel> ReadBrackets(RankingRewardMetaBeh? table)
    {
        var prizes = table?.Items ?? [];
        // The table stores only the last place of each range, so the first place follows from the
        // entry before it. Last places 1, 2, 3 and 10 give 1-1, 2-2, 3-3 and 4-10. The entries
        // must therefore be in ascending order. A missing table gives an empty list.
        return [.. prizes.Select((prize, i) => new RatingRewardCardModel(i == 0 ? 1 : prizes[i - 1].MaxPlace + 1, prize.MaxPlace, prize.Reward.Get<Drop>()))];
    }

    /// <summary>
    /// A missing prize gives an empty collection, so a range without a reward can still be shown.
    /// </summary>
    public static ObservableCollection<RewardElementModel> DescribeItems(Drop? prize, ILocalizationService texts, IMessageService messages)
    {
        var items = new ObservableCollection<RewardElementModel>();
        foreach (var item in prize?.Items ?? [])
        {
            var element = new RewardElementModel().Setup(item.GameItem, item.Count, texts, messages);
            // A chest appears without its number, whatever the count is.
            element.CountVisibility.Value = !item.GameItem.HasTag(GameConst.CHEST_TAG_ID);
            items.Add(element);
        }

        return items;
    }

    /// <summary>Returns a copy with translated texts and with items.</summary>
    public RatingRewardCardModel Describe(ILocalizationService texts, IMessageService messages, RatingLayout layout = RatingLayout.Truck)
    {
        // The flight layout shows bare numbers and picks its caption by the last place: 3 takes
        // the singular key, 10 the plural one. The other layout prefers a translated name and
        // takes the singular key only when the range is a single place.
        var (places, caption) = layout is RatingLayout.Flight
            ? (Places, MaxPlace < 4 ? "text_top_place" : "text_top_places")
            : (NamePlaces(texts), MinPlace == MaxPlace ? "text_rating_place" : "text_rating_places");
        return this with { Items = DescribeItems(Drop, texts, messages), RatingPlace = places, RatingPlaceText = texts.Localize(caption) };
    }

    /// <summary>
    /// Only these exact ranges have a translated name. If the table changes, say to 4-20, the text
    /// falls back to the digits "4-20".
    /// </summary>
    string NamePlaces(ILocalizationService texts) => (MinPlace, MaxPlace) switch
    {
        (1, 1) => texts.Localize("text_1st_place"),
        (2, 2) => texts.Localize("text_2nd_place"),
        (3, 3) => texts.Localize("text_3rd_place"),
        (4, 10) => texts.Localize("text_4_10_place"),
        (11, 30) => texts.Localize("text_11_30_place"),
        _ => Places,
    };
}

/// <summary>Shows a range of places and what they win. Each of the first three places also has a cup.</summary>
public sealed class RatingRewardCard : Row
{
    public readonly RewardRow Items;
    readonly Image _cup;
    readonly Label _place = Labels.Value();
    readonly Label _placeText = Labels.Small();

    public RatingRewardCard(float iconSize = 44)
    {
        Items = new(iconSize, isLine: true) { Spacing = 16 };
        _cup = new(Assets.Picture("IconsClean/Ico_Rating")) { Size = new(iconSize) };
        Surface = Backgrounds.Well();
        Padding = new(14, 8);
        Spacing = 12;
        Add(_cup, new Column(_place, _placeText) { Grow = 1, Stretch = true }, Items);
    }

    public void Show(RatingRewardCardModel card)
    {
        // The last place of the range is the key, so 4-10 is looked up as 10. When the key is
        // missing, the tint gets a default value, which does not matter because the cup is hidden.
        _cup.Active = GameConst.RatingPlacesColorDict.TryGetValue(card.MaxPlace, out var metal);
        _cup.Tint = metal;
        _place.Text = card.RatingPlace;
        _placeText.Text = card.RatingPlaceText;
    }
}

public sealed class RatingRewardCardViewModel : ZCViewBinder<RatingRewardCardModel, RatingRewardCard>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return [View.Items.BinderOf(Model.Items)];
    }
}
