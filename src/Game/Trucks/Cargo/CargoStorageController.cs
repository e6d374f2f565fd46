namespace Ostrevia.Game;

/// <summary>
/// Warns the player when there is too little room for cargo, and offers ways out. When there is enough room, a check returns true, and the
/// caller goes on. Otherwise the check opens a popup and returns false. The popup calls the last parameter when the player wants to go on all
/// the same. This choice is missing when he starts a trip while the storage is completely full. The popup calls the parameter <c>callback</c>
/// when the player goes to the cargo storage or to the shop instead.
/// </summary>
public interface ICargoStorageController
{
    bool CheckCargoStorageEnoughPlaceOnStartContract(Transport transport, TruckTender tender, Action? callback, Action? startContract);

    /// <summary>Checks the room for the cargo of a finished trip. The amount of this cargo was fixed when the trip began.</summary>
    bool CheckCargoStorageEnoughPlaceOnFinishContract(Transport transport, TruckTender tender, Action? callback, Action? finishContract);

    bool CheckCargoStorageEnoughPlace(Entity item, int count, Action? callback, Action? finishContract);

    /// <summary>Opens the window of a cargo storage. Null stands for the first cargo storage on the map.</summary>
    void ShowWindow(KeyObject? keyObject);
}

public sealed class CargoStorageController(
    Func<Entity, CargoStorageWindowModel> makeModel,
    CargoRoom storage,
    IWindowQueueController queue,
    IMessageService messages,
    ILocalizationService texts) : ICargoStorageController
{
    const string NoRoomWindowName = "not_enough_cargo_space";

    public bool CheckCargoStorageEnoughPlaceOnStartContract(Transport transport, TruckTender tender, Action? callback, Action? startContract)
    {
        if (storage.Fits(transport, tender)) return true;
        messages.SendMessage(storage.Held < storage.Total ? AskToStartAnyway(tender.RewardEntity, startContract) : TellFull(callback));
        return false;
    }

    public bool CheckCargoStorageEnoughPlaceOnFinishContract(Transport transport, TruckTender tender, Action? callback, Action? finishContract) =>
        CheckCargoStorageEnoughPlace(tender.RewardEntity, transport.Load, callback, finishContract);

    public bool CheckCargoStorageEnoughPlace(Entity item, int count, Action? callback, Action? finishContract)
    {
        int lost = storage.GetExcess(item, count);
        if (lost == 0) return true;

        messages.SendMessage(new TwoButtonsAttentionPopupMessage(
            texts.LocalizeFormat("text_no_storage_to_click", item.LocalizeName(texts).Highlight(), $"x{lost.Grouped()}".Highlight()),
            new(texts.Localize(GameConst.BTN_CONTINUE_ANYWAY), finishContract),
            ToStorage(GameConst.BTN_TO_STORAGE, callback) with { IconRight = GameConst.FORWARD_ARROW_ICON },
            NoRoomWindowName,
            item.GetSpriteResourceName()));
        return false;
    }

    public void ShowWindow(KeyObject? keyObject)
    {
        if ((keyObject ?? storage.FirstBuilding) is not { } building) return;
        queue.Show<CargoStorageWindow, CargoStorageWindowModel, CargoStorageWindowViewModel>(makeModel(building.Entity));
    }

    TwoButtonsAttentionPopupMessage AskToStartAnyway(Entity item, Action? startContract) =>
        new(
            texts.Localize("text_not_enough_cargo_space"),
            new(texts.Localize(GameConst.BTN_OK), startContract),
            new(),
            NoRoomWindowName,
            item.GetSpriteResourceName());

    TwoButtonsAttentionPopupMessage TellFull(Action? callback)
    {
        var sell = ToStorage(GameConst.BTN_SELL, callback);
        if (storage.AreAllBuilt) return new(texts.Localize("text_cargo_storage_full_no_bldg"), sell, new(), "cargo_storage_full_no_bldg");

        var build = new AttentionPopupButtonContent(texts.Localize("btn_build_lc"), callback + ShowInShop);
        return new(texts.Localize("text_cargo_storage_full"), build, sell, "cargo_storage_full");
    }

    AttentionPopupButtonContent ToStorage(string key, Action? callback) => new(texts.Localize(key), callback + (() => ShowWindow(null)));

    void ShowInShop() => messages.SendMessage(new ShowShopEntityByTagMessage(GameConst.CARGO_STORAGE_TAG_ID));
}

public static class CargoStorageControllerRegistrator
{
    public static void AddCargoStorageController(this ServicesSystem services)
    {
        services.Add(services.New<CargoRoom>());
        var controller = services.Add<ICargoStorageController, CargoStorageController>();
        services.Get<IMessageService>().AddListener<OpenCargoStorageWindowMessage>(message => controller.ShowWindow(message.KeyObject));
        services.AddWindow<CargoSaleMessage, CargoStorageSalePopup, CargoStorageSalePopupModel, CargoStorageSalePopupViewModel>();
    }
}
