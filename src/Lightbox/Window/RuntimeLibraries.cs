using System.Runtime.InteropServices;

namespace Lightbox;

/// <summary>
/// Libraries of a Linux that .NET can't do without. Where one is missing it ends the program, and shows nothing but where
/// in its code that was.
/// </summary>
public static partial class RuntimeLibraries
{
    /// <summary>To be called before anything else, since almost everything asks for a culture.</summary>
    /// <returns>None when all are there. Else there is just enough to say so.</returns>
    public static HostProblem? FindLack()
    {
        if (!OperatingSystem.IsLinux())
            return null;
        var hasCultures = Has(LoadIcu);
        if (!hasCultures)
            AppContext.SetSwitch("System.Globalization.Invariant", true);
        return (hasCultures, Has(LoadOpenSsl)) switch
        {
            (true, true) => null,
            (true, false) => HostProblem.OfLibrary("libssl"),
            (false, true) => HostProblem.OfLibrary("libicu"),
            _ => HostProblem.OfLibrary("libicu, libssl"),
        };
    }

    // A later .NET may look for them in another way, which is no reason not to play.
    private static bool Has(Func<int> load)
    {
        try
        {
            return load() != 0;
        }
        catch (Exception error) when (error is EntryPointNotFoundException or DllNotFoundException)
        {
            return true;
        }
    }

    [LibraryImport("libSystem.Globalization.Native", EntryPoint = "GlobalizationNative_LoadICU")]
    private static partial int LoadIcu();

    [LibraryImport("libSystem.Security.Cryptography.Native.OpenSsl", EntryPoint = "CryptoNative_OpenSslAvailable")]
    private static partial int LoadOpenSsl();
}
