namespace Ostrevia.Game;

/// <summary>
/// What the cards of offers and the cards that pay for watching a video have in common. The packs that the bank itself sells have no such
/// record.
/// </summary>
public abstract class BankCardRecord : Record
{
    /// <summary>The place of the card among the others of its page.</summary>
    [Json("positionNumber")] public int PositionNumber { get; init; }
    [Json("ribbonType")] public RibbonType RibbonType { get; init; }
    [Json("bankPageId")] public Entity? BankPage { get; init; }
    [Json("title", JsonForm.TextKey)] public string Title { get; init; } = "";
    [Json("backgroundType")] public OfferCardBackgroundType CardBackgroundType { get; init; }
    [Json("timerVisibility")] public bool TimerVisibility { get; init; }
}

public abstract class OfferCardRecord : BankCardRecord
{
    /// <summary>A former price in the currency of the product, shown struck through. 0 shows none.</summary>
    [Json("defaultPrice")] public float DefaultPrice { get; init; }
}

/// <summary>
/// A card with one pack. If <see cref="ItemDescription"/> has a text, this text replaces the one that <see cref="ItemDescriptionKey"/> names.
/// </summary>
public sealed class OfferCardMetaBeh : OfferCardRecord
{
    [Json("goodsGameItemId")] public Entity? GoodsGameItem { get; init; }
    [Json("goodsGameItemCount")] public int GoodsGameItemCount { get; init; }
    [Json("itemDescriptionKey", JsonForm.TextKey)] public string ItemDescriptionKey { get; init; } = "";
    [Json("itemDescription")] public string ItemDescription { get; init; } = "";
    [Json("sale")] public string Sale { get; init; } = "";
}

/// <summary>A card with two packs side by side under one picture.</summary>
public sealed class OfferPairCardMetaBeh : OfferCardRecord
{
    [Json("sale")] public string Sale { get; init; } = "";
    [Json("art", JsonForm.AssetKey)] public string Art { get; init; } = "";
    [Json("leftGoodsGameItemId")] public Entity? LeftGoodsGameItem { get; init; }
    [Json("leftGoodsGameItemCount")] public int LeftGoodsGameItemCount { get; init; }
    [Json("leftDescriptionKey", JsonForm.TextKey)] public string LeftDescriptionKey { get; init; } = "";
    [Json("leftDescription")] public string LeftDescription { get; init; } = "";
    [Json("rightGoodsGameItemId")] public Entity? RightGoodsGameItem { get; init; }
    [Json("rightGoodsGameItemCount")] public int RightGoodsGameItemCount { get; init; }
    [Json("rightDescriptionKey", JsonForm.TextKey)] public string RightDescriptionKey { get; init; } = "";
    [Json("rightDescription")] public string RightDescription { get; init; } = "";
}

/// <summary>A card with two packs, one above the other.</summary>
public sealed class OfferDoubleCardMetaBeh : OfferCardRecord
{
    [Json("topGoodsGameItemId")] public Entity? TopGoodsGameItem { get; init; }
    [Json("topGoodsGameItemCount")] public int TopGoodsGameItemCount { get; init; }
    [Json("topDescriptionKey", JsonForm.TextKey)] public string TopDescriptionKey { get; init; } = "";
    [Json("topDescription")] public string TopDescription { get; init; } = "";
    [Json("topSale")] public string TopSale { get; init; } = "";
    [Json("bottomGoodsGameItemId")] public Entity? BottomGoodsGameItem { get; init; }
    [Json("bottomGoodsGameItemCount")] public int BottomGoodsGameItemCount { get; init; }
    [Json("bottomDescriptionKey", JsonForm.TextKey)] public string BottomDescriptionKey { get; init; } = "";
    [Json("bottomDescription")] public string BottomDescription { get; init; } = "";
    [Json("bottomSale")] public string BottomSale { get; init; } = "";
}

/// <summary>A card with a main pack and two more.</summary>
public sealed class OfferTripleCardMetaBeh : OfferCardRecord
{
    [Json("firstGoodsGameItemId")] public Entity? FirstGoodsGameItem { get; init; }
    [Json("firstGoodsGameItemCount")] public int FirstGoodsGameItemCount { get; init; }
    [Json("firstDescriptionKey", JsonForm.TextKey)] public string FirstDescriptionKey { get; init; } = "";
    [Json("firstDescription")] public string FirstDescription { get; init; } = "";
    [Json("firstSale")] public string FirstSale { get; init; } = "";
    [Json("secondGoodsGameItemId")] public Entity? SecondGoodsGameItem { get; init; }
    [Json("secondGoodsGameItemCount")] public int SecondGoodsGameItemCount { get; init; }
    [Json("secondDescriptionKey", JsonForm.TextKey)] public string SecondDescriptionKey { get; init; } = "";
    [Json("secondDescription")] public string SecondDescription { get; init; } = "";
    [Json("secondSale")] public string SecondSale { get; init; } = "";
    [Json("thirdGoodsGameItemId")] public Entity? ThirdGoodsGameItem { get; init; }
    [Json("thirdGoodsGameItemCount")] public int ThirdGoodsGameItemCount { get; init; }
    [Json("thirdDescriptionKey", JsonForm.TextKey)] public string ThirdDescriptionKey { get; init; } = "";
    [Json("thirdDescription")] public string ThirdDescription { get; init; } = "";
    [Json("thirdSale")] public string ThirdSale { get; init; } = "";
}

/// <summary>A card with a picture and a text, but no pack.</summary>
public sealed class OfferArtCardMetaBeh : OfferCardRecord
{
    [Json("art", JsonForm.AssetKey)] public string Art { get; init; } = "";
    [Json("descriptionCard", JsonForm.TextKey)] public string DescriptionCard { get; init; } = "";
}

/// <summary>A card that pays a reward for watching a video.</summary>
public sealed class AdsCardMetaBeh : BankCardRecord
{
    [Json("goodsGameItemId")] public Entity? GoodsGameItem { get; init; }
    [Json("goodsGameItemCount")] public int GoodsGameItemCount { get; init; }
}
