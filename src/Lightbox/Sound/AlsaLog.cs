using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Lightbox;

/// <summary>
/// On Linux the sound library prints its own complaints, eight lines for one missing card; what matters of them is
/// reported here anyway.
/// </summary>
internal static unsafe class AlsaLog
{
    public static void Silence()
    {
        if (
            OperatingSystem.IsLinux()
            && NativeLibrary.TryLoad("libasound.so.2", out var library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler)
        )
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void>, int>)setHandler)(
                &Ignore
            );
    }

    // What the format's placeholders stand for follows, and is left alone.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(nint file, int line, nint function, int error, nint format) { }
}
