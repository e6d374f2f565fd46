/*
 * Shows guest aircraft in the list and the popup for a missing stand. The second and third guests
 * are stopped at a given state, so the list shows three different ones; the popup is called
 * directly instead of waiting for a refusal.
 */
namespace Ostrevia.Gallery;

static class GuestSamples
{
    [Sample<GuestPlanesWindow>]
    static void InEveryState(PlayedGame game)
    {
        game.AcceptGuest(1);
        game.AcceptGuest(2, until: GuestAircraftState.InLandingProcess);
        game.AcceptGuest(3, until: GuestAircraftState.StartDescent);
        game.Send(new OpenGuestAircraftWindowMessage());
    }

    [Sample<NewAttentionPopup>]
    static void NoGuestStand(PlayedGame game)
    {
        game.AcceptGuest(1);
        game.Do(() => game.Get<IParkingPopupSystem>().ShowPopupNoStandWithOrlena("text_no_free_stand_guest"));
    }
}
