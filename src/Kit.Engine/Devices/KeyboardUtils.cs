using Lightbox;

namespace Lexaloo.Common.Devices;

public static class KeyboardUtils
{
    /// <summary>Set where the platform has an on-screen keyboard.</summary>
    public static ISoftKeyboard? SoftKeyboard { get; set; }

    /// <returns>The pixels that the on-screen keyboard covers; 0 while there is none.</returns>
    public static int GetKeyboardHeight(bool includeInput)
    {
        if (SoftKeyboard is not { } keyboard)
            return 0;
        var covered = Display.Height - keyboard.VisibleHeight;
        return covered < 1 ? 0
            : includeInput ? covered + keyboard.InputHeight
            : covered;
    }
}
