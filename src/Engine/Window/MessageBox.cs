using SDL;

namespace Ostrevia.Engine;

/// <summary>Tells the player something where the game has no window to do it.</summary>
public static class MessageBox
{
    /// <summary>Waits until the player has read it.</summary>
    public static unsafe void Show(string title, string text) =>
        SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);
}
