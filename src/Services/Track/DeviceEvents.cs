using System.Globalization;
using Brisko.Core.Platform;
using static Brisko.Plenk.Services.Track.StandardEvent;

namespace Brisko.Plenk.Services.Track;

/// <summary>What a device tells of itself at each start, as far as it is known.</summary>
internal static class DeviceEvents
{
    public static IEnumerable<TrackEvent> Describe(DeviceInfoBase device)
    {
        if (device.OperatingSystemVersion is { } system)
            yield return Count("client_os_version", device.OperatingSystem, phylum: $"{system}", version: "1.0.2");
        yield return Count("client_platform", device.Platform.ToString().ToLowerInvariant());
        yield return Count("device_id", device.DeviceUniqueIdentifier);
        if (IsKnown(device.TimeZone))
            yield return Count("time_zone", device.TimeZone);
        if (IsKnown(device.PreferredLanguage))
            yield return Count(
                "locale",
                device.PreferredLanguage.Replace('-', '_'),
                phylum: "device_platform_lang",
                name: "device_locale"
            );
        yield return Count("device_memory_capacity_bytes", Whole(device.DeviceMemoryMB));
        yield return Count("client_memory", Whole(device.RemainingMemoryMB));
        yield return Count(
            "device_cpu_profile",
            device.CPUArchitectureName,
            device.CPUNumberOfLogicalCores,
            genus: device.CPUProcessorName
        );
        yield return Count(
            "device_display",
            $"{device.MainDisplaySize.Width}x{device.MainDisplaySize.Height}",
            device.MainDisplayRefreshRate,
            genus: Whole(device.MainDisplayDpi)
        );
        yield return Count("device_gpu_profile", value: device.GPUMemorySize, genus: device.GPUName);
        yield return Count("device_graphics_api", device.GraphicsApiVersion);
        foreach (var storage in device.DeviceStorageInfos)
            yield return Count(
                "device_storage_profile",
                phylum: storage.RemainingSizeInBytes,
                clazz: storage.TotalSizeInBytes
            );
    }

    private static string Whole(double number) => number.ToString("F0", CultureInfo.InvariantCulture);

    private static bool IsKnown(string text) => text is not ("" or DeviceInfoConstants.UnknownValue);
}
