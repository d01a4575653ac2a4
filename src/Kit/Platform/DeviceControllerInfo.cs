namespace Brisko.Core.Platform;

/// <summary>A way to control the device; the method names the interface through which it was found.</summary>
public sealed record DeviceControllerInfo(
    DeviceControllerType DeviceControllerType,
    string DeviceControllerName,
    string? ApiMethod = null
);
