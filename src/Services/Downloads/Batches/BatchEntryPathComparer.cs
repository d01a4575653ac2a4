namespace Brisko.DLC;

/// <summary>By the place on the device, which may not tell letters' cases apart.</summary>
public sealed class BatchEntryPathComparer : IComparer<BatchEntry>, IEqualityComparer<BatchEntry>
{
    private static readonly StringComparer Paths = StringComparer.OrdinalIgnoreCase;

    public int Compare(BatchEntry? x, BatchEntry? y) => Paths.Compare(x?.ToString(), y?.ToString());

    public bool Equals(BatchEntry? x, BatchEntry? y) => Paths.Equals(x?.ToString(), y?.ToString());

    public int GetHashCode(BatchEntry obj) => Paths.GetHashCode(obj.ToString());
}
