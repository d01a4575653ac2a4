namespace Brisko.DLC;

/// <summary>By the place on the device, which may not tell letters' cases apart.</summary>
public sealed class BatchEntryPathComparer : IComparer<BatchEntry>, IEqualityComparer<BatchEntry>
{
    private static readonly StringComparer paths = StringComparer.OrdinalIgnoreCase;

    public int Compare(BatchEntry? x, BatchEntry? y) => paths.Compare(x?.ToString(), y?.ToString());

    public bool Equals(BatchEntry? x, BatchEntry? y) => paths.Equals(x?.ToString(), y?.ToString());

    public int GetHashCode(BatchEntry obj) => paths.GetHashCode(obj.ToString());
}
