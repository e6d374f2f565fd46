namespace Ostrevia.Autoplayer;

/// <summary>Turns banknotes that pile up into chests, and buys a boost when a quest asks for one.</summary>
public sealed class Treating(Player player) : Shopping(player)
{
    const int Plenty = 160;

    public override bool TryAct()
    {
        var affordable = Offers.Where(offer => offer.CurrencyGameItem.Id == HARD_ID && offer.Count <= Banknotes);
        var treat = Wanted(QuestType.BuffUse).Count > 0 ? affordable.Where(offer => IsFreeBoost(offer.GoodsGameItem)).MinBy(offer => offer.Count)
            : Banknotes > Plenty ? affordable.Where(offer => offer.GoodsGameItem.HasTag(CHEST_TAG_ID)).MaxBy(offer => offer.Count)
            : null;
        if (treat is null) return false;
        Buy(treat);
        return Player.Did("treat", treat.GoodsGameItem);
    }
}
