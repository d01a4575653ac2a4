namespace Brisko.Core.Platform;

public sealed record PhysicalMemoryInfo(
    string RamManufacturerName,
    MemoryType RamType,
    string RamName,
    long RamSize,
    long RamSpeed
);
