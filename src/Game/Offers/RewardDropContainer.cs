namespace Ostrevia.Game;

/// <summary>What an offer grants when it is bought or claimed: every item of its goods, whatever the item's chance.</summary>
public class RewardDropContainer(Entity dropProvider, IDropSystem drops)
{
    readonly List<DropItem> _drop = [];

    public Entity Provider => dropProvider;

    public void AddItemsForDrop(params IEnumerable<Entity?> goodsItems) => _drop.AddRange(goodsItems.SelectMany(goods => goods?.Get<Drop>()?.Items ?? []));

    public void GiveReward(IFlowContext flowContext) => drops.Celebrate(new(_drop), flowContext);

    public Entity? GetFirstDropItem() => _drop.FirstOrDefault()?.GameItem;
}

/// <summary>The goods of one product among several.</summary>
public sealed class InAppRewardDropContainer(Entity dropProvider, Entity bankProduct, IDropSystem drops) : RewardDropContainer(dropProvider, drops)
{
    public Entity InAppEntity => bankProduct;
}
