/*
 * Opens a window wider than the screen under SDL's dummy video driver and checks that the width
 * alone shrinks.
 */
using Lightbox;
using SDL;

namespace Lexaloo.Tests.Windows;

public class WindowSizeTest
{
    [Fact]
    public void A_window_is_no_larger_than_the_screen()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "dummy");
        using var window = new AppWindow("Test", 5000, 400);
        Assert.InRange(window.Device.Width, 500, 4999);
        Assert.Equal(400, window.Device.Height);
    }
}
