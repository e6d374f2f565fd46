namespace Ostrevia.Game;

/// <summary>
/// Lists and rolls rewards whose items have conditions. An item is paid only while its own conditions hold. The methods that return a list may
/// be called only for an entity with such a reward.
/// </summary>
public interface IConDropService
{
    bool HasConditionalDrop(Entity entity);
    List<DropItem> GetPreviewFiltered(Entity entity);
    List<DropItem> GetDrop(Entity entity);

    // Nothing in the game uses the members below.

    /// <summary>Whether any conditional item of the entity could be paid now.</summary>
    bool HasConditionalDropFiltered(Entity entity);

    List<DropItem> GetPreview(Entity entity);
}

public sealed class ConDropService(IGameConditionsService conditionsService, IDropRollService dropRollService) : IConDropService
{
    public bool HasConditionalDrop(Entity entity) => entity.HasBehaviour<DropConditionalMetaBeh>();

    public bool HasConditionalDropFiltered(Entity entity) => entity.Get<DropConditionalMetaBeh>()?.Items.Exists(Passes) ?? false;

    public List<DropItem> GetPreview(Entity entity) => Of(entity).Items.ConvertAll(item => item.DropItem);

    public List<DropItem> GetPreviewFiltered(Entity entity) => Of(entity).Items.FindAll(Passes).ConvertAll(item => item.DropItem);

    public List<DropItem> GetDrop(Entity entity) => dropRollService.GetDropRoll().RollItems(GetPreviewFiltered(entity), Of(entity).Count);

    static DropConditionalMetaBeh Of(Entity entity) => entity.Get<DropConditionalMetaBeh>()!;

    bool Passes(DropConditionalItem item) => conditionsService.CheckConditions(item.DropItem.GameItem, item.Conditions);
}
