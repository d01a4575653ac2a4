namespace Brisko.Core.Platform;

/// <summary>How much memory is used and reserved for what, in mebibytes.</summary>
public sealed record MemoryUtilizationInfo
{
    /// <summary>Where the numbers come from.</summary>
    public string PerformanceProfile { get; init; } = DeviceInfoConstants.UnknownValue;

    public long VideoUsedMemory { get; init; }

    public long VideoReservedMemory { get; init; }

    public long TotalUsedMemory { get; init; }

    public long TotalReservedMemory { get; init; }

    public long SystemUsedMemory { get; init; }

    public long ProfilerUsedMemory { get; init; }

    public long ProfilerReservedMemory { get; init; }

    public long GfxUsedMemory { get; init; }

    public long GfxReservedMemory { get; init; }

    public long GCUsedMemory { get; init; }

    public long GCReservedMemory { get; init; }

    public long AudioUsedMemory { get; init; }

    public long AudioReservedMemory { get; init; }
}
