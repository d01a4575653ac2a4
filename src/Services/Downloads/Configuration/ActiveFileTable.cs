/*
 * Keeps a count and a hash for each path, under one lock, so that threads can share the table.
 * TryAcquire raises the count when the path is free or held with the same hash, and TryRelease
 * lowers it when the path is held with the same hash. A refusal changes no count and is told by
 * the result.
 */
namespace Brisko.DLC;

/// <summary>Counts who uses which file, so that one version of it is never loaded beside another.</summary>
public sealed class ActiveFileTable(IFormatLogger? logger)
{
    private readonly Dictionary<string, Entry> _entries = [];

    public AcquireResult TryAcquire(ManifestFile file)
    {
        ArgumentNullException.ThrowIfNull(file);
        lock (_entries)
        {
            var path = file.Path ?? string.Empty;
            if (!_entries.TryGetValue(path, out var entry))
                _entries.Add(path, entry = new Entry());
            // At a count of zero the old hash no longer matters. If h1 is held twice, h2 is
            // refused; after two releases the count is 0 and h2 gets in with a count of 1.
            if (entry.RefCount > 0 && entry.Hash != file.Hash)
            {
                logger?.TraceParams(
                    "TryAcquire({0}, {1}) -> AlreadyAcquiredWithADifferentHash: {2}",
                    path,
                    file.Hash,
                    entry.Hash
                );
                return AcquireResult.AlreadyAcquiredWithADifferentHash;
            }
            entry.Hash = file.Hash;
            entry.RefCount++;
            logger?.TraceParams("TryAcquire({0}, {1}) -> RefCount is now {2}", path, file.Hash, entry.RefCount);
            return entry.RefCount == 1
                ? AcquireResult.Success_RefCountIsOne
                : AcquireResult.Success_RefCountIsGreaterThanOne;
        }
    }

    public ReleaseResult TryRelease(ManifestFile file)
    {
        ArgumentNullException.ThrowIfNull(file);
        lock (_entries)
        {
            // Entries stay in the table at zero, which is how a path that was never acquired is
            // told from one released too often.
            if (!_entries.TryGetValue(file.Path ?? string.Empty, out var entry))
                return Refuse(file, ReleaseResult.NotAcquired);
            if (entry.RefCount == 0)
                return Refuse(file, ReleaseResult.ReleasedTooManyTimes);
            if (entry.Hash != file.Hash)
                return Refuse(file, ReleaseResult.NotAcquiredWithThisHash, $", hash is currently {entry.Hash}");
            entry.RefCount--;
            logger?.TraceParams("TryRelease({0}, {1}) -> RefCount is now {2}", file.Path, file.Hash, entry.RefCount);
            return entry.RefCount == 0
                ? ReleaseResult.Success_RefCountIsZero
                : ReleaseResult.Success_RefCountIsGreaterThanZero;
        }
    }

    private ReleaseResult Refuse(ManifestFile file, ReleaseResult reason, string details = "")
    {
        logger?.TraceParams("TryRelease({0}, {1}) -> {2}{3}", file.Path, file.Hash, reason, details);
        return reason;
    }

    private sealed class Entry
    {
        public string? Hash { get; set; }

        public int RefCount { get; set; }
    }
}
