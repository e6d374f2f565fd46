using SDL;

namespace Ostrevia.Engine;

/// <summary>Shows the player a message while the game has no window that could show it.</summary>
public static class MessageBox
{
    /// <summary>Shows the message, and waits until the player has closed it.</summary>
    public static unsafe void Show(string title, string text) =>
        SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);
}
