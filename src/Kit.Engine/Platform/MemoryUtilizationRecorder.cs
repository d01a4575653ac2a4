using Lightbox;
using Counters = Brisko.Core.Platform.MemoryUtilizationCounters;

namespace Brisko.Core.Platform;

/// <summary>Samples the engine's memory counters, those that were chosen when the recording began.</summary>
public sealed class MemoryUtilizationRecorder
{
    private const int BitsToMebibytes = 20;

    private Counters? _countersToRecord;

    /// <summary>The first choice stays.</summary>
    public void PerformanceMemoryUtilizationInit(Counters counters = Counters.All) => _countersToRecord ??= counters;

    public MemoryUtilizationInfo GetPerformanceMemoryUtilization() =>
        new()
        {
            PerformanceProfile = "Engine Memory Profiler",
            VideoUsedMemory = Read(Counters.VideoUsedMemory, "Video Used Memory"),
            VideoReservedMemory = Read(Counters.VideoReservedMemory, "Video Reserved Memory"),
            TotalUsedMemory = Read(Counters.TotalUsedMemory, "Total Used Memory"),
            TotalReservedMemory = Read(Counters.TotalReservedMemory, "Total Reserved Memory"),
            SystemUsedMemory = Read(Counters.SystemUsedMemory, "System Used Memory"),
            ProfilerUsedMemory = Read(Counters.ProfilerUsedMemory, "Profiler Used Memory"),
            ProfilerReservedMemory = Read(Counters.ProfilerReservedMemory, "Profiler Reserved Memory"),
            GfxUsedMemory = Read(Counters.GxfUsedMemory, "Gfx Used Memory"),
            GfxReservedMemory = Read(Counters.GxfReservedMemory, "Gfx Reserved Memory"),
            GCUsedMemory = Read(Counters.GcUsedMemory, "GC Used Memory"),
            GCReservedMemory = Read(Counters.GcfReservedMemory, "GC Reserved Memory"),
            AudioUsedMemory = Read(Counters.AudioUsedMemory, "Audio Used Memory"),
            AudioReservedMemory = Read(Counters.AudioReservedMemory, "Audio Reserved Memory"),
        };

    private long Read(Counters counter, string name) =>
        (_countersToRecord ?? Counters.None).HasFlag(counter) ? MemoryCounters.Read(name) >> BitsToMebibytes : 0;
}
