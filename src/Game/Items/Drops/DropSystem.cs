using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Calculates rewards, puts them into the inventory, and lets their icons fly.</summary>
public interface IDropSystem
{
    /// <summary>Rolls the reward of an entity. The player's boosts raise the reward, and the free room in the city limits it.</summary>
    /// <param name="inFull">whether the reward is paid even if the city has no room for it</param>
    List<DropItem> GetDropItems(Entity entity, bool inFull = false);

    void DropWorld(List<DropItem> dropItemList, Vector3 position, IFlowContext context);

    /// <summary>Does the same as <see cref="DropWorld"/>. Despite its name, the method needs no contract.</summary>
    void DropGenerationContract(List<DropItem> dropItemList, Vector3 position, IFlowContext context);

    void DropGuestFlights(List<DropItem> dropItemList, Vector3 position, IFlowContext context);
    void DropWindow(List<DropItem> dropItemList, View? button, IFlowContext context);

    /// <summary>Adds a reward to the inventory, and celebrates the part that found room.</summary>
    void Celebrate(RewardMessage reward, IFlowContext context);

    /// <summary>
    /// Gives the player back the items that were in a building, even if there is no room for them. If the building is on the map, the icons fly
    /// out of it.
    /// </summary>
    void ReturnFrom(KeyObject building, List<DropItem> items, IFlowContext context);

    /// <summary>
    /// Adds items to the inventory without showing them. Returns for each item how many found room, and tells the player if the cargo storage
    /// is full.
    /// </summary>
    List<IInventoryItem> Receive(IEnumerable<IInventoryItem> items, IFlowContext context);

    // Nothing in the game uses the members below.
    IConDropService ConDropService { get; }
}

public sealed class DropSystem(
    IBuffSystem buffSystem,
    IDropRollService dropRollService,
    IInventoryService inventoryService,
    IDropViewService dropViewService,
    IUISoundsSystem uiSoundsSystem,
    IInventoryLimitService inventoryLimitService,
    IConDropService conDropService,
    IMessageService messageService,
    ILocalizationService texts) : IDropSystem
{
    public IConDropService ConDropService => conDropService;

    public List<DropItem> GetDropItems(Entity entity, bool inFull = false)
    {
        if (entity.Get<Drop>() is not { } drop) return [];
        return
        [
            .. from item in dropRollService.GetDropRoll().RollItems(drop)
               let count = GetCount(entity, item, inFull)
               where count != 0
               select new DropItem { GameItem = item.GameItem, Count = count },
        ];
    }

    public void DropWorld(List<DropItem> dropItemList, Vector3 position, IFlowContext context) =>
        dropViewService.WorldDrop(position, Receive(dropItemList.ConvertToListItem(), context).ConvertToListDropInfo());

    public void DropGenerationContract(List<DropItem> dropItemList, Vector3 position, IFlowContext context) =>
        DropWorld(dropItemList, position, context);

    public void DropGuestFlights(List<DropItem> dropItemList, Vector3 position, IFlowContext context)
    {
        DropWorld(dropItemList, position, context);
        uiSoundsSystem.PlayCollectTransport();
    }

    public void DropWindow(List<DropItem> dropItemList, View? button, IFlowContext context) =>
        dropViewService.WindowDrop(button, Receive(dropItemList.ConvertToListItem(), context).ConvertToListDropInfo());

    public void Celebrate(RewardMessage reward, IFlowContext context)
    {
        var received = Receive(reward.Drop.ConvertToListItem(), context).FindAll(item => item.Count > 0);
        if (received.Count > 0) messageService.SendMessage(reward with { Drop = received.ConvertToListDropItem() });
    }

    public void ReturnFrom(KeyObject building, List<DropItem> items, IFlowContext context)
    {
        var received = inventoryService.ReturnItems(items.ConvertToListItem(), context);
        if (building.MapObject is { Transform.Exists: true } place) dropViewService.WorldDrop(place.GetVisualCenter(), received.ConvertToListDropInfo());
    }

    public List<IInventoryItem> Receive(IEnumerable<IInventoryItem> items, IFlowContext context)
    {
        List<IInventoryItem> offered = [.. items];
        var received = inventoryService.AddItems(offered, context);
        if (offered.Zip(received).Any(pair => pair.First.Entity.HasTag(GameConst.CARGO_ITEM_TAG_ID) && pair.Second.Count < pair.First.Count))
            messageService.SendMessage(new ToastMessage(texts.Localize("text_cargo_storage_full_no_bldg")));
        return received;
    }

    int GetCount(Entity source, DropItem item, bool inFull)
    {
        int count = buffSystem.GetRewardCount(source, item);
        return inFull ? count : inventoryLimitService.CountFitting(item.GameItem, count);
    }
}

public static class DropServiceRegister
{
    public static void AddDropRollService(this ServicesSystem services) =>
        services.Add<IDropRollService>(new DropRollService(services.Get<Stage>().Random));

    public static void AddDropProviderService(this ServicesSystem services) => services.Add<IDropProviderService, DropProviderService>();

    public static void AddDropViewService(this ServicesSystem services) => services.Add<IDropViewService, DropViewService>();

    public static void AddDropSystem(this ServicesSystem services)
    {
        services.Add<IConDropService, ConDropService>();
        services.Add<IDropSystem, DropSystem>();
        services.AddToLoadSequence(services.Add(services.New<WaitingRewards>()));
    }

    public static void AddAllConditionalDropProviders(this ServicesSystem services) =>
        services.AddToLoadSequence(services.New<ConditionalDropProvidersInstaller>());
}
