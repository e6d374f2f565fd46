namespace Ostrevia.Game;

/// <summary>Opens the main shop. If it is open already, it only shows another page.</summary>
public interface IShopController
{
    void ShowShop(Entity entity, bool useArrow);

    /// <summary>Opens the shop at the first card whose goods have this tag.</summary>
    void ShowShop(int tagId, bool useArrow);

    /// <summary>Opens the shop where the player last left it. Nothing happens when the shop is open already.</summary>
    void ShowShop();

    void ShowShop(StorePageType type);
    void CloseShop();
}
