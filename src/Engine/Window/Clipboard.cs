using SDL;

namespace Ostrevia.Engine;

/// <summary>The text that programs hand to each other. Without a window it stays within the game.</summary>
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
