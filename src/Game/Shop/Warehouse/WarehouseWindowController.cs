namespace Ostrevia.Game;

/// <summary>Opens the warehouse in the place of the shop. If the warehouse is already open, it only shows another page.</summary>
public interface IWarehouseWindowController
{
    void ShowWarehouse(Entity entity, bool useArrow);

    /// <summary>Opens the warehouse at its first page, and scrolls to the first thing there that is marked as new.</summary>
    void ShowWarehouse();

    // Nothing in the game uses the member below.

    /// <summary>Opens the warehouse at the first page for things with this tag.</summary>
    void ShowWarehouse(int tagId);
}

public sealed class WarehouseWindowController(IWindowQueueController windows, IShopController shop, Func<WarehouseModel> createModel)
    : IWarehouseWindowController
{
    WarehouseModel? OpenWarehouse => windows.GetWindowModel<WarehouseModel>();

    public void ShowWarehouse(int tagId) => Show(warehouse => warehouse.ShowItemByTag(tagId));

    public void ShowWarehouse(Entity entity, bool useArrow) => Show(warehouse => warehouse.ShowItem(entity, useArrow));

    public void ShowWarehouse() => Show(warehouse =>
    {
        warehouse.OpenFirstPage();
        warehouse.ShowNewItem();
    });

    public void ShowWarehouseOnPage(WarehousePageType page)
    {
        if (page is WarehousePageType.None) ShowWarehouse();
        else Show(warehouse => warehouse.OpenPage((int)page));
    }

    /// <summary>Opens the warehouse above all other windows, which stay open, even the shop.</summary>
    public void ShowWarehouseOverTop()
    {
        CloseWarehouseWindow();
        Open(warehouse => warehouse.OpenFirstPage(), WindowPlace.OverTop);
    }

    public void CloseWarehouseWindow() => OpenWarehouse?.CloseWindow();

    void Show(Action<WarehouseModel> steer)
    {
        shop.CloseShop();
        if (OpenWarehouse is { } open) steer(open);
        else Open(steer, WindowPlace.InTurn);
    }

    void Open(Action<WarehouseModel> steer, WindowPlace place)
    {
        var warehouse = createModel();
        steer(warehouse);
        warehouse.OpenFirstPage();
        windows.Show<ShopWindow, ShopWindowModel, ShopWindowViewModel>(warehouse, place, GameConst.WAREHOUSE_ID);
    }
}

public static class WarehouseWindowControllerRegister
{
    public static void AddWarehouseWindowController(this ServicesSystem services)
    {
        var useController = new WarehouseUseController(
        [
            services.New<BuildingUseComponent>(),
            services.New<TransportUseComponent>(),
            services.New<BuffUseComponent>(services.New<BuffUseService>()),
            services.New<ResourceUseComponent>(),
            new ChestUseComponent(services.New<ChestUseService>()),
        ]);
        var pageFiller = services.New<WarehousePageFiller>(services.New<WarehouseCardBuilder>(useController));
        var warehouse = new WarehouseWindowController(services.Get<IWindowQueueController>(), services.Get<IShopController>(), CreateModel);
        services.Add<IWarehouseWindowController>(warehouse);

        var messages = services.Get<IMessageService>();
        messages.AddListener<OpenWarehouseWindowMessage>(message => warehouse.ShowWarehouseOnPage(message.PageType));
        messages.AddListener<OpenWarehouseWindowByEntityMessage>(message => warehouse.ShowWarehouse(message.Entity, message.UseArrow));
        messages.AddListener<OpenWarehouseOverTopWindowMessage>(_ => warehouse.ShowWarehouseOverTop());
        messages.AddListener<CloseWarehouseWindowMessage>(_ => warehouse.CloseWarehouseWindow());

        WarehouseModel CreateModel()
        {
            var layout = Shop.Of(services.Get<IDb>().GetEntitiesById(GameConst.WAREHOUSE_ID)!);
            return services.New<WarehouseModel>(layout with { Categories = [.. layout.Categories.OrderBy(tab => tab.Entity.Sortnum)] }, pageFiller);
        }
    }
}
