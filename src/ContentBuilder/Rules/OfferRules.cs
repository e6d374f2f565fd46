/*
 * Compares what offers, passes, shop pages and cards promise with what the content gives, and
 * refuses what does not fit. Check looks at the products, then at the tagged offers, and then goes
 * through World.Entities, where the behaviours of an entity decide which rules apply. Goods on
 * shop lines and cards end in CheckGoods. Failures go through Require or Refuse into the problem
 * list of the content, and checking goes on after them, so one run can report several.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Ostrevia.ContentBuilder;

/// <summary>Checks the products of the bank, the offers, and the passes.</summary>
public sealed class OfferRules(Content content, World world, Reach reach) : RuleSet(content, world, reach)
{
    const int LeastPassLevels = 20;
    /// <summary>
    /// One of these records is enough for CheckOffer. They are looked up as keys of the raw
    /// records, and an offer with the multi-offer tag passes without them.
    /// </summary>
    static readonly BehaviorsType[] Cards =
    [
        BehaviorsType.OfferCard, BehaviorsType.OfferPairCard, BehaviorsType.OfferDoubleCard, BehaviorsType.OfferTripleCard, BehaviorsType.OfferArtCard,
        BehaviorsType.OfferBankPageReplacement, BehaviorsType.OfferDelayedReward, BehaviorsType.RewardsChainTimeBehavior,
    ];

    readonly Content _content = content;

    public override void Check()
    {
        CheckProducts();
        foreach (var offer in World.Tagged(TARGET_ACTION_TAG_ID)) CheckOffer(offer);
        foreach (var entity in World.Entities)
        {
            if (entity.Get<BattlePassPageMetaBeh>() is { } pass) CheckPass(entity, pass);
            // The ids must be 1, 2, 3 in list order, so 1, 3 and 2, 1 both fail. An empty chain
            // would equal the empty range, hence the separate test of the count.
            if (entity.Get<RewardsChainTimeBehavior>() is { } chain)
                Require(chain.Items.Select(step => step.Id).SequenceEqual(Enumerable.Range(1, chain.Items.Count)) && chain.Items.Count > 0, entity,
                    "the steps of a chain count from 1 without a gap", BehaviorsType.RewardsChainTimeBehavior);
            foreach (var line in entity.Get<BankStorePageMetaBeh>()?.Items ?? [])
                CheckGoods(entity, line.GoodsGameItem, line.GoodsGameItemCount, BehaviorsType.BankStorePage);
            foreach (var card in entity.Get<BattlePassAdTripleMetaBeh>()?.Items ?? [])
                if (card.GameItem is { } pack) CheckGoods(entity, pack, card.Count, BehaviorsType.BattlePassAdTriple);
            foreach (var (kind, record) in _content.Database.Find(entity.Id)!.Records) CheckCard(entity, kind, record);
        }
    }

    /// <summary>
    /// Checks the products. If two things were sold as the same product, the game could not tell which of them the player has bought.
    /// </summary>
    void CheckProducts()
    {
        var products = World.Tagged(TAG_BANK_PRODUCT);
        foreach (var same in products.GroupBy(product => product.Get<BankProductMetaBeh>()?.ProductId).Where(same => same.Count() > 1))
            Refuse(same.Last(), $"has the same productID as {Key(same.First())}", BehaviorsType.BankProduct);
        foreach (var product in products) Require(!string.IsNullOrEmpty(product.Name), product, "needs a \"name\": it tells the server what was bought");

        // Pairs each product with what it sells. On a shop page the seller is the line's goods,
        // not the page; for the other two it is the entity itself.
        var sales = World.Entities.SelectMany(entity => (IEnumerable<(Entity? Product, Entity Seller)>)
        [
            .. entity.Get<BankStorePageMetaBeh>()?.Items.Select(line => ((Entity?)line.InappEntity, line.GoodsGameItem)) ?? [],
            (entity.Get<InnapEntityMetaBeh>()?.InnapEntity, entity),
            (entity.Get<BattlePassPageMetaBeh>()?.BankProduct, entity),
        ]);
        // Distinct lets one seller use its product in several places, such as the same goods on
        // two pages. Only different sellers clash.
        foreach (var sellers in sales.Where(sale => sale.Product is not null).GroupBy(sale => sale.Product!, sale => sale.Seller))
            Require(sellers.Distinct().Count() == 1, sellers.Key, $"is sold by {Keys(sellers)}; each needs a product of its own");
    }

    void CheckOffer(Entity offer)
    {
        var records = _content.Database.Find(offer.Id)!.Records;
        Require(Cards.Any(records.ContainsKey) || offer.HasTag(MULTI_OFFER_TAG_ID), offer, "an offer without a card has a dead button");
        if (offer.Get<TriggerMetaBeh>() is { TriggerType: TriggerTypes.NotEnoughConstructionItems or TriggerTypes.NotEnoughFlightItems })
            Require(offer.Get<OfferCardMetaBeh>() is not null, offer,
                "this trigger needs an \"OfferCard\" whose goods hold the missing item", BehaviorsType.Trigger);
        if (offer.Get<IconPositionMetaBeh>() is { IconPosition: IconPositionType.OfferCarousel })
            Require(offer.GetFirstCard() is not (OfferPairCardMetaBeh or OfferArtCardMetaBeh), offer,
                "pairs and art cards have no popup: in the \"OfferCarousel\" they would use up an ad and show nothing");
        // Goods and purchase must come together or not at all: a pair card without an
        // "InnapEntity" fails, and so does an art card with one.
        bool hasGoods = offer.GetFirstCard() is not (null or OfferArtCardMetaBeh);
        Require(hasGoods == offer.HasBehaviour<InnapEntityMetaBeh>(), offer,
            hasGoods ? "needs an \"InnapEntity\" that buys its goods" : "would take its price and give nothing: only cards with packs have goods");
        if (!offer.HasTag(MULTI_OFFER_TAG_ID)) return;

        var parts = offer.GetGroup().ToList();
        Require(parts.Count is 2 or 3, offer, $"has {parts.Count} parts; 2 or 3 fit on its card", BehaviorsType.ItemsGroup);
        foreach (var part in parts)
        {
            Require(part.HasBehaviour<InnapEntityMetaBeh>() && part.HasBehaviour<OfferCardMetaBeh>(), part,
                $"as a part of {Key(offer)} it needs \"InnapEntity\" and \"OfferCard\"");

            // The first part that the player has not bought yet decides on the place, so each part needs this card.
            Require(part.HasBehaviour<OfferArtCardMetaBeh>(), part,
                $"as a part of {Key(offer)} it needs \"OfferArtCard\", which gives the offer its place in the bank");
        }
    }

    /// <summary>
    /// Checks the goods on a card. The card names them under keys such as "leftGoodsGameItemId", and their numbers under keys such as
    /// "leftGoodsGameItemCount".
    /// </summary>
    void CheckCard(Entity entity, BehaviorsType kind, JsonObject record)
    {
        // The suffix leaves out the first letter, so that "goodsGameItemId" and
        // "leftGoodsGameItemId" both match. Cutting off "Id" and adding "Count" leads to
        // "leftGoodsGameItemCount". An id that World does not know is passed over.
        foreach (var (name, goods) in record)
            if (name.EndsWith("oodsGameItemId", StringComparison.Ordinal) && World[Whole(goods)] is { } pack)
                CheckGoods(entity, pack, Whole(record[$"{name[..^2]}Count"]), kind);
    }

    static int Whole(JsonNode? number) => number?.Deserialize<int>() ?? 0;

    void CheckGoods(Entity card, Entity pack, int shown, BehaviorsType record)
    {
        // Only the first line of the Drop counts, and a pack without lines gives 0. A card that
        // shows 500 of a pack whose first line holds 450 is refused.
        int given = pack.Get<Drop>()?.Items is [var first, ..] ? first.Count : 0;
        Require(given == shown, card, given == 0 ? $"sells {Key(pack)}, which gives nothing" : $"shows {shown} of {Key(pack)}, but that gives {given}", record);
    }

    void CheckPass(Entity entity, BattlePassPageMetaBeh pass)
    {
        // Groups keep the order in which the levels first appear in the list, and nothing sorts
        // them by SortNumber. The last loop compares neighbours in this order.
        var levels = pass.Items.GroupBy(reward => reward.SortNumber).ToList();
        Require(levels.Count >= LeastPassLevels, entity,
            $"a pass has {LeastPassLevels} levels or more, but this one has {levels.Count}", BehaviorsType.BattlePassPage);
        foreach (var level in levels)
        {
            Require(level.DistinctBy(reward => reward.Price).Count() == 1, entity,
                $"the rewards of level {level.Key} have different prices", BehaviorsType.BattlePassPage);
            // After the first unique reward only unique ones may follow. A level without one
            // passes, since nothing is left to test.
            Require(level.SkipWhile(reward => !reward.Unique).All(reward => reward.Unique), entity,
                $"the unique reward of level {level.Key} must come last", BehaviorsType.BattlePassPage);
        }

        // One reward can speak for its level because the rewards of a level must share a price.
        // Totals of 100, 250, 400 pass; 100, 100 fails.
        foreach (var (before, level) in levels.Zip(levels.Skip(1)))
            Require(level.First().Price > before.First().Price, entity,
                $"level {level.Key} must ask for more than level {before.Key}: prices are totals", BehaviorsType.BattlePassPage);
    }
}
