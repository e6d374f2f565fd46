namespace Ostrevia.Game;

/// <summary>Keeps offers, live events and the request to rate the game from opening by themselves while the hint arrow is visible.</summary>
sealed class ArrowOfferPopupWindowLocker(IArrowService arrow) : IOfferPopupWindowLocker
{
    public bool CanShowWindow() => !arrow.IsArrowActive;
}
