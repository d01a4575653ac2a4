using System.Runtime;

namespace Lexaloo.Client;

/// <summary>Lets a process do at its start only what it is started for.</summary>
internal static class WarmStart
{
    /// <summary>A start leaves more than that. To collect it meanwhile takes a twentieth of the time.</summary>
    private const long UncollectedBytes = 64 << 20;

    /// <param name="folder">Where the list lies. Each of the program's processes needs one of its own.</param>
    public static void Begin(string folder)
    {
        // Ends by itself when there is more.
        GC.TryStartNoGCRegion(UncollectedBytes);
        // Compiles on another thread what the last start has compiled, before this one needs it. The runtime does so only for
        // assemblies that are files of their own, so not in the one program that players get.
        ProfileOptimization.SetProfileRoot(folder);
        ProfileOptimization.StartProfile("start");
    }
}
