using static SDL.SDL3;

namespace Lightbox;

internal sealed class WindowClipboard : IClipboard
{
    public string Text
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }
}
