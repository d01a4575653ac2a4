namespace Lightbox;

public static class MemoryCounters
{
    private static readonly Dictionary<string, Func<long>> Known = new()
    {
        ["Total Used Memory"] = () => Environment.WorkingSet,
        ["Total Reserved Memory"] = () => Environment.WorkingSet,
        ["System Used Memory"] = () => Environment.WorkingSet,
        ["GC Used Memory"] = () => GC.GetTotalMemory(forceFullCollection: false),
        ["GC Reserved Memory"] = () => GC.GetGCMemoryInfo().TotalCommittedBytes,
    };

    /// <summary>In bytes; 0 for what isn't counted here, such as the memory of a graphics card.</summary>
    public static long Read(string name) => Known.TryGetValue(name, out var read) ? read() : 0;
}
