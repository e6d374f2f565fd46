namespace Ostrevia.Game;

/// <summary>Nothing pops up by itself while the player follows the arrow.</summary>
sealed class ArrowOfferPopupWindowLocker(IArrowService arrow) : IOfferPopupWindowLocker
{
    public bool CanShowWindow() => !arrow.IsArrowActive;
}
