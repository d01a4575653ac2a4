using System.Runtime;

namespace Lexaloo.Client;

/// <summary>Lets a process do at its start only what it is started for.</summary>
internal static class WarmStart
{
    /// <param name="folder">Where the list lies. Each of the program's processes needs one of its own.</param>
    /// <param name="megabytes">
    /// What is made before the first collection. With more the start would be a little sooner there, but what it leaves behind
    /// would stop the game for a tenth of a second, just when the player begins.
    /// </param>
    public static void Begin(string folder, int megabytes)
    {
        // Everything is collected beside the game from then on, and no frame waits for it.
        GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency;
        // Ends by itself when there is more.
        GC.TryStartNoGCRegion((long)megabytes << 20);
        // Compiles on another thread what the last start has compiled, before this one needs it. The runtime does so only for
        // assemblies that are files of their own, so not in the one program that players get.
        ProfileOptimization.SetProfileRoot(folder);
        ProfileOptimization.StartProfile("start");
    }
}
