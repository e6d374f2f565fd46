namespace Ostrevia.Game;

/// <summary>Gives the player the goods of an offer. He gets every item, even one that would otherwise come only by chance.</summary>
public class RewardDropContainer(Entity dropProvider, IDropSystem drops)
{
    readonly List<DropItem> _drop = [];

    public Entity Provider => dropProvider;

    public void AddItemsForDrop(params IEnumerable<Entity?> goodsItems) => _drop.AddRange(goodsItems.SelectMany(goods => goods?.Get<Drop>()?.Items ?? []));

    public void GiveReward(IFlowContext flowContext) => drops.Celebrate(new(_drop), flowContext);

    public Entity? GetFirstDropItem() => _drop.FirstOrDefault()?.GameItem;
}

/// <summary>Gives the player the goods of one pack, for an offer that sells several packs one by one.</summary>
public sealed class InAppRewardDropContainer(Entity dropProvider, Entity bankProduct, IDropSystem drops) : RewardDropContainer(dropProvider, drops)
{
    public Entity InAppEntity => bankProduct;
}
