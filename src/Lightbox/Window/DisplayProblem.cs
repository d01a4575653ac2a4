using System.Runtime.InteropServices;

namespace Lightbox;

/// <summary>Finds out why no window can be opened on this machine.</summary>
internal static class DisplayProblem
{
    private static readonly string[] Libraries = ["libX11.so.6", "libXext.so.6"];

    public static string Find(string error)
    {
        if (!OperatingSystem.IsLinux())
            return $"There is no display: {error}";
        if (IsUnset("DISPLAY") && IsUnset("WAYLAND_DISPLAY"))
            return "There is no display: neither DISPLAY nor WAYLAND_DISPLAY is set.";
        foreach (var library in Libraries)
        {
            if (!NativeLibrary.TryLoad(library, out var handle))
                return $"The system library {library} is missing.";
            NativeLibrary.Free(handle);
        }
        return $"The display can't be opened: {error}";
    }

    private static bool IsUnset(string name) => string.IsNullOrEmpty(Environment.GetEnvironmentVariable(name));
}
