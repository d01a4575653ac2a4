using System.Runtime.InteropServices;

namespace Lightbox;

/// <summary>Finds out why no window can be opened on this machine.</summary>
internal static class DisplayProblem
{
    private static readonly string[] Libraries = ["libX11.so.6", "libXext.so.6"];

    public static HostProblem Find(string error)
    {
        if (!OperatingSystem.IsLinux())
            return OfDisplay($"There is no display: {error}");
        if (IsUnset("DISPLAY") && IsUnset("WAYLAND_DISPLAY"))
            return OfDisplay("There is no display: neither DISPLAY nor WAYLAND_DISPLAY is set.");
        foreach (var library in Libraries)
        {
            if (!NativeLibrary.TryLoad(library, out var handle))
                return HostProblem.OfLibrary(library);
            NativeLibrary.Free(handle);
        }
        return OfDisplay($"The display can't be opened: {error}");
    }

    private static HostProblem OfDisplay(string message) => new(message, HostLack.Display);

    private static bool IsUnset(string name) => string.IsNullOrEmpty(Environment.GetEnvironmentVariable(name));
}
