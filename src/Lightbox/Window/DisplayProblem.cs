/*
 * Turns a failure to open a window into a HostProblem with the most telling cause it can check. On
 * Linux, Find looks at the display variables first, then has FindLibrary try the libraries, and
 * falls back on the given error text only when both turn up nothing. On other systems that text is
 * the whole answer.
 */
using System.Runtime.InteropServices;

namespace Lightbox;

/// <summary>Finds out why no window can be opened on this machine.</summary>
internal static class DisplayProblem
{
    private static readonly string[] X11 = ["libX11.so.6", "libXext.so.6"];
    private static readonly string[] Wayland =
    [
        "libwayland-client.so.0",
        "libwayland-cursor.so.0",
        "libwayland-egl.so.1",
        "libxkbcommon.so.0",
        "libEGL.so.1",
    ];

    public static HostProblem Find(string error)
    {
        if (!OperatingSystem.IsLinux())
            return OfDisplay($"There is no display: {error}");
        if (IsUnset("DISPLAY") && IsUnset("WAYLAND_DISPLAY"))
            return OfDisplay("There is no display: neither DISPLAY nor WAYLAND_DISPLAY is set.");
        return FindLibrary() ?? OfDisplay($"The display can't be opened: {error}");
    }

    /// <summary>One that a window needs and that isn't there.</summary>
    public static HostProblem? FindLibrary()
    {
        if (!OperatingSystem.IsLinux())
            return null;
        // DISPLAY decides alone: where it is set, the X11 list is tried even if WAYLAND_DISPLAY is
        // set too.
        foreach (var library in IsUnset("DISPLAY") ? Wayland : X11)
        {
            if (!NativeLibrary.TryLoad(library, out var handle))
                return HostProblem.OfLibrary(library);
            // Only whether it loads matters, so the handle is given back at once.
            NativeLibrary.Free(handle);
        }
        return null;
    }

    private static HostProblem OfDisplay(string message) => new(message, HostLack.Display);

    private static bool IsUnset(string name) => string.IsNullOrEmpty(Environment.GetEnvironmentVariable(name));
}
