namespace Lexaloo.Backend;

/// <summary>After much work the runtime keeps the memory for more of it. The player's machine has better use for it.</summary>
internal sealed class SpareMemory
{
    private const long Much = 30_000_000;
    private const long Little = 1_000_000;

    private long _usedBefore;
    private long _usedAtLast;

    /// <summary>To be asked now and then; does something only in a quiet moment after much work.</summary>
    public void GiveBack()
    {
        var used = GC.GetTotalAllocatedBytes();
        var isQuiet = used - _usedBefore < Little;
        _usedBefore = used;
        if (!isQuiet || used - _usedAtLast < Much)
            return;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        _usedAtLast = used;
    }
}
