namespace Brisko.Core.Platform;

/// <summary>A storage volume; its sizes are decimal numbers, or "Unknown".</summary>
public sealed record DeviceStorageInfo(string RemainingSizeInBytes, string TotalSizeInBytes, bool IsExternalStorage);
