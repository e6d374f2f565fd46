using SDL;

namespace Ostrevia.Engine;

/// <summary>The clipboard, through which programs pass texts to each other. Without a window, its text stays within the game.</summary>
public class Clipboard
{
    public virtual string Text { get; set; } = "";
}

sealed class WindowClipboard : Clipboard
{
    public override string Text
    {
        get => SDL3.SDL_GetClipboardText() ?? "";
        set => SDL3.SDL_SetClipboardText(value);
    }
}
