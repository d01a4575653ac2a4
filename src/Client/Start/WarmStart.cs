using System.Runtime;

namespace Lexaloo.Client;

/// <summary>
/// Compiles on another thread what the last start has compiled, before this one needs it. The runtime does so only for
/// assemblies that are files of their own, so not in the one program that players get.
/// </summary>
internal static class WarmStart
{
    /// <param name="folder">Where the list lies. Each of the program's processes needs one of its own.</param>
    public static void Begin(string folder)
    {
        ProfileOptimization.SetProfileRoot(folder);
        ProfileOptimization.StartProfile("start");
    }
}
