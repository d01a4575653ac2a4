using SDL;

namespace Lightbox;

internal static class WindowKeys
{
    private static readonly Dictionary<SDL_Keycode, Key> Known = new()
    {
        [SDL_Keycode.SDLK_ESCAPE] = Key.Back,
        [SDL_Keycode.SDLK_AC_BACK] = Key.Back,
        [SDL_Keycode.SDLK_RETURN] = Key.Enter,
        [SDL_Keycode.SDLK_KP_ENTER] = Key.Enter,
        [SDL_Keycode.SDLK_TAB] = Key.Tab,
        [SDL_Keycode.SDLK_SPACE] = Key.Space,
        [SDL_Keycode.SDLK_BACKSPACE] = Key.Backspace,
        [SDL_Keycode.SDLK_DELETE] = Key.Delete,
        [SDL_Keycode.SDLK_LEFT] = Key.Left,
        [SDL_Keycode.SDLK_RIGHT] = Key.Right,
        [SDL_Keycode.SDLK_UP] = Key.Up,
        [SDL_Keycode.SDLK_DOWN] = Key.Down,
        [SDL_Keycode.SDLK_HOME] = Key.Home,
        [SDL_Keycode.SDLK_END] = Key.End,
        [SDL_Keycode.SDLK_PAGEUP] = Key.PageUp,
        [SDL_Keycode.SDLK_PAGEDOWN] = Key.PageDown,
        [SDL_Keycode.SDLK_LSHIFT] = Key.Shift,
        [SDL_Keycode.SDLK_RSHIFT] = Key.Shift,
        [SDL_Keycode.SDLK_A] = Key.A,
        [SDL_Keycode.SDLK_C] = Key.C,
        [SDL_Keycode.SDLK_V] = Key.V,
        [SDL_Keycode.SDLK_X] = Key.X,
        [SDL_Keycode.SDLK_Y] = Key.Y,
        [SDL_Keycode.SDLK_Z] = Key.Z,
    };

    public static bool TryGet(SDL_Keycode code, out Key key) => Known.TryGetValue(code, out key);

    /// <summary>What is meant by a key. On a Mac arrows go by words with Option, and to the edges with Command.</summary>
    public static KeyPress Read(Key key, SDL_Keymod held, bool isRepeat, bool isMac)
    {
        var shift = (held & SDL_Keymod.SDL_KMOD_SHIFT) != 0;
        var isCommanding = (held & SDL_Keymod.SDL_KMOD_GUI) != 0;
        // With Alt it is another way to type letters such as "ą".
        var isControl = (held & SDL_Keymod.SDL_KMOD_CTRL) != 0 && (held & SDL_Keymod.SDL_KMOD_ALT) == 0;
        var command = isCommanding || isControl;
        if (isMac && key is (Key.Left or Key.Right or Key.Up or Key.Down or Key.Backspace or Key.Delete))
        {
            (key, command) = key switch
            {
                Key.Left or Key.Right when isCommanding => (EdgeOf(key), false),
                Key.Up or Key.Down when isCommanding => (EdgeOf(key), true),
                _ => (key, (held & SDL_Keymod.SDL_KMOD_ALT) != 0),
            };
        }
        return new(key, shift, command, isRepeat);
    }

    /// <summary>The key that an arrow stands for together with Command.</summary>
    public static Key EdgeOf(Key arrow) => arrow is Key.Left or Key.Up ? Key.Home : Key.End;
}
