namespace Ostrevia.Game;

/// <summary>Opens the main shop. One that is open already is steered there.</summary>
public interface IShopController
{
    void ShowShop(Entity entity, bool useArrow);

    /// <summary>On the first card whose goods have the tag.</summary>
    void ShowShop(int tagId, bool useArrow);

    /// <summary>Where the player has left it.</summary>
    void ShowShop();

    void ShowShop(StorePageType type);
    void CloseShop();
}
