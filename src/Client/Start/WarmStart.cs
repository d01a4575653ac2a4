using System.Runtime;

namespace Lexaloo.Client;

/// <summary>Lets a process do at its start only what it is started for.</summary>
internal static class WarmStart
{
    /// <summary>
    /// For the process that draws. With more room before the first collection it would be a little sooner there, but what its
    /// start leaves behind would stop it for a tenth of a second, just when the player begins.
    /// </summary>
    public static void BeginGame(string folder)
    {
        // What has lived long is collected beside the frames, and not in one of them.
        GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency;
        Begin(folder, megabytes: 32);
    }

    /// <param name="folder">Where the list lies. Each of the program's processes needs one of its own.</param>
    /// <param name="megabytes">What is made before the first collection.</param>
    public static void Begin(string folder, int megabytes)
    {
        // Ends by itself when there is more.
        GC.TryStartNoGCRegion((long)megabytes << 20);
        // Compiles on another thread what the last start has compiled, before this one needs it. The runtime does so only for
        // assemblies that are files of their own, so not in the one program that players get.
        ProfileOptimization.SetProfileRoot(folder);
        ProfileOptimization.StartProfile("start");
    }
}
