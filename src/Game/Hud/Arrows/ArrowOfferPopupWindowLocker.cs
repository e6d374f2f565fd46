namespace Ostrevia.Game;

/// <summary>Keeps offers and live events from opening by themselves while the hint arrow is visible.</summary>
sealed class ArrowOfferPopupWindowLocker(IArrowService arrow) : IOfferPopupWindowLocker
{
    public bool CanShowWindow() => !arrow.IsArrowActive;
}
