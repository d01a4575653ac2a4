/*
 * Lists devices with their names, pixel sizes and densities, grouped by family and joined in All,
 * which Find searches by name. BothWays and Zoomed build the entries that differ only in
 * orientation or density. The lists are made once, when the class is first used.
 */
using Lightbox;

namespace Lexaloo.Common.Devices;

/// <summary>The screens of well-known devices, to see the app as it looks on them.</summary>
public static class NamedResolutions
{
    /// <summary>
    /// The two entries for the iPhone 12/13 share a size and differ only in density, 460 and 550.
    /// </summary>
    public static IReadOnlyList<Device> IPhoneDefinitions { get; } =
    [
        new("iPhone 6/6S/7/8 Portrait", 750, 1334, 326),
        new("iPhone 6+/7+/8+ Portrait", 1080, 1920, 401),
        new("iPhone X/XS/11Pro Portrait", 1125, 2436, 458),
        new("iPhone XR/11 Portrait", 828, 1792, 326),
        new("iPhone XSMax/11Max Portrait", 1242, 2688, 458),
        new("iPhone 12/13 Portrait", 1170, 2532, 460),
        new("iPhone 12/13 Portrait z1", 1170, 2532, 550),
        new("iPhone 12Max/13Max Portrait", 1284, 2778, 458),
        new("iPhone 12Mini/13Mini Portrait", 1080, 2340, 476),
    ];

    public static IReadOnlyList<Device> IPadDefinitions { get; } =
    [
        .. BothWays("iPad 3/4/5/6", 1536, 2048, 264),
        .. BothWays("iPad 7/8", 1620, 2160, 264),
        .. BothWays("iPad Air 1/2", 1536, 2048, 264),
        .. BothWays("iPad Air 3", 1668, 2224, 264),
        .. BothWays("iPad Air 4", 1640, 2360, 264),
        .. BothWays("iPad Mini 2/3/4/5", 1536, 2048, 326),
        .. BothWays("iPad Mini 6", 1488, 2266, 326),
        .. BothWays("iPad Pro 10.5 inch", 1668, 2224, 264),
        .. BothWays("iPad Pro 11 inch", 1668, 2388, 264),
        .. BothWays("iPad Pro 12.9 inch", 2048, 2732, 264),
    ];

    /// <summary>One device at each of the densities that its owner can choose.</summary>
    public static IReadOnlyList<Device> GalaxyTabADefinitions { get; } =
    [
        .. Zoomed("GalaxyTabA Tablet", 900, 1440, 160, 180, 210, 240, 270)
            .Select(device => device with { IsTablet = true }),
    ];

    public static IReadOnlyList<Device> Nexus6Definitions { get; } =
    [.. Zoomed("Nexus 6 Phone", 1440, 2560, 213, 240, 280, 320, 360)];

    public static IReadOnlyList<Device> OtherAndroidDefinitions { get; } = [new("Pixel 2 XL Phone", 1440, 2880, 538)];

    /// <summary>
    /// Must stay below the groups: static initializers run from top to bottom, and a group further
    /// down would still be null here.
    /// </summary>
    public static IReadOnlyList<Device> All { get; } =
    [
        .. IPhoneDefinitions,
        .. IPadDefinitions,
        .. GalaxyTabADefinitions,
        .. Nexus6Definitions,
        .. OtherAndroidDefinitions,
    ];

    /// <summary>
    /// Ignores case but wants the whole name, with its orientation or zoom, such as "ipad 7/8
    /// landscape".
    /// </summary>
    public static Device? Find(string name) =>
        All.FirstOrDefault(device => device.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// Landscape swaps the sides: "iPad 7/8" gives 1620 by 2160 and 2160 by 1620.
    /// </summary>
    private static Device[] BothWays(string name, int width, int height, float dpi) =>
        [
            new($"{name} Portrait", width, height, dpi) { IsTablet = true },
            new($"{name} Landscape", height, width, dpi) { IsTablet = true },
        ];

    /// <summary>
    /// The zoom in the name is the density's position, from 0: the Nexus 6 has z0 at 213 and z4 at
    /// 360. A density put in between renames those after it.
    /// </summary>
    private static IEnumerable<Device> Zoomed(string name, int width, int height, params float[] dpis) =>
        dpis.Select((dpi, zoom) => new Device($"{name} z{zoom}", width, height, dpi));
}
