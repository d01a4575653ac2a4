using System.Runtime;

namespace Lexaloo.Client;

/// <summary>Lets a process do at its start only what it is started for.</summary>
internal static class WarmStart
{
    /// <param name="folder">Where the list lies. Each of the program's processes needs one of its own.</param>
    /// <param name="megabytes">
    /// What the start leaves behind at the most. To collect it meanwhile takes a tenth of the time.
    /// </param>
    public static void Begin(string folder, int megabytes)
    {
        // Ends by itself when there is more.
        GC.TryStartNoGCRegion((long)megabytes << 20);
        // Compiles on another thread what the last start has compiled, before this one needs it. The runtime does so only for
        // assemblies that are files of their own, so not in the one program that players get.
        ProfileOptimization.SetProfileRoot(folder);
        ProfileOptimization.StartProfile("start");
    }

    /// <summary>What the start has left goes while the player looks at home, and not when he reaches for a game.</summary>
    public static void End()
    {
        if (GCSettings.LatencyMode == GCLatencyMode.NoGCRegion)
            GC.EndNoGCRegion();
    }
}
