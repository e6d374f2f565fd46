namespace Ostrevia.Game.Tests;

/// <summary>
/// Waits after each tap until the server has answered, which may hear of the tap only when that is saved, and until a window has come or gone.
/// </summary>
static class PatientPlayer
{
    const float Seconds = 0.7f;

    public static void PressAndWait(this PlayedGame game, string key)
    {
        game.Press(key);
        game.FinishSaving();
        game.Wait(Seconds);
    }

    public static void TapAndWait(this PlayedGame game, View view)
    {
        game.Hands.Tap(view);
        game.FinishSaving();
        game.Wait(Seconds);
    }
}
