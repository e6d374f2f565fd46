namespace Ostrevia.Game;

/// <summary>Hands out what the player gets for an offer: every item of its goods, whatever chance the item has.</summary>
public class RewardDropContainer(Entity dropProvider, IDropSystem drops)
{
    readonly List<DropItem> _drop = [];

    public Entity Provider => dropProvider;

    public void AddItemsForDrop(params IEnumerable<Entity?> goodsItems) => _drop.AddRange(goodsItems.SelectMany(goods => goods?.Get<Drop>()?.Items ?? []));

    public void GiveReward(IFlowContext flowContext) => drops.Celebrate(new(_drop), flowContext);

    public Entity? GetFirstDropItem() => _drop.FirstOrDefault()?.GameItem;
}

/// <summary>Hands out the goods of one of several products.</summary>
public sealed class InAppRewardDropContainer(Entity dropProvider, Entity bankProduct, IDropSystem drops) : RewardDropContainer(dropProvider, drops)
{
    public Entity InAppEntity => bankProduct;
}
